/*
 * Checks when the server lets a client set off a tracked mine: once it is armed, with an enemy
 * near, and after a further delay if it has just jumped. Deploy charges the ability and places the
 * mine; TryDestroy asks for a character's destruction and reports whether it left the world. Both
 * helpers pass battle time themselves, which counts towards the delays.
 */
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;

namespace Grimtread.Server.Tests.Battle;

public sealed class TrackedMineTests
{
    [Fact]
    public void Only_an_armed_tracked_mine_beside_an_enemy_can_be_set_off()
    {
        using var server = new TestBattleServer();
        var players = server.Start(
            BattleSetups.Create(GameMode.TeamDeathmatch, VehicleConfig.Identifier.TankLight03, (1, 1), (2, 2), (-1, 2)));
        var (owner, enemy, victim) = (players[0], players[1], server.Vehicle(2));
        foreach (var vehicle in new[] { server.Vehicle(1), server.Vehicle(-1) })
            Assert.False(TryDestroy(server, owner, vehicle)); // the owner is the master and drives the bot too

        var mine = Deploy(server, owner);
        server.Move(enemy, mine.Position + Vector2.Right * 2);
        // About 100 ms have passed since the activation, 33 in Deploy and 66 in Move. The enemy is
        // already 2 units away, so only the arming time stands in the way.
        Assert.False(TryDestroy(server, owner, mine)); // not armed yet

        server.Move(enemy, mine.Position + Vector2.Right * 8);
        server.Pass(1000);
        // By now the mine is armed, but the enemy is 8 units away, so neither side can set it off.
        Assert.False(TryDestroy(server, owner, mine));
        Assert.False(TryDestroy(server, enemy, mine));

        server.Move(enemy, mine.Position + Vector2.Right * 2);
        Assert.True(TryDestroy(server, enemy, mine));
        Assert.True(victim.Health < victim.MaxHealth);
    }

    [Fact]
    public void A_tracked_mine_that_has_jumped_to_an_enemy_can_be_set_off_only_after_a_moment()
    {
        using var server = new TestBattleServer();
        // The server's constructor has loaded the shipped maps and Start has not yet created the
        // room, so the change reaches this battle. The teams spawn 12 units apart, at X = -6 and X
        // = 6.
        Model.Application.Get<MapConfigStorage>().GetConfig(MapConfig.Identifier.TeamDeathMatch01)!.SpawnPoints =
            [new() { X = -6, Y = 34, TeamIndex = 1 }, new() { X = 6, Y = 34, TeamIndex = 2 }];
        var owner = server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, VehicleConfig.Identifier.TankLight03, (1, 1), (2, 2)))[0];
        var mine = Deploy(server, owner);
        server.Pass(2000); // without a report, as if the connection had a gap

        // Sent directly because server.Move would switch off the room's position check, and the
        // jump has to be accepted with the check in place.
        owner.Request<CharacterMovementRequest>(request =>
        {
            request.Movement.CharacterId.Value = mine.CharacterId;
            request.Movement.Position.Value = server.Vehicle(2).Position + Vector2.Left * 2;
            request.Movement.Timestamp.Value = TimeInfo.GlobalTimestamp;
        });
        server.Pass(33);
        Assert.Equal(2, Vector2.Distance(mine.Position, server.Vehicle(2).Position), 0.1f);
        Assert.False(TryDestroy(server, owner, mine));
        server.Pass(800);
        // The refused try came 33 ms after the jump; this one comes 33 + 66 + 800 = 899 ms after
        // it.
        Assert.True(TryDestroy(server, owner, mine));
    }

    private static TrackedMine Deploy(TestBattleServer server, TestPlayer owner)
    {
        server.World.RequireSystem<AbilitySystem>().ChargeAbility(server.Vehicle(1));
        owner.Request<ActivateAbilityRequest>(request =>
        {
            request.VehicleId.Value = server.Vehicle(1).CharacterId;
            request.AbilityId.Value = AbilityConfig.Identifier.TrackedMine;
            request.Aim.Value = Vector2.Up;
        });
        server.Pass(33);
        // Fails if the world holds another mine, so a test can't deploy a second one while the
        // first exists.
        return Assert.Single(server.World.CharacterSystem.Characters.OfType<TrackedMine>());
    }

    private static bool TryDestroy(TestBattleServer server, TestPlayer sender, Character character)
    {
        sender.Request<CharacterSelfDestroyRequest>(request => request.CharacterId.Value = character.CharacterId);
        server.Pass(66);
        return !server.World.CharacterSystem.Characters.Contains(character);
    }
}
