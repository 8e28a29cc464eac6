/*
 * Connects the client engine to a server peer in the same process and checks how messages and
 * closings cross OfflineBridge. LocalServer subscribes to the bridge's static CreateServerPeer
 * event, so it must exist before Connect is called, and it unsubscribes in Dispose so that later
 * tests do not get its peer. Requests reach its Receive method, which answers through the bridge
 * before it returns.
 */
using Vek.Core.Settings;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Testing;
using static Vek.Network.Client.NetworkStatus;

namespace Vek.Network.Tests.Client;

public sealed class OfflineLinkTests : IDisposable
{
    private static readonly ConnectionConfig Here = new("localhost", 0, ConnectionProtocol.Offline);

    private readonly ClientLoop _client = new();
    private readonly LocalServer _server = new();

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void An_in_process_server_responds_synchronously()
    {
        Assert.True(_client.Engine.Connect(Here));
        var request = new EchoRequest();
        request.Text.Value = "hello";
        var task = new SendRequestTask<EchoResponse>(request);
        task.Launch();

        // No frame runs between Launch and this line, so the response must have arrived inside
        // Launch. The server also holds the very same request object, which shows that it was
        // handed over without being serialized.
        Assert.Equal("hello", task.Response!.Text.Value);
        Assert.Same(request, _server.Received);
    }

    [Fact]
    public void The_link_closes_once_from_either_side()
    {
        _client.Engine.Connect(Here);
        OfflineBridge.ServerDisconnectClient(DisconnectCode.InactiveTimeout);
        // The link is already closed here, so this send must neither throw nor add a status.
        OfflineBridge.ServerSendOperation(new PingOperation());
        _client.Engine.Connect(Here);
        _client.Engine.Disconnect(DisconnectCode.ClientLeaveServer);

        (NetworkStatus, int) connected = (Connected, 0);
        Assert.Equal(
            [connected, (Disconnected, DisconnectCode.InactiveTimeout), connected, (Disconnected, DisconnectCode.ClientLeaveServer)],
            _client.Statuses);
        // Two closings give the peer one Disconnect call, and its code is Undefined, not the
        // ClientLeaveServer that the client passed.
        Assert.Equal([DisconnectCode.Undefined], _server.DisconnectCodes);
    }

    [Fact]
    public void Reconnecting_when_the_server_closes_the_link_keeps_the_new_link()
    {
        _client.Engine.Connect(Here);
        // The handler connects again while the bridge is still closing the old link; whatever the
        // closing does afterwards must leave the new link alone.
        _client.Engine.OnSetStatus += (status, code) =>
        {
            if (code == DisconnectCode.BattleFinished)
                _client.Engine.Connect(Here);
        };
        OfflineBridge.ServerDisconnectClient(DisconnectCode.BattleFinished);

        Assert.True(_client.Engine.IsConnected());
        Assert.Equal("next battle", _client.Echo("next battle"));
    }

    private sealed class LocalServer : IOfflineServerPeer, IDisposable
    {
        public LocalServer() => OfflineBridge.CreateServerPeer += CreatePeer;

        public INetworkOperation? Received { get; private set; }

        public List<byte> DisconnectCodes { get; } = [];

        public void Receive(INetworkOperation operation)
        {
            Received = operation;
            // CreateResponse carries over the request's temporary identifier. An operation other
            // than EchoRequest fails at the cast.
            var response = (EchoResponse)NetworkOperationFactory.CreateResponse((EchoRequest)operation)!;
            response.Text.Value = ((EchoRequest)operation).Text.Value;
            OfflineBridge.ServerSendOperation(response);
        }

        public void Disconnect(byte code) => DisconnectCodes.Add(code);

        public void Dispose() => OfflineBridge.CreateServerPeer -= CreatePeer;

        /// <summary>
        /// One object serves as the peer of each link, so its records run on across reconnects.
        /// </summary>
        private LocalServer CreatePeer(OfflineTransportPeer transportPeer) => this;
    }
}
