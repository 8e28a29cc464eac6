using Vek.Core.Pools;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Battle.Pools;

/// <summary>Returns an effect to its pool, or destroys it, when its lifetime is over.</summary>
public sealed class AutoDestroyable : Component, IPoolable
{
    private float _age;

    /// <summary>Seconds from each activation to the end.</summary>
    public float TimeTillDestroy { get; set; } = 3;

    public SceneObjectPool<AutoDestroyable>? Origin { get; set; }

    /// <summary>Ends the effect now. Does nothing when it is back in its pool already.</summary>
    public void ProcessDestroy()
    {
        if (Origin is not { } pool)
        {
            if (Object.IsActive)
                Object.Destroy();
            return;
        }

        // An effect that rides on a vehicle or a shot must not be switched off or destroyed with it while it waits in the pool.
        Origin = null;
        if (this.Exists())
        {
            Transform.SetParent(null);
            pool.Release(this);
        }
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

    protected override void OnEnabled() => _age = 0;

    protected override void OnUpdate()
    {
        _age += FrameTime.Delta;
        if (_age >= TimeTillDestroy)
            ProcessDestroy();
    }
}
