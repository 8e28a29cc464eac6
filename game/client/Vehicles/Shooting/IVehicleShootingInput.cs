namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>The source of a vehicle's fire commands, updated on each physics step.</summary>
public interface IVehicleShootingInput
{
    bool IsShooting { get; }

    bool IsAbilityActive { get; }

    bool UseAutoAim { get; }

    void OnUpdate(float deltaTime);
}
