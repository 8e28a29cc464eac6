namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>A shooting input that never fires.</summary>
public sealed class EmptyShootingInput : IVehicleShootingInput
{
    public bool IsShooting => false;

    public bool IsAbilityActive => false;

    public bool UseAutoAim => false;

    public void OnUpdate(float deltaTime)
    {
    }
}
