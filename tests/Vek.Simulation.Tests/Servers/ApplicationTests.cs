/*
 * Tests starting and stopping whole servers within one process. The offline battle runs without a
 * network and moves on with the client's frames, which ClientLoop supplies through Pass and
 * Complete. The other servers listen on UDP ports and are reached by scripted clients.
 * Applications, pools and settings are static and shared by the process, so Dispose resets them
 * and the tests check that nothing is left running.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Messages;
using Vek.Simulation.Servers;
using Vek.Simulation.Tests.Rooms;
using Vek.Simulation.Unplaced;
using Vek.Testing;
using ThreadPool = Vek.Core.Threading.ThreadPool;

namespace Vek.Simulation.Tests.Servers;

public sealed class ApplicationTests : IDisposable
{
    private readonly ClientLoop _client = new();

    /// <summary>
    /// Runs after a failed test as well, so the offline server is stopped here again even though a
    /// test may have done so. The server goes before the client whose frames drive it.
    /// </summary>
    public void Dispose()
    {
        NetworkPool.IsEnabled = false;
        OfflineBattleServer.Stop();
        _client.Dispose();
        ServerConfig.Reset();
    }

    [Fact]
    public void A_battle_without_a_network_runs_with_the_frames_of_the_client()
    {
        NetworkPool.IsEnabled = true; // as in the game's client
        var threads = ThreadManagement.PoolsCount;
        // The second battle shows that stopping the first leaves nothing behind that would keep a
        // new one from starting.
        for (var battle = 1; battle <= 2; battle++)
        {
            var game = new PlainGame();
            OfflineBattleServer.Start(game);
            // Starting again while the server runs must not add a second application.
            OfflineBattleServer.Start(game);
            Assert.Single(ApplicationWrapper.Applications);

            Assert.True(_client.Engine.Connect(new ConnectionConfig("localhost", 0, ConnectionProtocol.Offline)));
            var events = new List<INetworkOperation>();
            // Subscribed before the first frame is run, so no message of the battle is missed.
            _client.Engine.OnNetworkEventReceived += Keep;
            _client.Engine.Send(new HandShakeOperation());
            _client.Pass(100);
            _client.Complete(new SendRequestTask<AuthResponse>(new AuthRequest
            {
                UserName = { Value = "hero" }, UserId = { Value = 1 }, SessionId = { Value = 1 },
            }));
            _client.Pass(100);
            var passport = new RoomPassport("localhost", 0, 1, "training", "none", isOfflineMode: true, RoomCreationOptions.Default());
            _client.Complete(new SendRequestTask<JoinRoomResponse>(new JoinRoomRequest { Passport = { Value = passport } }));
            _client.Pass(100);
            // This request is launched without waiting for an answer; the stream of GameInfoEvent
            // that follows is the result.
            new SendRequestTask(new NeedSyncRequest()).Launch();
            _client.Pass(330);

            _client.Complete(new SendRequestTask<PlayerInfoResponse>(new PlayerInfoRequest { Ping = { Value = 45 } }));
            var news = Assert.Single(events.OfType<PlayerInfoEvent>()).Player;
            // The name given at login is kept, and the ping of 45 claimed by the client is
            // ignored.
            Assert.Equal(("hero", 0), (news.Name.Value, news.Ping.Value));

            Assert.Single(events.OfType<HeroJoinedRoomEvent>());
            var infos = events.OfType<GameInfoEvent>().ToList();
            // One event for each 33 ms makes about ten in 330 ms; the range allows for one step
            // more or less.
            Assert.InRange(infos.Count, 9, 11);
            // The id is 1 in both battles because a new world numbers its characters afresh.
            Assert.Equal(1, Assert.Single(infos[0].Characters.Params).CharacterId.Value);
            Assert.Single(game.Rooms);

            OfflineBattleServer.Stop();
            // The client learns of the disconnect in its own frames, so some must run after the
            // server has stopped.
            _client.Pass(100);
            Assert.Equal((NetworkStatus.Disconnected, (int)DisconnectCode.ContextTerminate), _client.Statuses[^1]);
            Assert.Equal((0, threads), (ApplicationWrapper.Applications.Count, ThreadManagement.PoolsCount));
            _client.Engine.OnNetworkEventReceived -= Keep;
            events.ForEach(static message => message.Release()); // or they are reported as lost, in the log of a later test

            void Keep(INetworkOperation message)
            {
                // With pooling on, a message could be reused after this handler returns. The list
                // holds its own reference until the release at the end of the battle.
                message.Retain();
                events.Add(message);
            }
        }
    }

    [Fact]
    public void A_battle_that_cannot_start_leaves_the_client_its_threads()
    {
        // The game's exception must come through Start, and the half-started application must be
        // gone afterwards.
        Assert.Throws<NotSupportedException>(() => OfflineBattleServer.Start(new BrokenGame()));
        Assert.Empty(ApplicationWrapper.Applications);
        // After the failed start, a new pool must be the ordinary one with threads of its own, not
        // one that waits for the client's frames.
        var pool = ThreadManagement.GetThreadPool("music", 1, false);
        pool.Stop();
        Assert.IsType<ThreadPool>(pool);
    }

    [Fact]
    public void Servers_of_one_process_end_one_by_one()
    {
        // These settings are static and would outlast the test, so they are saved here and put
        // back at the end.
        var (timestamps, stacktraces) = (Log.PrintTimestamp, Log.UseForceStacktrace);
        ServerConfig.Engine.Battle.UdpPort = FreePort.Udp();
        ServerConfig.Engine.Lobby.UdpPort = FreePort.Udp();
        LocalBattleServer.Start(null, "test");
        LocalLobbyServer.Start(null, "test");
        using var fighter = ScriptedClient.Enter(ServerConfig.Engine.Battle.UdpPort);
        using var talker = ScriptedClient.Enter(ServerConfig.Engine.Lobby.UdpPort);
        Assert.Throws<ArgumentOutOfRangeException>(
            () => ApplicationWrapper.StartApplication(ServerApplicationType.MatchMaking, null, "test", 0));

        ApplicationWrapper.StopApplication(ServerApplicationType.BattleServer);
        fighter.WaitUntil(() => fighter.DisconnectCode == DisconnectCode.ContextTerminate);
        talker.Send(new PingOperation());
        // The answer proves that the lobby still works after the battle server beside it has
        // stopped.
        talker.WaitFor<PingOperation>();
        Assert.Equal([ServerApplicationType.LobbyServer], ApplicationWrapper.Applications.Select(server => server.ServerApplicationType));

        LocalLobbyServer.Stop();
        talker.WaitUntil(() => talker.DisconnectCode == DisconnectCode.ContextTerminate);
        Assert.Empty(ApplicationWrapper.Applications);
        (Log.PrintTimestamp, Log.UseForceStacktrace) = (timestamps, stacktraces);
    }

    /// <summary>
    /// Fails while the storage is set up, which is before any context is initialized.
    /// </summary>
    private sealed class BrokenGame : IContextInitializer
    {
        public void InitializeContextStorage(ContextStorage storage) => throw new NotSupportedException("Nobody can play this.");

        public void InitializeContext(BaseContext context)
        {
        }
    }
}
