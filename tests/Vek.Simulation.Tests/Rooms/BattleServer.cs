using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Network.GameServer;
using Vek.Simulation.Messages;
using Vek.Simulation.Rooms;
using Vek.Testing;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>A battle server on loopback.</summary>
internal sealed class BattleServer : IDisposable
{
    private readonly Instance _instance;
    private readonly int _port = FreePort.Udp();
    private readonly PlainGame _game = new();

    public BattleServer()
    {
        ServerConfig.LocalMode.DisableBattleReport = true;
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        NetworkOperationFactory.Init(typeof(GameInfoEvent).Assembly);
        _instance = new Instance(new NetworkEngine.Config(_port, 0, 100, 0, 1), new Initializer(_game, "test", 1));
    }

    public IEnumerable<RoomContext> Rooms => _game.Rooms;

    public RoomPassport CreatePassport(string room, int maxPlayers = 8) =>
        new(
            "127.0.0.1", 0, _port, room, "token", isOfflineMode: false,
            new RoomCreationOptions { Config = new RoomConfig { MaxPlayers = maxPlayers } });

    /// <summary>Returns a client that has logged in.</summary>
    public ScriptedClient Login(int userId)
    {
        var client = ScriptedClient.Enter(_port);
        client.Ask<AuthResponse>(
            new AuthRequest { UserName = { Value = "player " + userId }, UserId = { Value = userId }, SessionId = { Value = 1 } });
        return client;
    }

    /// <summary>Logs a player in and joins the battle, ready to receive its events.</summary>
    public ScriptedClient Join(int userId, RoomPassport passport)
    {
        var client = Login(userId);
        Assert.False(client.Ask<JoinRoomResponse>(new JoinRoomRequest { Passport = { Value = passport } }).Error.IsInitialized);
        client.WaitFor<HeroJoinedRoomEvent>();
        client.Send(new NeedSyncRequest { TemporaryIdentifier = 0 });
        return client;
    }

    public void Dispose()
    {
        _instance.Stop();
        ServerConfig.Reset();
    }
}
