using System.Diagnostics.CodeAnalysis;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;

namespace Vek.Engine.Objects;

/// <summary>A thing in a scene: a name, a place in the tree and the components that make it what it is.</summary>
public sealed class SceneObject
{
    private readonly List<Component> _components = [];

    /// <summary>Its transform is of the kind that the parent gives its children: plain in the world, a rectangle on the canvas.</summary>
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
            throw new InvalidOperationException($"\"{name}\" can't be made below \"{parent.Object.Name}\", which is destroyed");
        }
        else
        {
            transform.AttachToParent(parent);
        }

        Activation.Refresh(this);
    }

    public string Name { get; set; }

    public Transform Transform { get; }

    /// <summary>A word that others find it by; empty without one.</summary>
    public string Tag { get; set; } = "";

    /// <summary>Decides what its colliders meet and which cameras see it.</summary>
    public int Layer { get; set; }

    /// <summary>Its own switch, whatever the parents say.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>It and all its parents are active.</summary>
    public bool IsActiveInHierarchy { get; internal set; }

    /// <summary>True from the call that destroys it or a parent. <c>Exists()</c> asks this and covers null as well.</summary>
    public bool IsDestroyed => Transform.IsDestroyed;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The scene that it goes down with.</summary>
    public Scene Scene => Transform.Root.Object.OwnScene!;

    /// <summary>Set for objects without a parent.</summary>
    internal Scene? OwnScene { get; set; }

    internal bool IsRemoved { get; set; }

    /// <summary>A template or scene is still putting it together: it sleeps until all of it stands.</summary>
    internal bool IsBeingBuilt { get; set; }

    /// <summary>An object whose transform is of a kind of your choice.</summary>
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

    /// <summary>Adds a component whose values are set already, so that its first callbacks find them.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"{typeof(T).Name} can't be added to \"{Name}\", which is destroyed");

        if (component is Transform)
            throw new ArgumentException($"\"{Name}\" has its transform already; {nameof(Create)} makes an object with another kind");

        component.AttachTo(this);
        _components.Add(component);
        if (IsActiveInHierarchy)
        {
            component.Create();
            component.RefreshSwitch();
        }

        return component;
    }

    /// <summary>The first component that is a <typeparamref name="T"/>, which may be an interface; null without one.</summary>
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

    /// <summary>The component on this object, or a new one.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest one on this object or above it.</summary>
    public T? InParents<T>() where T : class
    {
        for (var place = Transform; place != null; place = place.Parent)
        {
            if (place.Object.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The first one on this object or below it, depth first.</summary>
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

    /// <summary>All on this object and below it, in the order of the tree.</summary>
    public List<T> AllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        AllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>Adds all on this object and below it to a list of the caller's.</summary>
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

    /// <summary>The first object below this one with the name, depth first, active or not.</summary>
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
    /// Makes another one like this with all below it, active or not as this is. References inside the tree lead to the copies. Local values
    /// are kept below the new parent; without one the copy stands beside the original.
    /// </summary>
    public SceneObject Copy(Transform? parent = null) => Construction.Build(() =>
    {
        var copy = new ObjectCopier().Copy(this);
        copy.Transform.SetParent(parent ?? Transform.Parent, keepsWorldPose: false);
        return copy;
    });

    /// <summary>Keeps it, with all below it, when the scene is replaced. Only an object without a parent can be kept.</summary>
    public void SurviveSceneChange()
    {
        if (Transform.Parent != null)
            throw new InvalidOperationException($"\"{Name}\" has a parent and goes down with it; keep the topmost object");

        EngineScenes.Kept.Add(this);
    }

    /// <summary>
    /// Destroys it with all below it. It answers <see cref="IsDestroyed"/> at once and gets no further frame callbacks;
    /// it is switched off and removed before the picture is drawn.
    /// </summary>
    public void Destroy()
    {
        if (!IsDestroyed)
            Removal.Mark(this);
    }

    /// <summary>Destroys it with all below it before the call returns.</summary>
    public void DestroyNow() => Removal.Run(this);

    public override string ToString() => Name;

    internal void Remove(Component component)
    {
        if (component is Transform)
            throw new InvalidOperationException($"\"{Name}\" can't be without its transform");

        if (component.IsDestroyed)
            return;

        component.MarkDestroyed();
        component.RefreshSwitch();
        component.Destroy();
        _components.Remove(component);
    }
}
