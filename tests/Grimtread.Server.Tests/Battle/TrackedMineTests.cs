using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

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
            Assert.False(IsDestroyedBy(owner, vehicle)); // the owner is the master and drives the bot too

        server.World.RequireSystem<AbilitySystem>().ChargeAbility(server.Vehicle(1));
        owner.Request<ActivateAbilityRequest>(request =>
        {
            request.VehicleId.Value = server.Vehicle(1).CharacterId;
            request.AbilityId.Value = AbilityConfig.Identifier.TrackedMine;
            request.Aim.Value = Vector2.Up;
        });
        server.Pass(33);
        var mine = Assert.Single(server.World.CharacterSystem.Characters.OfType<TrackedMine>());
        server.Move(enemy, mine.Position + Vector2.Right * 2);
        Assert.False(IsDestroyedBy(owner, mine)); // not armed yet

        server.Move(enemy, mine.Position + Vector2.Right * 8);
        server.Pass(1000);
        Assert.False(IsDestroyedBy(owner, mine));
        Assert.False(IsDestroyedBy(enemy, mine));

        server.Move(enemy, mine.Position + Vector2.Right * 2);
        Assert.True(IsDestroyedBy(enemy, mine));
        Assert.True(victim.Health < victim.MaxHealth);

        bool IsDestroyedBy(TestPlayer sender, Character character)
        {
            sender.Request<CharacterSelfDestroyRequest>(request => request.CharacterId.Value = character.CharacterId);
            server.Pass(66);
            return !server.World.CharacterSystem.Characters.Contains(character);
        }
    }
}
