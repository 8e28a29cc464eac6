/*
 * Hosts a real server on a free UDP port, by default on loopback, with contexts whose handlers
 * give network tests something to observe. The constructor passes the TestServer itself as the
 * initializer, and InitializeContextStorage creates and launches the two contexts. A peer in
 * Entrance can echo, log in or move to Room, which answers the same echo code differently. Tests
 * may read the counters while handlers change them, hence the interlocked and volatile access.
 */
using System.Collections.Concurrent;
using System.Net;
using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Testing;

namespace Vek.Cloud.Tests.Server;

/// <summary>A loopback server with an entry context and one room context.</summary>
internal sealed class TestServer : IContextInitializer, IDisposable
{
    private readonly Instance _instance;
    private bool _isStopped;

    /// <summary>
    /// IsExempt returns true for all addresses when maxPerAddress is null and false for all when it
    /// is set, so a limit given here applies to loopback clients too.
    /// </summary>
    public TestServer(int maxConnections = 2000, int? maxPerAddress = null, IPAddress? address = null)
    {
        NetworkOperationFactory.Init(typeof(TestServer).Assembly);
        Port = FreePort.Udp();
        var config = new NetworkEngine.Config(Port, 0, maxConnections, 0, 1)
        {
            MaxConnectionsPerAddress = maxPerAddress ?? 0, IsExempt = _ => maxPerAddress == null,
            Address = address ?? IPAddress.Loopback,
        };
        _instance = new Instance(config, this);
    }

    public int Port { get; }

    public Entrance Entrance { get; private set; } = null!;

    public Room Room { get; private set; } = null!;

    /// <summary>The peer data of every login so far.</summary>
    public ConcurrentBag<Visitor> Visitors { get; } = [];

    public void InitializeContextStorage(ContextStorage storage)
    {
        Room = new Room(storage);
        Room.Launch();
        Entrance = new Entrance(this, storage);
        Entrance.Launch();
    }

    public void InitializeContext(BaseContext context)
    {
    }

    /// <summary>
    /// Only the first call stops the instance, so a test can dispose the server early and again at
    /// its end.
    /// </summary>
    public void Dispose()
    {
        if (!_isStopped)
            _instance.Stop();

        _isStopped = true;
    }
}

/// <summary>Peer data of a logged-in client that counts how often it is saved.</summary>
internal sealed class Visitor : IPeerData
{
    private int _saves;

    public int Saves => Volatile.Read(ref _saves);

    public void Dispose() => Interlocked.Increment(ref _saves);
}

internal sealed class Entrance(TestServer server, ContextStorage storage) : BaseContext(storage), INexusContext
{
    [RequestHandler(221)]
    internal INetworkResponse? Echo(INetworkRequest request, IClientPeer peer)
    {
        var echo = (EchoRequest)request;
        var response = (EchoResponse)NetworkOperationFactory.CreateResponse(request)!;
        // The text is repeated Times times: "ab" with 3 gives "ababab", and 0 gives an empty text.
        response.Text.Value = string.Concat(Enumerable.Repeat(echo.Text.Value, echo.Times.Value));
        return response;
    }

    [RequestHandler(RequestCode.TimeSync, IsRateLimited = true)]
    internal INetworkResponse? Limited(INetworkRequest request, IClientPeer peer) => NetworkOperationFactory.CreateResponse(request);

    [RequestHandler(222)]
    internal INetworkResponse? Move(INetworkRequest request, IClientPeer peer)
    {
        // The move itself gets no response; an echo sent afterwards shows it, because Room answers
        // with "room".
        server.Room.Join(peer, null, null);
        return null;
    }

    [RequestHandler(223)]
    internal INetworkResponse? Login(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("test :: login");
        var visitor = new Visitor();
        server.Visitors.Add(visitor);
        // The peer data is attached before the peer is marked ready, and the same object is in
        // Visitors, where a test can read its saves.
        peer.PeerData = visitor;
        peer.SetReady();
        return NetworkOperationFactory.CreateResponse(request);
    }
}

internal sealed class Room(ContextStorage storage) : BaseContext(storage)
{
    private int _visits;

    /// <summary>Joins minus leaves, as counted by the context's handlers.</summary>
    public int Visits => Volatile.Read(ref _visits);

    [RequestHandler(221)]
    internal INetworkResponse? Echo(INetworkRequest request, IClientPeer peer)
    {
        var response = (EchoResponse)NetworkOperationFactory.CreateResponse(request)!;
        response.Text.Value = "room";
        return response;
    }

    [OnPeerJoinedHandler]
    internal void OnJoined(IClientPeer peer, object[]? data) => Interlocked.Increment(ref _visits);

    [OnPeerLeftHandler]
    internal void OnLeft(IClientPeer peer)
    {
        // The count drops before the throw, so Visits stays right although this handler fails each
        // time.
        Interlocked.Decrement(ref _visits);
        throw new InvalidOperationException("A handler that fails must cost nobody anything.");
    }
}
