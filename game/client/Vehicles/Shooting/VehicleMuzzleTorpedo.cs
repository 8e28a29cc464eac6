using Grimtread.Model.Battle;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>Torpedo tubes, which all flash together for an ability shot.</summary>
public sealed class VehicleMuzzleTorpedo : VehicleMuzzle
{
    protected override void OnAbilityShoot(byte shotIndex, AmmoConfig ammoConfig)
    {
        if (ammoConfig.IsSpecial())
            return;

        foreach (var flash in AbilityFlashes)
            flash.Play();
    }
}
