using Vek.Core.Pools;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>Returns an ammunition view to its pool when it ends.</summary>
public sealed class AmmoPoolable : Component, IPoolable
{
    private const float TimeTillDestroy = 3f;

    public AmmoBehaviour AmmoBehaviour = null!;

    /// <summary>Whether the view returns to its pool three seconds after it was taken, regardless of the simulation.</summary>
    public bool DestroyByTimer;

    private float _age;

    public SceneObjectPool<AmmoPoolable>? Origin { get; set; }

    public void ProcessDestroy()
    {
        if (Origin != null)
            Origin.Release(this);
        else
            Object.Destroy();
    }

    void IPoolable.Enable()
    {
    }

    void IPoolable.Disable()
    {
    }

    void IPoolable.Destroy()
    {
    }

    protected override void OnCreated() => AmmoBehaviour.DestroyHandler = _ => ProcessDestroy();

    protected override void OnEnabled() => _age = 0f;

    protected override void OnUpdate()
    {
        if (DestroyByTimer && (_age += FrameTime.Delta) >= TimeTillDestroy)
            ProcessDestroy();
    }
}
