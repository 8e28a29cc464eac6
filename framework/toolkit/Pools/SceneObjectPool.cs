using Vek.Core.Cleaning;
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Vek.Toolkit.Pools;

/// <summary>
/// Pools scene objects created from one template. Idle objects are deactivated under the pool's parent, and get the template's position and
/// rotation back on reuse. <see cref="IPoolable.Enable"/> is not called for new objects.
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
        Constructor = CreateItem;
        Enabler = Activate;
        Disabler = Deactivate;
        Destoyer = DestroyItem;
    }

    /// <summary>Called for each newly created object.</summary>
    public Action<SceneObjectPool<T>, T>? OnCreateObject { get; set; }

    /// <summary>The vehicle that these objects belong to. Not used by the pool.</summary>
    public byte VehicleId { get; set; }

    /// <summary>The skin that these objects belong to. Not used by the pool.</summary>
    public byte SkinId { get; set; }

    /// <summary>Creates objects in advance. Any beyond the capacity are destroyed again.</summary>
    public void Preload(int objectsCount)
    {
        var made = new List<T>();
        for (var i = 0; i < objectsCount; i++)
            made.Add(Acquire());

        foreach (var item in made)
            Release(item);
    }

    /// <summary>Sets the parent of the idle objects and of all objects created later.</summary>
    public void SetElementsParent(Transform? parent)
    {
        _parent = parent;
        for (var i = 0; i < ObjectsAmount; i++)
            Objects[i].Transform.SetParent(parent, keepsWorldPose: false);
    }

    /// <summary>Destroys the idle objects. Acquired objects are not affected.</summary>
    public virtual void Cleanup() => Reset();

    private static void Deactivate(T item)
    {
        if (!item.Exists())
            return; // destroyed with its scene

        item.Object.SetActive(false);
        item.Disable();
    }

    private static void DestroyItem(T item)
    {
        if (!item.Exists())
            return;

        item.Destroy();
        item.Object.Destroy();
    }

    private T CreateItem()
    {
        var item = ObjectTemplates.Create(_template, _parent, StoreTemplatePose)?.Get<T>()
            ?? throw new InvalidOperationException($"The template \"{_template}\" has no {typeof(T).Name}.");
        OnCreateObject?.Invoke(this, item);
        return item;
    }

    private void StoreTemplatePose(SceneObject made) =>
        (_templatePosition, _templateRotation) = (made.Transform.LocalPosition, made.Transform.LocalRotation);

    private void Activate(T item)
    {
        item.Object.SetActive(true);
        item.Transform.LocalPosition = _templatePosition;
        item.Transform.LocalRotation = _templateRotation;
        item.Enable();
    }
}
