/*
 * Runs a data server and two broker engines in this process and times messages from one engine to
 * the other. The sender first sends one message at a time, which gives latency, and then a burst,
 * which gives throughput. Reader counts arrivals for the whole run and is never reset, so each
 * wait names a cumulative total.
 */
using System.Diagnostics;
using Vek.Cloud.Service;
using Vek.Core.Logging;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Grimtread.Bench;

/// <summary>Measures latency and throughput of the service bus over the backend's embedded data server.</summary>
public sealed class ServiceBusBench : Bench
{
    private const int Messages = 5000;
    private const int Flood = 100_000;

    private static readonly IServiceChannel Box = new BaseServiceChannel("bench", ServiceChannelType.Queue);

    public override string Name => "service-bus";

    public override string Summary => "milliseconds from one server to another over the embedded data server, median";

    public override void Run()
    {
        Log.Settings.IsFileWriterEnabled = false;
        Log.Settings.IsConsoleWriterEnabled = false;
        ServiceOperationFactory.Init(typeof(ServiceBusBench).Assembly);
        var port = FreePort.Tcp();
        var start = Stopwatch.GetTimestamp();
        // Disposal runs in reverse order of declaration, so both engines are gone before the
        // server they connect to.
        using var server = new DataServer(port);
        var startTime = Stopwatch.GetElapsedTime(start);

        using var sender = new BrokerEngine();
        using var receiver = new BrokerEngine();
        var reader = new Reader();
        receiver.RegisterDispatcher(reader);
        receiver.Start(new BrokerConfig([Box], "127.0.0.1:" + port, "", "") { Type = BrokerType.Redis });
        sender.Start(new BrokerConfig([], "127.0.0.1:" + port, "", "") { Type = BrokerType.Redis });
        // Both engines must be connected before timing starts, or connection set-up would count as
        // latency. This wait has no time limit.
        SpinWait.SpinUntil(() => sender.IsConnected && receiver.IsConnected);

        var times = new List<TimeSpan>();
        // The next message is sent only after the previous one arrived, so no sample includes
        // queueing behind another message.
        for (var i = 0; i < 2 * Messages; i++)
        {
            start = Stopwatch.GetTimestamp();
            sender.Send(new Message());
            reader.WaitFor(i + 1);
            if (i >= Messages) // the first half is JIT warm-up
                times.Add(Stopwatch.GetElapsedTime(start));
        }

        start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Flood; i++)
            sender.Send(new Message());

        // The target is 110,000: 10,000 from the latency loop plus the flood.
        reader.WaitFor(2 * Messages + Flood);
        var floodTime = Stopwatch.GetElapsedTime(start);

        times.Sort();
        Figure("start of the server", startTime.TotalMilliseconds, "ms");
        Figure("throughput", Flood / floodTime.TotalSeconds, "messages a second");
        // With 5000 sorted samples this is index 4950, and the median below is index 2500.
        Figure("99th percentile", times[Messages * 99 / 100].TotalMilliseconds, "ms");
        Figure("message", times[Messages / 2].TotalMilliseconds, "ms");
    }

    public sealed class Message : ServiceEvent<Message>
    {
        public readonly IntParam Number = new();

        public Message()
            : base(1, Box) => Number.Value = 1;
    }

    private sealed class Reader : IServiceDispatcher
    {
        private readonly AutoResetEvent _hasRead = new(false);
        private int _count;

        public void HandleServiceEvent(IServiceEvent serviceEvent)
        {
            Interlocked.Increment(ref _count);
            _hasRead.Set();
        }

        public void HandleServiceRequest(IServiceRequest request)
        {
        }

        public void WaitFor(int count)
        {
            // Several arrivals can merge into one set event, so the count decides and the event
            // only wakes the loop to check again.
            while (Volatile.Read(ref _count) < count)
                _hasRead.WaitOne();
        }
    }
}
