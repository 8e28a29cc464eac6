using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Game;
using Vek.Cloud.Master;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Cloud.Tests.Lobby;
using Vek.Core.Collections;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Game;

public sealed class JoinRoomTests : IContextInitializer, IDisposable
{
    private readonly int _port = FreePort.Udp();
    private readonly Dictionary<string, RoomPassport> _issued = [];
    private readonly HashSet<(int UserId, int SessionId)> _players = [];
    private readonly Lazy<Instance> _server;
    private bool _isGuarded;
    private volatile bool _isStorageDown;
    private int _questionsToStorage;
    private int _strangersChecked;

    public JoinRoomTests()
    {
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        _server = new Lazy<Instance>(() => new Instance(new NetworkEngine.Config(_port, 0, 100, 0, 1), this));
    }

    private List<Room> Rooms => _server.Value.ContextStorage.GetContextList<Room>();

    void IContextInitializer.InitializeContextStorage(ContextStorage storage)
    {
        new Entrance(storage).Launch();
    }

    void IContextInitializer.InitializeContext(BaseContext context)
    {
        if (context is Entrance && _isGuarded)
            context.AddCustomComponent(new Guard(this));
    }

    public void Dispose()
    {
        _server.Value.Stop();
        ProcessState.Reset();
    }

    [Theory]
    [InlineData(true, "None None RoomIsFull", 1)]
    [InlineData(false, "None None None", 2)]
    public void A_full_room_refuses_a_player_or_opens_another_room(bool isUnique, string answers, int rooms)
    {
        var passport = Passport("duel", isUnique);
        var players = Enumerable.Range(1, 3).Select(LogIn).ToArray();
        Assert.Equal(answers, string.Join(' ', players.Select(player => Join(player, passport))));
        Assert.Equal(rooms, Rooms.Count);
        Assert.All(Rooms, room => Assert.True(room.Passport == passport));
        Array.ForEach(players, player => player.Dispose());
    }

    [Fact]
    public void A_rejoining_player_finds_the_existing_room_or_none()
    {
        using var ann = LogIn(1);
        var passport = Passport("duel");
        passport.SetRejoin();
        Assert.Equal(ErrorCode.RoomIsClosed, Join(ann, passport));
        passport.JoinType = RoomPassport.Type.Initial;
        Assert.Equal(ErrorCode.None, Join(ann, passport));

        using var bob = LogIn(2);
        passport.SetRejoin();
        Assert.Equal(ErrorCode.None, Join(bob, passport));

        ServerConfig.BattleServer.MaxRooms = 1;
        using var late = LogIn(3);
        Assert.Equal(ErrorCode.NoSuitableServer, Join(late, Passport("another")));
    }

    [Fact]
    public void A_hundred_concurrent_requests_of_one_player_create_one_room()
    {
        using var ann = LogIn(1);
        var entrance = Assert.Single(_server.Value.ContextStorage.GetContextList<Entrance>());
        var peer = Assert.Single(entrance.GetPeers());
        entrance.Schedule(() =>
        {
            for (var i = 0; i < 100; i++)
                entrance.JoinRoomComponent.OnJoinRoomRequest(new JoinRoomRequest { Passport = { Value = Passport("room " + i) } }, peer);
        });
        ann.WaitUntil(() => peer.Context is Room { Passport.RoomName: "room 0" });
        Assert.Single(Rooms);
    }

    [Fact]
    public void An_unauthorized_player_cannot_join_a_battle()
    {
        _isGuarded = true;
        var passport = Passport("duel");
        _issued.Add(passport.Token, passport);
        _players.Add((1, 1));

        using var stranger = LogIn(2);
        Assert.Equal(ErrorCode.InvalidPassport, Join(stranger, passport));
        using var nobody = ScriptedClient.Enter(_port);
        Assert.Equal(ErrorCode.InvalidPassport, Join(nobody, passport));
        using var ann = LogIn(1);
        Assert.Equal(ErrorCode.InvalidPassport, Join(ann, Passport("made up")));
        Assert.Empty(Rooms);

        // The room gets the options that the lobby issued, not those of the client.
        var altered = RoomPassport.Deserialize(passport.Serialize())!;
        altered.InitialOptions.Config = new RoomConfig { MaxPlayers = 1 };
        Assert.Equal(ErrorCode.None, Join(ann, altered));
        ann.WaitUntil(() => Rooms[0].PeersAmount == 1);
        Assert.Equal(2, Rooms[0].Passport.InitialOptions.Config.MaxPlayers);

        // The player reconnects before the server has noticed the lost connection.
        using var again = LogIn(1);
        Assert.Equal(ErrorCode.None, Join(again, passport));
        ann.WaitUntil(() => ann.DisconnectCode == DisconnectCode.DuplicateUser);
        again.WaitUntil(() => Rooms[0].PeersAmount == 1);
        Assert.Single(Rooms);
    }

    [Fact]
    public void A_passport_opens_a_room_only_on_the_server_that_it_names()
    {
        using var master = new MasterServer(new MasterServerSettings { Environment = "test", PublicHost = "play.example" });
        ServerConfig.MasterServer.Gate.PointTo($"http://127.0.0.1:{master.Port}/test/master");
        var report = new ServerReport { PortUdp = 54_040, MaxOnline = 100 };
        Repeat(() => new BattleApi().SetGameServer(report), until: () => BattleApi.ServerId != 0);

        using var ann = LogIn(1);
        Assert.Equal(ErrorCode.InvalidPassport, Join(ann, PassportFor("play.example", 54_041)));
        Assert.Equal(ErrorCode.InvalidPassport, Join(ann, PassportFor("other.example", 54_040)));
        Assert.Empty(Rooms);
        Assert.Equal(ErrorCode.None, Join(ann, PassportFor("play.example", 54_040)));

        static RoomPassport PassportFor(string host, int port) =>
            new(host, 0, port, "duel", "token", isOfflineMode: false, RoomCreationOptions.Default());
    }

    [Fact]
    public void A_player_may_retry_after_the_admission_check_failed()
    {
        _isGuarded = _isStorageDown = true;
        var passport = Passport("duel");
        _issued.Add(passport.Token, passport);
        _players.Add((1, 1));
        using var ann = LogIn(1);
        Assert.Equal(ErrorCode.Timeout, Join(ann, passport));
        _isStorageDown = false;
        Assert.Equal(ErrorCode.None, Join(ann, passport));
    }

    [Fact]
    public void A_client_has_ten_seconds_to_ask_for_its_battle_and_may_wait_longer_for_the_answer()
    {
        var time = new FakeTimeProvider();
        Clock.Replace(time);
        _isGuarded = _isStorageDown = true;
        var passport = Passport("duel");
        _issued.Add(passport.Token, passport);
        _players.Add((1, 1));
        using var ann = LogIn(1);
        using var idler = LogIn(2);
        time.Advance(TimeSpan.FromSeconds(9));
        ann.Send(new JoinRoomRequest { TemporaryIdentifier = 1, Passport = { Value = passport } });
        ann.WaitUntil(() => _questionsToStorage == 1);

        time.Advance(TimeSpan.FromSeconds(2));
        idler.WaitUntil(() => idler.DisconnectCode == DisconnectCode.SystemTimeout);
        _isStorageDown = false;
        Assert.Equal(ErrorCode.None, ann.WaitFor<JoinRoomResponse>().Error.Value.Code);

        using var refused = LogIn(3);
        Assert.Equal(ErrorCode.InvalidPassport, Join(refused, passport));
        time.Advance(TimeSpan.FromSeconds(10));
        refused.WaitUntil(() => refused.DisconnectCode == DisconnectCode.SystemTimeout);
        ann.Poll();
        Assert.Null(ann.DisconnectCode);
    }

    [Fact]
    public void A_player_who_disconnects_during_admission_is_not_checked()
    {
        _isGuarded = _isStorageDown = true;
        var passport = Passport("duel");
        _issued.Add(passport.Token, passport);
        _players.Add((2, 1));
        using (var ann = LogIn(1))
        {
            ann.Send(new JoinRoomRequest { TemporaryIdentifier = 1, Passport = { Value = passport } });
            ann.WaitUntil(() => _questionsToStorage == 1);
        }

        Eventually(() => _server.Value.ContextStorage.TotalOnline == 0);
        _isStorageDown = false;
        Eventually(() => _questionsToStorage == 0);
        using var bob = LogIn(2);
        Assert.Equal(ErrorCode.None, Join(bob, passport));
        Assert.Equal(0, _strangersChecked);
    }

    [Theory]
    [InlineData(5_000)]
    [InlineData(10_000)]
    public void A_passport_with_large_properties_is_accepted(int length)
    {
        var options = new RoomCreationOptions
        {
            Config = new RoomConfig { MaxPlayers = 2, Unique = true },
            Properties = new DataTable { ["text"] = new string('x', length) },
        };
        using var ann = LogIn(1);
        Assert.Equal(ErrorCode.None, Join(ann, new RoomPassport("127.0.0.1", 0, 0, "large", "token", false, options)));
    }

    private static RoomPassport Passport(string roomName, bool isUnique = true)
    {
        var options = new RoomCreationOptions { Config = new RoomConfig { MaxPlayers = 2, Unique = isUnique } };
        return new RoomPassport("127.0.0.1", 0, 0, roomName, "token of " + roomName, false, options);
    }

    private static ErrorCode Join(ScriptedClient player, RoomPassport passport)
    {
        var join = new JoinRoomRequest();
        join.Passport.Value = passport;
        return player.Ask<JoinRoomResponse>(join).Error.Value.Code;
    }

    private ScriptedClient LogIn(int userId)
    {
        _ = _server.Value;
        var client = ScriptedClient.Enter(_port);
        client.Ask<AuthResponse>(LobbyServer.Login("player " + userId, userId));
        return client;
    }

    private sealed class Entrance(ContextStorage storage) : BaseContext(storage), INexusContext
    {
        public AuthComponent AuthComponent { get; } = new();

        public JoinRoomComponent JoinRoomComponent { get; } = new((passport, storage) => new Room(passport, storage));
    }

    private sealed class Room(RoomPassport passport, ContextStorage storage) : BaseContext(storage), IBattleRoom
    {
        private readonly PeerSlots _places = new();

        public RoomPassport Passport => passport;

        public bool CanJoin => _places.Count < passport.InitialOptions.Config.MaxPlayers;

        public IReadOnlyList<IClientPeer> GetAllPeers() => _places.GetPeers();

        public void ReserveSlot(IClientPeer peer) => _places.Reserve(peer);

        public void ReleaseSlot(IClientPeer peer) => _places.Release(peer);

        [OnPeerJoinedHandler]
        internal void OnJoined(IClientPeer peer, object[]? data) => _places.Take(peer);

        [OnPeerLeftHandler]
        internal void OnLeft(IClientPeer peer) => _places.Release(peer);
    }

    /// <summary>A fake admission check that responds on other threads.</summary>
    private sealed class Guard(JoinRoomTests test) : IPassportStorageComponent, IPlayerAdmission
    {
        public void Init(BaseContext context)
        {
        }

        public void SavePassport(RoomPassport passport)
        {
        }

        public void DeletePassport(string passportToken)
        {
        }

        public void LoadPassport(string passportToken, Action<RoomPassport?> callback) => Task.Run(() =>
        {
            Interlocked.Increment(ref test._questionsToStorage);
            Eventually(() => !test._isStorageDown);
            callback(test._issued.GetValueOrDefault(passportToken));
            Interlocked.Decrement(ref test._questionsToStorage);
        });

        public void Check(Actor? actor, RoomPassport passport, Action<bool> callback)
        {
            if (actor == null)
                Interlocked.Increment(ref test._strangersChecked);
            else
                Task.Run(() => callback(test._players.Contains((actor.UserId, actor.SessionId))));
        }
    }
}
