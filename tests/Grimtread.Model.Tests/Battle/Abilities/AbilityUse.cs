using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Tests.Battle.Abilities;

internal static class AbilityUse
{
    public static Ability.Base AbilityOf(this TestBattle battle, Vehicle vehicle) =>
        battle.System<AbilitySystem>().GetAbilityByCharacterId(vehicle.CharacterId)!;

    /// <summary>Charges and activates the vehicle's ability, aimed at the given offset from the vehicle.</summary>
    public static Ability.Base Use(this TestBattle battle, Vehicle vehicle, float aimX, float aimY)
    {
        battle.System<AbilitySystem>().ChargeAbility(vehicle);
        Assert.True(battle.System<AbilitySystem>().ActivateAbility(vehicle.CharacterId, new Vector2(aimX, aimY)));
        return battle.AbilityOf(vehicle);
    }

    /// <summary>Returns a list that collects every shot fired from now on.</summary>
    public static List<Ammo> WatchShots(this TestBattle battle)
    {
        List<Ammo> shots = [];
        battle.World.AmmoSystem.OnAmmoCreated += shots.Add;
        return shots;
    }
}
