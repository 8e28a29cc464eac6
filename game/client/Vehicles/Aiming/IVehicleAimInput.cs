using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>The source of a vehicle's aim: the player's controls or a bot.</summary>
public interface IVehicleAimInput
{
    bool IsAiming { get; }

    Vector2 Direction { get; }

    /// <summary>The share of the maximum range, for weapons that aim at a position.</summary>
    float Amplitude { get; }

    void OnUpdate();
}
