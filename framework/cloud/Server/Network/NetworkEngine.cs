using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Transport;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Listens for clients over reliable UDP. Everything that the transport reports is taken up on one thread, which polls and hands on: it
/// never parses or waits.
/// </summary>
public sealed class NetworkEngine : ILiteNetEventListener
{
    /// <summary>Milliseconds between two polls.</summary>
    public const int UpdateTime = 33;

    /// <summary>Milliseconds that a connection has for its handshake and authentication.</summary>
    public const long HandShakeTimeout = 10_000;

    /// <summary>
    /// Milliseconds between two rounds in which the transport sends what is queued: half of them are added to every answer.
    /// </summary>
    private const int SendTime = 5;

    /// <summary>Milliseconds for the last messages: the transport drops what it has not sent when a connection ends.</summary>
    private const int GoodbyeDelay = 4 * SendTime;

    // The smallest payload of one packet that the transport ever uses.
    private const int SmallestFragment = 400;

    private readonly INetworkPeerFactory _peerFactory;
    private readonly ConcurrentDictionary<int, ClientPeer> _peers = new(); // until nothing is left to do for them
    private readonly Queue<(ClientPeer Peer, long Deadline)> _greetings = new(); // the oldest first
    private readonly ConcurrentQueue<(LiteNetPeer Peer, int Code, long Due)> _goodbyes = new(); // due by the transport's own clock
    private readonly ConnectionGate _gate = new();
    private readonly LiteNetManager _server;
    private readonly VekThread _thread;
    private volatile bool _isRunning = true;

    /// <summary>Listens from now on. Fails when the port is taken.</summary>
    public NetworkEngine(INetworkPeerFactory peerFactory, Config config)
    {
        _peerFactory = peerFactory;
        EngineConfig = config;
        _server = ReliableUdp.CreateManager(this, _gate);
        _server.UpdateTime = SendTime;
        _server.MaxFragmentsCount = (ushort)(NetworkConfig.MessageMaxSize / SmallestFragment);
        Bind(config);

        _thread = new VekThread(Listen) { Name = "udp engine" };
        _thread.Start();
        Log.Info($"udp engine :: started at port = {config.PortUdp}; max connections = {config.MaxConnections}; "
            + $"bottleneck = {config.BottleneckConnections}; threads = {config.Threads}");
    }

    public Config EngineConfig { get; }

    /// <summary>
    /// Lets nobody in any more, disconnects everybody and waits until their contexts have done what is left to do for them.
    /// </summary>
    public void Stop(TimeSpan timeout)
    {
        _isRunning = false;
        _thread.Join(); // from here on nobody comes
        foreach (var peer in _peers.Values)
            peer.Disconnect(DisconnectCode.ContextTerminate);

        if (!SpinWait.SpinUntil(() => _peers.IsEmpty, timeout))
            Log.Error($"udp engine :: stopped with {_peers.Count} peers unfinished");

        Thread.Sleep(GoodbyeDelay);
        SayGoodbye(long.MaxValue);
        _server.Stop();
    }

    // The transport drops the other events of a poll when one of these fails.
    void ILiteNetEventListener.OnConnectionRequest(LiteConnectionRequest request)
    {
        if (_server.GetPeersCount(ConnectionState.Any) >= EngineConfig.MaxConnections || IsAtLimit(request.RemoteEndPoint.Address))
        {
            request.Reject();
            return;
        }

        using (_gate.Close())
            request.Accept();
    }

    void ILiteNetEventListener.OnPeerConnected(LiteNetPeer peer) => Guard(peer, static (engine, peer) =>
    {
        Log.Info("udp engine :: peer connected, ip = " + peer);
        var (networkPeer, clientPeer) = engine._peerFactory.CreatePeer(ConnectionProtocol.Udp, new UdpTransportPeer(peer, engine.EndLater));
        engine.Watch((ClientPeer)clientPeer);
        networkPeer.OnConnect();
    });

    void ILiteNetEventListener.OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo)
    {
        var code = ReliableUdp.DisconnectCodeOf(disconnectInfo);
        Log.Info("udp engine :: peer disconnected " + code);
        Guard(peer, (_, peer) => (peer.Tag as INetworkPeer)?.Disconnect(code));
    }

    void ILiteNetEventListener.OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
    {
        if (reader.AvailableBytes > 0 && peer.Tag is INetworkPeer networkPeer)
            networkPeer.OnReceive(reader.GetRemainingBytes());
    }

    private bool IsAtLimit(IPAddress address)
    {
        if (EngineConfig.IsExempt(address))
            return false;

        // A connection that is closing holds its slot until the client confirms, which a hostile one never does.
        var connections = 0;
        foreach (var peer in _server)
            connections += (peer.ConnectionState & ConnectionState.Any) != 0 && peer.Address.Equals(address) ? 1 : 0;

        return connections >= EngineConfig.MaxConnectionsPerAddress;
    }

    private void Bind(Config config)
    {
        var isIPv6 = config.Address.AddressFamily == AddressFamily.InterNetworkV6;
        _server.IPv6Enabled = isIPv6;
        var ipv4 = !isIPv6 ? config.Address : config.Address.Equals(IPAddress.IPv6Any) ? IPAddress.Any : IPAddress.Loopback;
        if (!_server.Start(ipv4, isIPv6 ? config.Address : IPAddress.IPv6Any, config.PortUdp))
        {
            throw new IOException(
                $"udp engine :: can not listen at port = {config.PortUdp} of {config.Address}: is another program using it?");
        }
    }

    private void Guard(LiteNetPeer peer, Action<NetworkEngine, LiteNetPeer> step)
    {
        try
        {
            step(this, peer);
        }
        catch (Exception failure)
        {
            Log.Error(failure);
        }
    }

    private void Watch(ClientPeer peer)
    {
        _peers[peer.PeerId] = peer;
        peer.OnEnded = ended => _peers.TryRemove(ended.PeerId, out _);
        _greetings.Enqueue((peer, TimeInfo.LocalTimestamp + HandShakeTimeout));
    }

    private void Listen()
    {
        while (_isRunning && !VekThread.IsAborting)
        {
            try
            {
                Poll();
            }
            catch (Exception failure) when (!VekThread.IsAborting)
            {
                Log.Error(failure); // whatever it was, everybody else plays on
            }

            Thread.Sleep(UpdateTime);
        }
    }

    private void Poll()
    {
        var point = PerformanceMeter.Register(PerformancePointType.UdpEngineEvents);
        _server.PollEvents();
        point?.Done();
        DisconnectUnauthenticated();
        SayGoodbye(Environment.TickCount64);
    }

    /// <summary>Disconnects the peers that have not authenticated in time, even if they keep pinging.</summary>
    private void DisconnectUnauthenticated()
    {
        while (_greetings.TryPeek(out var greeting) && greeting.Deadline <= TimeInfo.LocalTimestamp)
        {
            _greetings.Dequeue();
            if (greeting.Peer is { PeerData: null, Destroying: false })
                greeting.Peer.Disconnect(DisconnectCode.SystemTimeout);
        }
    }

    private void EndLater(LiteNetPeer peer, int code) => _goodbyes.Enqueue((peer, code, Environment.TickCount64 + GoodbyeDelay));

    private void SayGoodbye(long now)
    {
        while (_goodbyes.TryPeek(out var goodbye) && goodbye.Due <= now && _goodbyes.TryDequeue(out goodbye))
            ReliableUdp.Disconnect(goodbye.Peer, goodbye.Code);
    }

    /// <summary>What a server's network is like.</summary>
    public sealed class Config(int portUdp, int portTcp, int maxConnections, int bottleneckConnections, int threads)
    {
        public int PortUdp => portUdp;

        /// <summary>Reported to others; nothing listens there.</summary>
        public int PortTcp => portTcp;

        /// <summary>Further connections are rejected.</summary>
        public int MaxConnections => maxConnections;

        public int BottleneckConnections => bottleneckConnections;

        public int Threads => threads;

        /// <summary>Further connections from one address are rejected.</summary>
        public int MaxConnectionsPerAddress { get; init; } = int.MaxValue;

        /// <summary>Says which addresses that limit doesn't apply to: by default, the server's own machine.</summary>
        public Predicate<IPAddress> IsExempt { get; init; } = IPAddress.IsLoopback;

        /// <summary>The address to listen on. "::" takes both IPv4 and IPv6 clients.</summary>
        public IPAddress Address { get; init; } = IPAddress.Loopback;

        /// <summary>The threads that decrypt, parse, frame and encrypt.</summary>
        public int OperationThreads { get; init; } = 1;
    }
}
