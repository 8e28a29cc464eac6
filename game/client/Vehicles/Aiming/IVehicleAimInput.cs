using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>What steers a vehicle's aim.</summary>
public interface IVehicleAimInput
{
    bool IsAiming { get; }

    Vector2 Direction { get; }

    /// <summary>The share of the maximum range, for weapons that aim at a position.</summary>
    float Amplitude { get; }

    void OnUpdate();
}
