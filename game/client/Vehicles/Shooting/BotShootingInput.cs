namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>A shooting input that the bot logic writes.</summary>
public sealed class BotShootingInput : IVehicleShootingInput
{
    public bool IsShooting { get; set; }

    public bool IsAbilityActive { get; set; }

    public bool UseAutoAim { get; set; }

    public void OnUpdate(float deltaTime)
    {
    }
}
