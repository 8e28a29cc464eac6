using Grimtread.Client.Vehicles.Abilities;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Actions;

public sealed class VehicleAbilityProvider(IBotEnvironment botEnvironment) : IAbilityProvider
{
    public bool IsAbilityAvailable => botEnvironment.GetVehicle() is { CanUseAbility: true } vehicle
        && vehicle.Shooting.CanShoot(isAbility: true, withoutCooldown: false);

    public void ActivateAbility(Vector2 target)
    {
        var vehicle = botEnvironment.GetVehicle() ?? throw new InvalidOperationException("The bot has no vehicle");
        AbilityManager.Activate(target, vehicle, useValidation: false);
    }
}
