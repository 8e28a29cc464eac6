using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Raises the barrel on this object with the aimed range.</summary>
public sealed class BarrelAim : VehiclePart
{
    /// <summary>The barrel's pitch at minimum range, in degrees; negative is up.</summary>
    public float MinRangeRotation;

    public float MaxRangeRotation;

    protected override void OnViewUpdate(float deltaTime)
    {
        if (Behaviour.IsAiming && IsDrivenLocally)
            Transform.LocalRotation =
                Quaternion.Euler(MathOperations.Lerp(MinRangeRotation, MaxRangeRotation, Behaviour.Aiming.RangeRatio), 0f, 0f);
    }
}
