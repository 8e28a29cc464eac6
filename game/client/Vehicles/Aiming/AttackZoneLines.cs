using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>The two side lines that show how far a narrowly limited turret can turn.</summary>
public sealed class AttackZoneLines : Component
{
    private const float MaxShownLimit = 50f;

    public Transform Left = null!;
    public Transform Right = null!;

    public void Refresh(VehicleAim indicator)
    {
        var vehicle = indicator.Behaviour;
        var limit = vehicle.VehicleConfig.AimAngleLimit;
        Object.SetActive(indicator.AbilityConfig == null && limit < MaxShownLimit);
        if (!Object.IsActive)
            return;

        Place(Left, vehicle.Direction2d.Rotated(-limit), vehicle.Aiming.MaxRange);
        Place(Right, vehicle.Direction2d.Rotated(limit), vehicle.Aiming.MaxRange);
    }

    private static void Place(Transform line, Vector2 direction, float length) =>
        (line.Rotation, line.LocalScale) = (direction.ToRotation(), line.LocalScale with { z = length });
}
