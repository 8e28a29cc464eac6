/*
 * Yaws the effect by 180 degrees on each frame in which the vehicle's input resolver reports
 * reversing; disabling drops the vehicle, so Configurate must be called again after each reuse.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Turns a gear effect around while its vehicle reverses.</summary>
public sealed class VehicleMovementDirectionEffect : Component, IVehicleEffect
{
    private VehicleBehaviour? _vehicle;

    public void Configurate(VehicleBehaviour vehicle) => _vehicle = vehicle;

    protected override void OnDisabled() => _vehicle = null;

    protected override void OnUpdate()
    {
        if (_vehicle.Exists())
            Transform.LocalRotation = Quaternion.Euler(0f, _vehicle.Movement.IsForwardMoving ? 0f : 180f, 0f);
    }
}
