using Vek.Core.Pools;
using Vek.Engine.Objects;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Vehicles;

// SHELL(vehicles)
public sealed class VehiclePoolable : Component, IPoolable
{
    public VehicleBehaviour VehicleBehaviour = null!;

    public SceneObjectPool<VehiclePoolable>? Origin { get; set; }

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
