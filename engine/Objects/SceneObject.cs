using System.Diagnostics.CodeAnalysis;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;

namespace Vek.Engine.Objects;

/// <summary>A named node in a scene's hierarchy that holds components.</summary>
public sealed class SceneObject
{
    private readonly List<Component> _components = [];

    /// <summary>
    /// Creates an object with the transform type that suits its parent: a plain one in the world, a <c>RectTransform</c> on a canvas.
    /// </summary>
    public SceneObject(string name, Transform? parent = null)
        : this(name, parent, parent?.CreateForChild() ?? new Transform())
    {
    }

    internal SceneObject(string name, Transform? parent, Transform transform)
    {
        Name = name;
        Transform = transform;
        transform.AttachTo(this);
        _components.Add(transform);
        if (parent == null)
        {
            EngineScenes.Current.Add(this);
            IsBeingBuilt = Construction.Join(this);
        }
        else if (parent.IsDestroyed)
        {
            throw new InvalidOperationException($"\"{name}\" can't be created under \"{parent.Object.Name}\", which is destroyed");
        }
        else
        {
            transform.AttachToParent(parent);
        }

        Activation.Refresh(this);
    }

    public string Name { get; set; }

    public Transform Transform { get; }

    /// <summary>A free-form label to identify the object by; empty by default.</summary>
    public string Tag { get; set; } = "";

    /// <summary>The layer, which decides what its colliders collide with and which cameras render it.</summary>
    public int Layer { get; set; }

    /// <summary>This object's own active flag, regardless of its parents.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>Whether this object and all its ancestors are active.</summary>
    public bool IsActiveInHierarchy { get; internal set; }

    /// <summary>True as soon as this object or an ancestor is destroyed. <c>Exists()</c> checks this and null together.</summary>
    public bool IsDestroyed => Transform.IsDestroyed;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The scene that owns this object and destroys it when unloaded.</summary>
    public Scene Scene => Transform.Root.Object.OwnScene!;

    /// <summary>The owning scene of a root object; null for a child.</summary>
    internal Scene? OwnScene { get; set; }

    internal bool IsRemoved { get; set; }

    /// <summary>True while a template or scene is still building the object, which defers its activation.</summary>
    internal bool IsBeingBuilt { get; set; }

    /// <summary>Creates an object with a specific transform type.</summary>
    public static SceneObject Create<TTransform>(string name, Transform? parent = null) where TTransform : Transform, new() =>
        new(name, parent, new TTransform());

    public void SetActive(bool isActive)
    {
        if (IsDestroyed)
            return;

        IsActive = isActive;
        Activation.Refresh(this);
    }

    /// <summary>Adds a component. On an active object it is created and enabled before this returns.</summary>
    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds an already configured component, so that its first callbacks see its values.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"{typeof(T).Name} can't be added to \"{Name}\", which is destroyed");

        if (component is Transform)
            throw new ArgumentException($"\"{Name}\" already has a transform; use {nameof(Create)} for another transform type");

        component.AttachTo(this);
        _components.Add(component);
        if (IsActiveInHierarchy)
        {
            component.Create();
            component.RefreshEnabledState();
        }

        return component;
    }

    /// <summary>Returns the first component of type <typeparamref name="T"/>, which may be an interface, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? component) where T : class => (component = Get<T>()) != null;

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Returns the nearest component of this type on this object or an ancestor, or null.</summary>
    public T? InParents<T>() where T : class
    {
        for (var place = Transform; place != null; place = place.Parent)
        {
            if (place.Object.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Returns the first component of this type on this object or a descendant, depth first, or null.</summary>
    public T? InChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInHierarchy)
            return null;

        if (Get<T>() is { } own)
            return own;

        foreach (var child in Transform.Children)
        {
            if (child.Object.InChildren<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Returns all components of this type on this object and its descendants, depth first.</summary>
    public List<T> AllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        AllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>Appends all components of this type on this object and its descendants to a list.</summary>
    public void AllInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInHierarchy)
            return;

        foreach (var component in _components)
        {
            if (component is T wanted)
                found.Add(wanted);
        }

        foreach (var child in Transform.Children)
            child.Object.AllInChildren(found, includeInactive);
    }

    /// <summary>Returns the first descendant with this name, active or not, depth first, or null.</summary>
    public SceneObject? Child(string name)
    {
        foreach (var child in Transform.Children)
        {
            if (child.Object.Name == name)
                return child.Object;

            if (child.Object.Child(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// Clones this object with its descendants and active state; references within the hierarchy are remapped to the clones. The clone
    /// keeps its local transform under <paramref name="parent"/>, or becomes a sibling of the original if that is null.
    /// </summary>
    public SceneObject Copy(Transform? parent = null) => Construction.Build(() =>
    {
        var copy = new ObjectCopier().Copy(this);
        copy.Transform.SetParent(parent ?? Transform.Parent, keepsWorldPose: false);
        return copy;
    });

    /// <summary>Keeps this object and its descendants alive across scene loads. Only for root objects.</summary>
    public void SurviveSceneChange()
    {
        if (Transform.Parent != null)
            throw new InvalidOperationException($"\"{Name}\" has a parent and is destroyed with it; only a root object can survive");

        EngineScenes.Kept.Add(this);
    }

    /// <summary>
    /// Destroys this object and its descendants. <see cref="IsDestroyed"/> is true immediately and frame callbacks stop; the object is
    /// disabled and removed before the next frame is rendered.
    /// </summary>
    public void Destroy()
    {
        if (!IsDestroyed)
            Removal.Mark(this);
    }

    /// <summary>Destroys this object and its descendants immediately.</summary>
    public void DestroyNow() => Removal.Run(this);

    public override string ToString() => Name;

    internal void Remove(Component component)
    {
        if (component is Transform)
            throw new InvalidOperationException($"\"{Name}\" can't have its transform removed");

        if (component.IsDestroyed)
            return;

        component.MarkDestroyed();
        component.RefreshEnabledState();
        component.Destroy();
        _components.Remove(component);
    }
}
