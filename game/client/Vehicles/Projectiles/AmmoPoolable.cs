using Vek.Core.Pools;
using Vek.Engine.Objects;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Vehicles.Projectiles;

// SHELL(vehicles)
public sealed class AmmoPoolable : Component, IPoolable
{
    public SceneObjectPool<AmmoPoolable>? Origin { get; set; }

    public void Enable()
    {
    }

    public void Disable()
    {
    }

    void IPoolable.Destroy()
    {
    }
}
