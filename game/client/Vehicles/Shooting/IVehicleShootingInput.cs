namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>What decides when a vehicle fires. Updated on each physics step.</summary>
public interface IVehicleShootingInput
{
    bool IsShooting { get; }

    bool IsAbilityActive { get; }

    bool UseAutoAim { get; }

    void OnUpdate(float deltaTime);
}
