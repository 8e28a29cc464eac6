using Grimtread.Client.Vehicles;
using Vek.Core.Cleaning;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Bots.Characters;

/// <summary>A vehicle of the trial range: it releases the trigger after each shot.</summary>
public sealed class TrialBotVehicle : BotVehicle, ICleanable
{
    public TrialBotVehicle(VehicleBehaviour vehicle) : base(vehicle) => vehicle.OnRegularShoot += OnRegularShoot;

    public void Cleanup() => Vehicle.OnRegularShoot -= OnRegularShoot;

    private void OnRegularShoot(AmmoBehaviour ammo)
    {
        if (Vehicle.IsMyBot)
            StopAttack();
    }
}
