using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Vek.Cloud.Game;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Cloud.Tests.Server;
using Vek.Core.Geometry;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Simulation.Rooms;
using Vek.Simulation.Tests.World;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>A battle server on loopback with the plainest of games: whoever joins a battle gets a vehicle.</summary>
internal sealed class BattleServer : IContextInitializer, IDisposable
{
    private readonly Instance _instance;
    private readonly int _port = FreePort();

    public BattleServer()
    {
        ServerConfig.LocalMode.DisableBattleReport = true;
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        NetworkOperationFactory.Init(typeof(GameInfoEvent).Assembly);
        _instance = new Instance(new NetworkEngine.Config(_port, 0, 100, 0, 1), new Initializer(this, "test", 1));
    }

    /// <summary>In the order in which they were opened.</summary>
    public ConcurrentQueue<RoomContext> Rooms { get; } = [];

    public RoomPassport CreatePassport(string room, int maxPlayers = 8) =>
        new("127.0.0.1", 0, _port, room, "token", isOfflineMode: false, new RoomCreationOptions { Config = new RoomConfig { MaxPlayers = maxPlayers } });

    /// <summary>A player who has logged in.</summary>
    public ScriptedClient Login(int userId)
    {
        var client = ScriptedClient.Enter(_port);
        client.Ask<AuthResponse>(new AuthRequest { UserName = { Value = "player " + userId }, UserId = { Value = userId }, SessionId = { Value = 1 } });
        return client;
    }

    /// <summary>A player in the battle who hears what happens there.</summary>
    public ScriptedClient Join(int userId, RoomPassport passport)
    {
        var client = Login(userId);
        Assert.False(client.Ask<JoinRoomResponse>(new JoinRoomRequest { Passport = { Value = passport } }).Error.IsInitialized);
        client.WaitFor<HeroJoinedRoomEvent>();
        client.Send(new NeedSyncRequest { TemporaryIdentifier = 0 });
        return client;
    }

    public void InitializeContextStorage(ContextStorage storage)
    {
    }

    public void InitializeContext(BaseContext context)
    {
        if (context is NexusContext)
            context.AddCustomComponent(new OpenDoor());

        if (context is not RoomContext room)
            return;

        room.GameWorldComponent.GameWorld.CharacterSystem.CharacterFactory = new Battlefield.FactoryOf(CharacterType.Vehicle);
        room.AddCustomComponent(new Rules());
        Rooms.Enqueue(room);
    }

    public void Dispose()
    {
        _instance.Stop();
        ServerConfig.Reset();
    }

    private static int FreePort()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        probe.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)probe.LocalEndPoint!).Port;
    }

    private sealed class OpenDoor : IPlayerAdmission
    {
        public void Init(BaseContext context)
        {
        }

        public void Check(Actor actor, RoomPassport passport, Action<bool> callback) => callback(true);
    }

    private sealed class Rules : IContextComponent
    {
        private RoomContext _room = null!;

        public void Init(BaseContext context)
        {
            _room = (RoomContext)context;
            _room.ConfigComponent.AmmoConfigStorage.AddConfig(300, new BulletConfig { ConfigId = 300, Range = 20, Speed = 10 });
        }

        [OnPeerJoinedHandler]
        public void OnJoined(IClientPeer peer, object[]? data)
        {
            var world = _room.GameWorldComponent.GameWorld;
            var owner = world.OwnerSystem.CreateOwner();
            owner.TeamIndex = owner.OwnerId;
            _room.OwnerComponent.Bind(peer, owner);
            var config = new CharacterConfig { ConfigId = 1, Speed = 10, Size = new Vector2(2, 3), MaxHealth = 100, ShootOffset = 2 };
            world.CharacterSystem.CreateCharacter(Battlefield.Describe(config, new Vector2(10 * owner.OwnerId, 0), owner.OwnerId));
        }

        [OnPeerLeftHandler]
        public void OnLeft(IClientPeer peer)
        {
            var owner = _room.OwnerComponent.GetOwner(peer)!;
            _room.OwnerComponent.Unbind(peer);
            _room.BotComponent.CreateBot(owner);
        }
    }
}
