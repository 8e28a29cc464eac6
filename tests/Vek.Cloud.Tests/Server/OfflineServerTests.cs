/*
 * Runs two in-process servers and checks that an offline client is served by the newer one, and by
 * the older one once the newer has stopped. The field initializers start both servers before the
 * test, and the nested Client connects, logs in and queues what it receives until WaitFor finds
 * it. The steps of the test depend on their order, since each stop changes which server the next
 * client reaches.
 */
using System.Collections.Concurrent;
using Vek.Cloud.Lobby;
using Vek.Cloud.Messages;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Cloud.Tests.Lobby;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Testing;

namespace Vek.Cloud.Tests.Server;

public sealed class OfflineServerTests : IDisposable
{
    /// <summary>
    /// Field initializers run in textual order, which makes the second server the newest.
    /// </summary>
    private readonly OfflineInstance _first = Start("first");
    private readonly OfflineInstance _second = Start("second");

    public void Dispose()
    {
        _first.Stop();
        _second.Stop();
        ServerConfig.Reset();
    }

    [Fact]
    public void The_newest_in_process_server_serves_the_offline_client()
    {
        var client = new Client();
        client.Peer.Send(new TimeSyncRequest()); // there is no server peer before the handshake
        client.LogIn();
        Assert.Equal((0, 1), (Players(_first), Players(_second)));

        var before = TimeInfo.LocalTimestamp;
        client.Peer.Send(new TimeSyncRequest { TemporaryIdentifier = 3 });
        var response = client.WaitFor<TimeSyncResponse>();
        Assert.Equal(3, response.TemporaryIdentifier);
        Assert.InRange(response.ServerTimestamp.Value, before, TimeInfo.LocalTimestamp);

        // A disconnected client must not affect the next one.
        var actor = _second.ContextStorage.GetContextList<INexusContext>().Cast<BaseContext>().Single().GetPeers().Single().GetActor()!;
        // The server's own peer for this client was fetched above and is used only after the next
        // client has connected. A late disconnect or event that leaked across would therefore show
        // up at the next client.
        client.Peer.Disconnect(0);
        var next = new Client();
        actor.Peer!.Disconnect(DisconnectCode.SystemTimeout);
        actor.Peer.Send(new TimeSyncEvent());
        next.LogIn();
        Assert.DoesNotContain(next.Received, operation => operation is TimeSyncEvent);
        Assert.Equal(NetworkStatus.Connected, next.Status);

        _second.Stop();
        Assert.Equal(NetworkStatus.Disconnected, next.Status);
        // With the newest server gone, a new client reaches the first one, whose count rises from
        // 0 to 1.
        new Client().LogIn();
        Assert.Equal(1, Players(_first));

        _first.Stop();
        Assert.False(new OfflineClientPeer().Connect());
    }

    private static int Players(OfflineInstance server) => server.ContextStorage.GetOnlineModel().Context[nameof(NexusContext)];

    private static OfflineInstance Start(string name)
    {
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        ServerConfig.LocalMode.DisableLobbyReport = true;
        ServerConfig.LocalMode.DisableBattleReport = true;
        return new OfflineInstance(new Initializer(null, name, 1));
    }

    private sealed class Client
    {
        public Client()
        {
            // The callbacks are set before connecting, so nothing that Connect triggers is missed.
            Peer.OnReceiveNetworkStatusCode = (status, _) => Status = status;
            Peer.OnReceiveHandShakeOperation = Received.Enqueue;
            Peer.OnReceiveNetworkResponse = Received.Enqueue;
            Peer.OnReceiveNetworkEvent = Received.Enqueue;
            Assert.True(Peer.Connect());
        }

        public OfflineClientPeer Peer { get; } = new();

        public NetworkStatus Status { get; private set; }

        public ConcurrentQueue<INetworkOperation> Received { get; } = new();

        public void LogIn()
        {
            Peer.Send(new HandShakeOperation());
            WaitFor<HandShakeOperation>();
            Peer.Send(LobbyServer.Login("ann", 1));
            WaitFor<AuthEvent>();
        }

        public T WaitFor<T>()
        {
            T? found = default;
            // The match stays in the queue, so a second wait for the same type returns the
            // earliest one again at once.
            Assert.True(SpinWait.SpinUntil(() => (found = Received.OfType<T>().FirstOrDefault()) != null, SlowMachine.Timeout));
            return found!;
        }
    }
}
