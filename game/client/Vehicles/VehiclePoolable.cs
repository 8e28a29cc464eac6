/*
 * Ends a vehicle view's life when its vehicle dies: creation hooks Release to the vehicle's OnDie,
 * and Release hands the view back or destroys its object.
 */
using Vek.Core.Pools;
using Vek.Engine.Objects;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Vehicles;

/// <summary>Returns a vehicle view to its pool when it dies.</summary>
public sealed class VehiclePoolable : Component, IPoolable
{
    /// <summary>
    /// Must be assigned before OnCreated runs, which dereferences it to subscribe.
    /// </summary>
    public VehicleBehaviour VehicleBehaviour = null!;

    public SceneObjectPool<VehiclePoolable>? Origin { get; set; }

    void IPoolable.Enable()
    {
    }

    void IPoolable.Disable()
    {
    }

    void IPoolable.Destroy()
    {
    }

    protected override void OnCreated() => VehicleBehaviour.OnDie += Release;

    private void Release()
    {
        // A view without an Origin has no pool to go back to, so its object is destroyed instead.
        if (Origin != null)
            Origin.Release(this);
        else
            Object.Destroy();
    }
}
