using Vek.Cloud;
using Vek.Cloud.Messages.Game;
using Vek.Core.Geometry;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Network;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>Battles of scripted clients on a real server.</summary>
public sealed class BattleTests : IDisposable
{
    private readonly BattleServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_player_drives_and_a_rejoining_client_gets_the_full_state()
    {
        var passport = _server.CreatePassport("arena");
        using var first = _server.Join(1, passport);
        var second = _server.Join(2, passport);
        WaitForConfiguration(second);
        first.Send(Drive(1, new Vector2(30, 40)));
        second.WaitFor<GameInfoEvent>(
            info => FindIn(info, 1) is { Position.IsInitialized: true } seen && IsNear(seen, new Vector2(30, 40)));

        second.Vanish();
        passport.SetRejoin();
        using var again = _server.Join(2, passport);
        WaitForConfiguration(again);
        var whole = again.WaitFor<GameInfoEvent>();
        Assert.True(IsNear(FindIn(whole, 1)!, new Vector2(30, 40)));
        Assert.All(whole.Characters.Params, character => Assert.All(character.Params, param => Assert.True(param.IsInitialized)));
    }

    [Fact]
    public void Two_battles_in_a_row_share_nothing()
    {
        var pools = ThreadManagement.PoolsCount;
        for (var battle = 1; battle <= 2; battle++)
        {
            using var first = _server.Join(1, _server.CreatePassport("arena"));
            var start = first.WaitFor<GameInfoEvent>();
            Assert.Equal((1, 100), (Assert.Single(start.Characters.Params).CharacterId.Value, start.Characters.Params[0].Health.Value));
            Assert.Empty(start.Ammo.Params);

            first.Send(new AmmoInstantiateRequest
            {
                CharacterId = { Value = 1 }, AmmoConfigId = { Value = 300 }, Direction = { Value = Vector2.Up }, ShotIndex = { Value = 0 },
            });
            Assert.Equal(1, first.WaitFor<GameInfoEvent>(info => info.Ammo.Params.Count > 0).Ammo.Params[0].AmmoId.Value);

            var room = _server.Rooms.Last();
            Assert.Equal(battle, _server.Rooms.Count());
            room.PlayersComponent.NeedDestroyRoomHandler = _ => true;
            room.Schedule(room.PlayersComponent.Update);
            first.WaitUntil(() => first.DisconnectCode != null);
            Assert.Equal(DisconnectCode.ContextTerminate, first.DisconnectCode);
            Assert.True(room.WaitForEnd(SlowMachine.Timeout));
        }

        Assert.Equal(pools, ThreadManagement.PoolsCount);
    }

    [Fact]
    public void A_room_admits_as_many_players_as_its_passport_allows()
    {
        var passport = _server.CreatePassport("duel", maxPlayers: 2);
        using var first = _server.Join(1, passport);
        using var second = _server.Join(2, passport);
        using var third = _server.Login(3);
        var answer = third.Ask<JoinRoomResponse>(new JoinRoomRequest { Passport = { Value = passport } });
        Assert.Equal(ErrorCode.RoomIsFull, answer.Error.Value.Code);
        Assert.Equal(2, Assert.Single(_server.Rooms).PeersAmount);
    }

    private static void WaitForConfiguration(ScriptedClient client)
    {
        Assert.Contains("\"300\":{\"$type\":\"BulletConfig\"", client.WaitFor<BattleConfigurationEvent>().AmmoConfigStorage.Value);
        client.Send(new ConfirmConfigRequest { TemporaryIdentifier = 0 });
    }

    private static CharacterMovementRequest Drive(int characterId, Vector2 position) => new()
    {
        TemporaryIdentifier = 0,
        Movement =
        {
            CharacterId = { Value = characterId },
            Position = { Value = position },
            Timestamp = { Value = TimeInfo.GlobalTimestamp },
        },
    };

    private static CharacterInfoParam? FindIn(GameInfoEvent info, int characterId) =>
        info.Characters.Params.Find(character => character.CharacterId.Value == characterId);

    private static bool IsNear(CharacterInfoParam character, Vector2 position) =>
        Vector2.Distance(character.Position.Value, position) < 0.1f;
}
