using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Tests.Battle.Abilities;

internal static class AbilityUse
{
    public static Ability.Base AbilityOf(this TestBattle battle, Vehicle vehicle) =>
        battle.System<AbilitySystem>().GetAbilityByCharacterId(vehicle.CharacterId)!;

    /// <summary>Uses the vehicle's ability at once, charged or not, with a target that far from the vehicle.</summary>
    public static Ability.Base Use(this TestBattle battle, Vehicle vehicle, float aimX, float aimY)
    {
        battle.System<AbilitySystem>().ChargeAbility(vehicle);
        Assert.True(battle.System<AbilitySystem>().ActivateAbility(vehicle.CharacterId, new Vector2(aimX, aimY)));
        return battle.AbilityOf(vehicle);
    }

    /// <summary>Everything that is fired from now on.</summary>
    public static List<Ammo> WatchShots(this TestBattle battle)
    {
        List<Ammo> shots = [];
        battle.World.AmmoSystem.OnAmmoCreated += shots.Add;
        return shots;
    }
}
