/*
 * Each test lets one player misbehave and checks that the battle goes on for the rest. A new
 * TestBattleServer issues the battle, and the misbehaviour reaches it as a request of a
 * TestPlayer. Battle time moves only when the server is stepped, so an effect is checked after a
 * call that passes time. Dispose also fails the test on an error that wasn't expected.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Messages;

namespace Grimtread.Server.Tests.Battle;

/// <summary>Tests that a participant can't spoil the battle for the others.</summary>
public sealed class SabotageTests : IDisposable
{
    private readonly TestBattleServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void The_master_player_cannot_lock_the_others_out()
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2)));
        // Two seats were issued, so a limit of 1 would keep player 2 out if the room took it over
        // from this request.
        _server.Join(1).Request<ChangeRoomConfigRequest>(request => request.Config.Value = new RoomConfig { MaxPlayers = 1 });
        _server.Pass(100);

        Assert.Single(_server.Join(2).All<HeroJoinedRoomEvent>());
    }

    [Fact]
    public void The_battle_starts_although_a_player_never_confirms_the_world()
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2)));
        var player = _server.Join(1);
        var saboteur = _server.Connect(2);
        saboteur.ConfirmsWorld = false;
        saboteur.Request<JoinRoomRequest>(request => request.Passport.Value = _server.Passport);

        _server.Pass(5000);
        // The room waits more than 5,000 ms for the missing confirmation and has started by 5,500
        // ms. The steps of 0 ms while joining add nothing to that.
        Assert.Empty(player.All<BattleStartEvent>());
        _server.Pass(500);
        Assert.Single(player.All<BattleStartEvent>());
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_shot_carries_no_huge_text_into_the_world_update(bool isInTable, int expectedShots)
    {
        var shooter = _server.Start(GameMode.TeamDeathmatch, (1, 1), (2, 2))[0];
        _server.ExpectedError = "a shot's data must be finite";
        var fired = new List<Ammo>();
        _server.World.AmmoSystem.OnAmmoCreated += fired.Add;
        var text = new string('x', 250_000);

        shooter.Request<AmmoInstantiateRequest>(shot =>
        {
            shot.CharacterId.Value = _server.Vehicle(1).CharacterId;
            shot.AmmoConfigId.Value = OrvaneConfigurator.GetBaseAmmoConfigId(1);
            shot.Direction.Value = Vector2.Up;
            shot.ShotIndex.Value = 0;
            // The place of the text decides: in the table it stops the whole shot, while in
            // UserData it is dropped and the shot is still fired, with null.
            if (isInTable)
                shot.ExtendedUserData.Value[AmmoExtentions.ConfigureAmmoChargingExtendedUserData(1, 1, 1, 1).Keys.First()] = text;
            else
                shot.UserData.Value = text;
        });
        _server.Pass(100);

        Assert.Equal(expectedShots, fired.Count);
        Assert.All(fired, ammo => Assert.Null(ammo.UserData));
    }
}
