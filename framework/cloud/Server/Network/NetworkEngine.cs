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
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Accepts clients over reliable UDP. A single thread receives and sends all datagrams; other threads parse the messages in them.
/// </summary>
public sealed class NetworkEngine : ITransportListener
{
    /// <summary>Milliseconds between two updates of all connections. An idle server updates them less often.</summary>
    public const int UpdateTime = 33;

    /// <summary>Datagrams that a pass receives at most, so that a flood can't hold up what the server sends.</summary>
    private const int MaxReceivedPerPass = 1000;

    /// <summary>Milliseconds to delay closing a connection, because the transport discards unsent messages on close.</summary>
    private const int CloseDelay = 4 * PassPause.Shortest;

    /// <summary>The maximum number of a peer's unacknowledged packets, which is many times the largest message.</summary>
    private const int MaxUnconfirmed = 8192;

    /// <summary>Milliseconds between two looks at who has not entered the game in time.</summary>
    private const int EntryCheckPeriod = 500;

    // The smallest packet payload that the transport uses, in bytes.
    private const int MinFragmentSize = 400;

    /// <summary>Fragmented messages that a client may have under way at once. The ordered ones come one at a time.</summary>
    private const int MaxUnfinishedMessages = 4;

    /// <summary>New connections a minute for each one that an address may hold: reconnecting renews a client's other limits.</summary>
    private const int ConnectsPerSlot = 4;

    private const long ConnectsPeriod = 60_000;

    private readonly INetworkPeerFactory _peerFactory;
    private readonly ConcurrentDictionary<int, ClientPeer> _peers = new(); // kept until fully cleaned up
    private readonly ConcurrentQueue<UdpTransportPeer> _unsent = new(); // the peers with messages for the next pass
    private readonly ConcurrentQueue<(NetPeer Peer, int Code, long Due)> _pendingCloses = new(); // Due is in Environment.TickCount64
    private readonly Dictionary<IPAddress, long> _recentConnects = [];
    private readonly ClientFilter _filter = new();
    private readonly RepeatedWarning _fullWarning = new();
    private readonly RepeatedWarning _addressWarning = new();
    private readonly NetManager _server;
    private readonly BulkSocket? _socket;
    private readonly PassPause _pause;
    private readonly VekThread _thread;
    private volatile bool _isRunning = true;
    private bool _hasUnconfirmed; // whether a message has come or gone that may not be acknowledged yet
    private bool _isBehind; // more datagrams may be waiting than a pass receives
    private long _connectsResetAt;
    private long _nextEntryCheck; // in Environment.TickCount64
    private long _lastUpdate = Stopwatch.GetTimestamp();

    /// <summary>Starts listening. Throws if the port is in use.</summary>
    public NetworkEngine(INetworkPeerFactory peerFactory, Config config)
    {
        _peerFactory = peerFactory;
        EngineConfig = config;
        _server = _filter.Server = ReliableUdp.CreateManager(this, _filter);
        _server.MaxPacketPerManualReceive = MaxReceivedPerPass;
        _server.MaxFragmentsCount = (ushort)(NetworkConfig.MessageMaxSize / MinFragmentSize);
        Bind(config);
        if (BulkSocket.IsSupported && !_server.IPv6Enabled)
            _filter.Socket = _socket = new BulkSocket(_server);

        _pause = new PassPause(_socket == null ? null : new SocketWaiter(_socket.Handle));
        _thread = new VekThread(Run) { Name = "udp engine" };
        _thread.Start();
        Log.Info($"udp engine :: started at port = {config.PortUdp}; max connections = {config.MaxConnections}; "
            + $"bottleneck = {config.BottleneckConnections}; threads = {config.Threads}");
    }

    public Config EngineConfig { get; }

    private bool IsFull => _server.GetPeersCount(ConnectionState.Any) >= EngineConfig.MaxConnections;

    /// <summary>Stops accepting connections, disconnects all peers and waits until their contexts have cleaned them up.</summary>
    public void Stop(TimeSpan timeout)
    {
        _isRunning = false;
        _pause.OnMessage();
        _thread.Join(); // this thread takes over its work, without new connections
        foreach (var peer in _peers.Values)
            peer.Disconnect(DisconnectCode.ContextTerminate);

        for (var start = Stopwatch.GetTimestamp(); !_peers.IsEmpty || !_pendingCloses.IsEmpty; Thread.Sleep(PassPause.Shortest))
        {
            if (Stopwatch.GetElapsedTime(start) > timeout)
            {
                Log.Error($"udp engine :: stopped with {_peers.Count} peers unfinished");
                break;
            }

            Pass();
        }

        CloseDueConnections(long.MaxValue);
        _socket?.Flush();
        _filter.Socket = null;
        _server.Stop();
    }

    // The transport calls these during a pass. If one throws, it drops what it was doing.
    void INetEventListener.OnConnectionRequest(ConnectionRequest request)
    {
        if (!_isRunning)
            return;

        if (CheckFull() || !TryAdmit(request.RemoteEndPoint.Address))
        {
            request.RejectForce([DisconnectCode.ConnectionRejected]); // Reject() would keep a peer and its slot for seconds
            return;
        }

        request.Data.TryGetUShort(out var roundTrip); // written by the filter
        if (request.Accept() is not { Tag: UdpPeer peer } transportPeer) // connected during the call
            return;

        peer.MinPing = Math.Max(roundTrip / 2, 1);
        ReliableUdp.SetResendDelay(transportPeer);
    }

    void INetEventListener.OnPeerConnected(NetPeer peer) => Guard(peer, static (engine, peer) =>
    {
        Log.Info("udp engine :: peer connected, ip = " + peer);
        var (networkPeer, clientPeer) = engine._peerFactory.CreatePeer(ConnectionProtocol.Udp, new UdpTransportPeer(peer, engine));
        engine.Watch((ClientPeer)clientPeer);
        if (networkPeer is UdpPeer udpPeer)
            udpPeer.IsStranger = () => clientPeer.PeerData == null;

        networkPeer.OnConnect();
    });

    void INetEventListener.OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo)
    {
        var code = ReliableUdp.DisconnectCodeOf(disconnectInfo);
        Log.Info("udp engine :: peer disconnected " + code);
        Guard(peer, (_, peer) => (peer.Tag as INetworkPeer)?.Disconnect(code));
    }

    void INetEventListener.OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channelNumber, DeliveryMethod deliveryMethod)
    {
        if (reader.AvailableBytes == 0 || peer.Tag is not INetworkPeer networkPeer)
            return;

        try
        {
            networkPeer.OnReceive(reader.GetRemainingBytes());
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    void INetEventListener.OnNetworkLatencyUpdate(NetPeer peer, int latency) => (peer.Tag as UdpPeer)?.OnPingMeasured();

    /// <summary>Queues a datagram for the next pass. Thread-safe.</summary>
    internal void Send(UdpTransportPeer peer, ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
        ReliableUdp.Send(peer.Peer, data, isReliable, isOrdered);
        if (!peer.TryMarkUnsent())
            return;

        _unsent.Enqueue(peer);
        _pause.OnMessage();
    }

    /// <summary>Closes a connection after sending what is queued. Thread-safe.</summary>
    internal void EndLater(NetPeer peer, int code)
    {
        _pendingCloses.Enqueue((peer, code, Environment.TickCount64 + CloseDelay));
        _pause.OnMessage();
    }

    /// <summary>Returns the address, or the network of 64 bits in which an IPv6 client can choose its address.</summary>
    private static IPAddress HouseholdOf(IPAddress address)
    {
        if (address.AddressFamily != AddressFamily.InterNetworkV6 || address.IsIPv4MappedToIPv6)
            return address;

        var bytes = address.GetAddressBytes();
        bytes.AsSpan(8).Clear();
        return new IPAddress(bytes);
    }

    private bool CheckFull()
    {
        if (!IsFull && !_filter.IsFull) // or a request without a cookie would take the slot that has just become free
            return false;

        _fullWarning.Report($"udp engine :: clients are rejected: the limit of {EngineConfig.MaxConnections} connections is reached");
        return true;
    }

    private bool TryAdmit(IPAddress address)
    {
        if (EngineConfig.IsExempt(address) || IsBelowLimits(address))
            return true;

        var limit = EngineConfig.MaxConnectionsPerAddress;
        _addressWarning.Report($"udp engine :: clients of {address} are rejected: the limit for an address is {limit} connections, "
            + $"and {ConnectsPerSlot * (long)limit} new ones a minute");
        return false;
    }

    private bool IsBelowLimits(IPAddress address)
    {
        address = HouseholdOf(address);

        // A connection that is closing holds its slot until the client confirms, which a hostile one never does.
        var connections = 0;
        foreach (var peer in _server)
            connections += (peer.ConnectionState & ConnectionState.Any) != 0 && HouseholdOf(peer.Address).Equals(address) ? 1 : 0;

        return connections < EngineConfig.MaxConnectionsPerAddress && TryCountConnect(address);
    }

    private bool TryCountConnect(IPAddress address)
    {
        if (TimeInfo.LocalTimestamp >= _connectsResetAt)
        {
            _recentConnects.Clear();
            _connectsResetAt = TimeInfo.LocalTimestamp + ConnectsPeriod;
        }

        var connects = _recentConnects[address] = _recentConnects.GetValueOrDefault(address) + 1;
        return connects <= (long)ConnectsPerSlot * EngineConfig.MaxConnectionsPerAddress;
    }

    private void Bind(Config config)
    {
        var isIPv6 = config.Address.AddressFamily == AddressFamily.InterNetworkV6;
        _server.IPv6Enabled = isIPv6;
        var ipv4 = !isIPv6 ? config.Address : config.Address.Equals(IPAddress.IPv6Any) ? IPAddress.Any : IPAddress.Loopback;
        if (!_server.StartInManualMode(ipv4, isIPv6 ? config.Address : IPAddress.IPv6Any, config.PortUdp))
        {
            throw new IOException(
                $"udp engine :: can not listen at port = {config.PortUdp} of {config.Address}: is another program using it?");
        }
    }

    private void Guard(NetPeer peer, Action<NetworkEngine, NetPeer> step)
    {
        try
        {
            step(this, peer);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    private void Watch(ClientPeer peer)
    {
        _peers[peer.PeerId] = peer;
        peer.OnEnded = ended => _peers.TryRemove(ended.PeerId, out _);
    }

    private void Run()
    {
        while (_isRunning && !VekThread.IsAborting)
        {
            try
            {
                Pass();
            }
            catch (Exception exception) when (!VekThread.IsAborting)
            {
                Log.Error(exception); // keep serving the other peers
            }

            Wait();
        }
    }

    private void Pass()
    {
        var point = PerformanceMeter.Register(PerformancePointType.UdpEngineEvents);
        using (SharedThreads.DeferWakeUp()) // once for all received messages
            Receive();

        point?.Done();
        SendWaiting();
        CloseDueConnections(Environment.TickCount64);
        if (Stopwatch.GetElapsedTime(_lastUpdate).TotalMilliseconds >= UpdateTime)
            Update();

        _socket?.Flush();
    }

    private void Receive()
    {
        if (_socket != null)
            _isBehind = _socket.Receive(MaxReceivedPerPass);
        else
            _server.PollEvents();
    }

    private void SendWaiting()
    {
        _hasUnconfirmed |= !_unsent.IsEmpty;
        for (var count = _unsent.Count; count > 0 && _unsent.TryDequeue(out var peer); count--)
        {
            peer.Flush();
            if (peer.HasUnsent && peer.TryMarkUnsent())
                _unsent.Enqueue(peer); // the rest follows when the client has acknowledged the first packets
        }
    }

    /// <summary>Does for every peer what can wait: acknowledges, repeats what was lost, pings, and disconnects for good reasons.</summary>
    private void Update()
    {
        var now = Stopwatch.GetTimestamp();
        _server.ManualUpdate((float)Stopwatch.GetElapsedTime(_lastUpdate, now).TotalMilliseconds);
        _lastUpdate = now;
        _hasUnconfirmed = _server.Any<NetPeer>(TransportInternals.HasUnconfirmed);
        _filter.IsFull = IsFull;
        DisconnectOverdue();
        CheckPeers();
    }

    private void Wait()
    {
        var packets = _filter.TakePacketCount();
        _hasUnconfirmed |= packets.HasMessages;
        if (!_isBehind && packets.Received < MaxReceivedPerPass)
            _pause.Wait(packets != default, _hasUnconfirmed || !_pendingCloses.IsEmpty);
    }

    /// <summary>Disconnects the peers that have not entered the game in time, even if they keep pinging.</summary>
    private void DisconnectOverdue()
    {
        if (Environment.TickCount64 < _nextEntryCheck)
            return;

        _nextEntryCheck = Environment.TickCount64 + EntryCheckPeriod;
        var now = TimeInfo.LocalTimestamp;
        foreach (var (_, peer) in _peers)
        {
            if (peer.EntryDeadline.HasPassed(now) && !peer.Destroying)
                peer.Disconnect(DisconnectCode.SystemTimeout);
        }
    }

    /// <summary>Disconnects the peers for which the transport has to store too much.</summary>
    private void CheckPeers()
    {
        foreach (var peer in _server)
        {
            if (peer.Tag is not INetworkPeer networkPeer)
                continue;

            if (ReliableUdp.CountUnfinishedMessages(peer) > MaxUnfinishedMessages)
            {
                Log.PeerError($"udp engine :: {peer} is disconnected: it leaves too many messages unfinished");
                networkPeer.Disconnect(DisconnectCode.System);
            }
            else if (ReliableUdp.CountUnconfirmed(peer) > MaxUnconfirmed)
            {
                networkPeer.Disconnect(DisconnectCode.Timeout); // it keeps sending requests, but never acknowledges the responses
            }
        }
    }

    private void CloseDueConnections(long now)
    {
        while (_pendingCloses.TryPeek(out var pending) && pending.Due <= now && _pendingCloses.TryDequeue(out pending))
            ReliableUdp.Disconnect(pending.Peer, pending.Code);
    }

    /// <summary>A server's network settings.</summary>
    public sealed class Config(int portUdp, int portTcp, int maxConnections, int bottleneckConnections, int threads)
    {
        public int PortUdp => portUdp;

        /// <summary>The advertised TCP port. The server doesn't listen on it.</summary>
        public int PortTcp => portTcp;

        /// <summary>The connection limit. Further connections are rejected.</summary>
        public int MaxConnections => maxConnections;

        public int BottleneckConnections => bottleneckConnections;

        public int Threads => threads;

        /// <summary>The connection limit per IP address. Further connections are rejected.</summary>
        public int MaxConnectionsPerAddress { get; init; } = int.MaxValue;

        /// <summary>Selects the addresses that are exempt from <see cref="MaxConnectionsPerAddress"/>. Defaults to loopback.</summary>
        public Predicate<IPAddress> IsExempt { get; init; } = IPAddress.IsLoopback;

        /// <summary>The address to listen on. "::" accepts both IPv4 and IPv6 clients.</summary>
        public IPAddress Address { get; init; } = IPAddress.Loopback;

        /// <summary>The number of clients whose datagrams are decrypted and parsed at the same time.</summary>
        public int OperationThreads { get; init; } = 1;
    }
}
