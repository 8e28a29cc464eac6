using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;

namespace Grimtread.Server.Tests.Battle;

public sealed class TrackedMineTests
{
    [Fact]
    public void An_enemy_can_set_off_a_tracked_mine_only_from_close_by()
    {
        using var server = new TestBattleServer();
        var players = server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, VehicleConfig.Identifier.TankLight03, (1, 1), (2, 2)));
        var (owner, enemy, victim) = (players[0], players[1], server.Vehicle(2));
        server.World.RequireSystem<AbilitySystem>().ChargeAbility(server.Vehicle(1));
        owner.Request<ActivateAbilityRequest>(request =>
        {
            request.VehicleId.Value = server.Vehicle(1).CharacterId;
            request.AbilityId.Value = AbilityConfig.Identifier.TrackedMine;
            request.Aim.Value = Vector2.Up;
        });
        server.Pass(3000);
        var mine = Assert.Single(server.World.CharacterSystem.Characters.OfType<TrackedMine>());

        SetOff();
        Assert.Contains(mine, server.World.CharacterSystem.Characters);

        server.Move(enemy, mine.Position + Vector2.Right * 2);
        SetOff();
        Assert.DoesNotContain(mine, server.World.CharacterSystem.Characters);
        Assert.True(victim.Health < victim.MaxHealth);

        void SetOff()
        {
            enemy.Request<CharacterSelfDestroyRequest>(request => request.CharacterId.Value = mine.CharacterId);
            server.Pass(300);
        }
    }
}
