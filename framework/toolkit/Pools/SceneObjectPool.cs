using Vek.Core.Cleaning;
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Vek.Toolkit.Pools;

/// <summary>
/// Reuses scene objects made from one template. An idle object waits, switched off, under the pool's parent; taken again it is back in
/// the template's place. A new one is handed out as it was made, without <see cref="IPoolable.Enable"/>.
/// </summary>
public class SceneObjectPool<T> : ObjectPool<T>, ICleanable where T : Component, IPoolable
{
    private readonly string _template;

    private Transform? _parent;
    private Vector3 _templatePosition;
    private Quaternion _templateRotation;

    /// <param name="template">The name of an object template that has a <typeparamref name="T"/>.</param>
    public SceneObjectPool(string template, int capacity)
        : this(template, null, capacity)
    {
    }

    public SceneObjectPool(string template, Transform? parent, int capacity)
        : base(capacity)
    {
        _template = template;
        _parent = parent;
        Constructor = Make;
        Enabler = SwitchOn;
        Disabler = SwitchOff;
        Destoyer = End;
    }

    /// <summary>Told of every newly made object.</summary>
    public Action<SceneObjectPool<T>, T>? OnCreateObject { get; set; }

    /// <summary>Free for the owner: the vehicle whose objects these are.</summary>
    public byte VehicleId { get; set; }

    /// <summary>Free for the owner: the skin of that vehicle.</summary>
    public byte SkinId { get; set; }

    /// <summary>Makes objects before they are needed. Those past the capacity are destroyed again.</summary>
    public void Preload(int objectsCount)
    {
        var made = new List<T>();
        for (var i = 0; i < objectsCount; i++)
            made.Add(Acquire());

        foreach (var item in made)
            Release(item);
    }

    /// <summary>Moves the idle objects, and all that are made from now on, below another parent.</summary>
    public void SetElementsParent(Transform? parent)
    {
        _parent = parent;
        for (var i = 0; i < ObjectsAmount; i++)
            Objects[i].Transform.SetParent(parent, keepsWorldPose: false);
    }

    /// <summary>Destroys the idle objects. Those handed out belong to their users.</summary>
    public virtual void Cleanup() => Reset();

    private static void SwitchOff(T item)
    {
        if (!item.Exists())
            return; // it went down with its scene

        item.Object.SetActive(false);
        item.Disable();
    }

    private static void End(T item)
    {
        if (!item.Exists())
            return;

        item.Destroy();
        item.Object.Destroy();
    }

    private T Make()
    {
        var item = ObjectTemplates.Create(_template, _parent, RememberPlace)?.Get<T>()
            ?? throw new InvalidOperationException($"The template \"{_template}\" makes no {typeof(T).Name}.");
        OnCreateObject?.Invoke(this, item);
        return item;
    }

    private void RememberPlace(SceneObject made) =>
        (_templatePosition, _templateRotation) = (made.Transform.LocalPosition, made.Transform.LocalRotation);

    private void SwitchOn(T item)
    {
        item.Object.SetActive(true);
        item.Transform.LocalPosition = _templatePosition;
        item.Transform.LocalRotation = _templateRotation;
        item.Enable();
    }
}
