/*
 * Checks that cheat requests work for developers on a server that allows them, and for nobody
 * else. Each case starts a two-player battle in which the configuration marks player 1 as a
 * developer or not, sends the cheat, lets some time pass and looks at the vehicles in the
 * simulation.
 */
using Grimtread.Model;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Grimtread.Server.Tests.Battle;

public sealed class BattleCheatTests
{
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void Cheats_need_the_server_setting_and_a_developer(bool areCheatsEnabled, bool isDeveloper, bool works)
    {
        using var server = new TestBattleServer(areCheatsEnabled);
        var config = BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2));
        config.BattleOpponents![0].IsDeveloper = isDeveloper;
        server.Start(config)[0].Request<BattleCheatRequest>(request => request.Code.Value = (byte)CheatType.BattleKillAll);
        server.Pass(100);

        // A killed vehicle can no longer be found, so null means that the cheat has worked. The
        // sender's own vehicle is spared in each case.
        Assert.Equal(works, server.FindVehicle(2) == null);
        Assert.NotNull(server.FindVehicle(1));
    }

    [Theory]
    [InlineData(CheatType.BattleDie)]
    [InlineData(CheatType.BattleImmortal)]
    [InlineData(CheatType.BattleInfAbility)]
    [InlineData(CheatType.BattleUltraDamage)]
    public void A_cheat_works_for_a_developer_and_not_for_the_opponent(CheatType cheat)
    {
        using var server = new TestBattleServer(areCheatsEnabled: true);
        var config = BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2));
        config.BattleOpponents![0].IsDeveloper = true;
        var players = server.Start(config);
        // The vehicles are fetched before the cheats are sent, because a destroyed one could not
        // be looked up afterwards.
        var vehicles = Array.ConvertAll(players, player => server.Vehicle(player.UserId));
        foreach (var player in players)
            player.Request<BattleCheatRequest>(request => request.Code.Value = (byte)cheat);
        server.Pass(600);
        var ammo = new BulletConfig { Damage = 5 };

        // Both players sent the same cheat, so [true, false] means that it worked for the
        // developer alone. For the damage cheat a bullet with a base damage of 5 is fired from
        // each vehicle, and more than 90,000 cannot come from the bullet itself.
        Assert.Equal([true, false], vehicles.Select(vehicle => cheat switch
        {
            CheatType.BattleDie => vehicle.Health == 0,
            CheatType.BattleImmortal => vehicle.HealthMultiplier > 1,
            CheatType.BattleInfAbility =>
                server.World.FindSystem<AbilitySystem>()!.GetAbilityByCharacterId(vehicle.CharacterId) is { } ability
                && ability.AbilityPower >= ability.MaxAbilityPower,
            _ => server.World.AmmoSystem.CreateAmmo(vehicle, vehicle.Position, Vector2.Up, ammo)!.Damage > 90_000,
        }));
    }
}
