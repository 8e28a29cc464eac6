/*
 * Hosts a battle server that moves only when Step is called. Each client gets a Connection made of
 * two simulated links: ToServer hands arrived bytes to the server's peer, ToClient hands the
 * server's output to the client's callback. Step delivers uploads, runs queued work, advances the
 * shared clock, runs the queues again and delivers downloads, always in that order. Clock, context
 * and pool factory are process-wide, so one server must be disposed before the next is made.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Messages;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Network.GameServer;
using Vek.Simulation.Messages;
using Vek.Simulation.Rooms;
using Vek.Simulation.Tests.Skirmish;
using Vek.Testing;

namespace Vek.Simulation.Tests.Client;

/// <summary>
/// A real battle server on a manually stepped clock and a simulated network. Its thread pools run as queues on the test's thread, as on
/// the offline server.
/// </summary>
internal sealed class SkirmishServer : IDisposable
{
    private const int TurnsBetweenQueues = 4; // queue hops from a datagram to the room, or back

    private readonly ClientTicks _ticks = new();
    private readonly FakeTimeProvider _time;
    /// <summary>
    /// All links draw from this one generator. The fixed seed repeats the same losses and delays
    /// only while the draws come in the same order, so one more draw shifts all later ones.
    /// </summary>
    private readonly System.Random _random = new(3);
    private readonly SkirmishInitializer _skirmish = new();
    private readonly ContextStorage _contexts;
    private readonly IThreadPool _operationPool;
    private readonly List<Connection> _connections = [];

    public SkirmishServer(FakeTimeProvider time)
    {
        _time = time;
        Clock.Replace(time);
        ServerConfig.LocalMode.DisableBattleReport = true;
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        NetworkOperationFactory.Init(typeof(GameInfoEvent).Assembly);
        GlobalContext.Instance.Reset();
        TimingManager.RegisterProvider(_ticks);
        GlobalContext.Instance.Add<TimingManager>();
        // Must precede the pool and the contexts made below, so that they get queues driven by the
        // ticks and not real threads.
        ThreadManagement.RegisterCustomThreadPool((name, _, _) => new TimingThreadPool(name));
        _operationPool = ThreadManagement.GetThreadPool("operations", 1, canSubstitute: true);
        _contexts = new ContextStorage(new Initializer(_skirmish, "test", 1));
    }

    /// <summary>
    /// Null until the server has created the room, so read it only after clients have joined and
    /// steps have run.
    /// </summary>
    public RoomContext Room => _skirmish.Room!;

    public Rules Rules => _skirmish.Rules!;

    /// <summary>The most bytes sent to any one client so far.</summary>
    public long BytesToClient => _connections.Max(connection => connection.ToClient.Bytes);

    /// <summary>
    /// Returns the function by which the client sends. Neither direction delivers at once: bytes
    /// wait in their link until a Step finds them due.
    /// </summary>
    public Action<byte[], bool, bool> Connect(Action<byte[]> toClient, WireQuality quality)
    {
        var connection = new Connection(_time, _random, toClient, quality);
        _ = new ClientPeer(_contexts.GetAnyContext<NexusContext>(), connection, _operationPool);
        _connections.Add(connection);
        return connection.ToServer.Send;
    }

    /// <summary>
    /// Clients given the same passport meet in the same room, which has one place per start. It is
    /// text so that it can be passed to another process.
    /// </summary>
    public string CreatePassport(string room)
    {
        var options = new RoomCreationOptions { Config = new RoomConfig { MaxPlayers = Arena.Starts } };
        return new RoomPassport("battle", 0, 1, room, "token", isOfflineMode: false, options).Serialize();
    }

    /// <summary>Delivers pending datagrams and advances time. Clients on good connections receive the results in the same step.</summary>
    public void Step(int milliseconds)
    {
        foreach (var connection in _connections)
            connection.ToServer.Deliver();

        // This run carries the uploads through the pools to the room before the clock moves. The
        // one after the advance does the work that has come due and brings the results to the
        // links; without it they would leave a step later.
        RunQueues();
        _time.Advance(TimeSpan.FromMilliseconds(milliseconds));
        RunQueues();
        foreach (var connection in _connections)
            connection.ToClient.Deliver();
    }

    public void Dispose()
    {
        // The contexts end first, while the pool that serves their peers still runs; only then is
        // the substitute pool factory removed.
        _contexts.Terminate(TimeSpan.Zero);
        _operationPool.Stop();
        ThreadManagement.RegisterCustomThreadPool(null);
        ProcessState.Reset();
    }

    private void RunQueues()
    {
        // Zero milliseconds lets queued work run without time passing; each round picks up what
        // the one before has queued.
        for (var i = 0; i < TurnsBetweenQueues; i++)
            _ticks.Frame(0);
    }

    /// <summary>The server's end of a connection.</summary>
    private sealed class Connection : INetworkPeer
    {
        private bool _isDisconnected;

        public Connection(FakeTimeProvider time, System.Random random, Action<byte[]> toClient, WireQuality quality)
        {
            ToServer = new LossyLink(time, random, OnReceive) { Quality = quality };
            ToClient = new LossyLink(time, random, toClient) { Quality = quality };
        }

        public LossyLink ToServer { get; }

        public LossyLink ToClient { get; }

        public int Id => 1;

        public Action<int>? OnDisconnectHandler { private get; set; }

        public Action? OnConnectHandler { private get; set; }

        public Action<byte[]>? OnReceiveBinaryHandler { private get; set; }

        public void SetReady()
        {
        }

        /// <summary>
        /// The span is valid only during this call, while the link keeps the data until it is due,
        /// hence the copy.
        /// </summary>
        public void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered) => ToClient.Send(data.ToArray(), isReliable, isOrdered);

        public void Disconnect(int code)
        {
            // Once disconnected, further calls do not notify the handler again. The links do not
            // look at the flag and go on carrying data.
            if (!_isDisconnected)
                OnDisconnectHandler?.Invoke(code);

            _isDisconnected = true;
        }

        public void OnConnect() => OnConnectHandler?.Invoke();

        public void OnReceive(byte[] data) => OnReceiveBinaryHandler?.Invoke(data);
    }
}
