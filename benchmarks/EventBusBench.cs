/*
 * Measures the time and garbage of launching one event to 100 subscribed observers. Run creates
 * the listeners, which subscribe in their constructors, launches the event 20,000 times to warm up
 * and then 200,000 times under measurement. The listeners' counters prove afterwards that each
 * launch reached them.
 */
using System.Diagnostics;
using Vek.Core.Events;

namespace Grimtread.Bench;

public sealed class EventBusBench : Bench
{
    private const int Observers = 100;
    private const int Deliveries = 200_000;

    public override string Name => "event-bus";

    public override string Summary => "garbage of one event delivered to 100 observers";

    public override void Run()
    {
        var listeners = Enumerable.Range(0, Observers).Select(_ => new Listener()).ToArray();
        // One instance serves all launches, so creating events adds nothing to the garbage.
        var tick = new TickEvent();
        Deliver(tick, Deliveries / 10); // JIT warm-up

        var garbage = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        Deliver(tick, Deliveries);
        var time = Stopwatch.GetElapsedTime(start);
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;

        // The warm-up counts too: 200,000 + 20,000 = 220,000. A missed and a doubled delivery both
        // fail.
        if (listeners.Any(listener => listener.Received != Deliveries + Deliveries / 10))
            throw new InvalidOperationException("An observer missed a delivery.");

        // 200 ms for all deliveries would be 1000 ns a delivery and 10 ns an observer.
        Figure("time", time.TotalNanoseconds / Deliveries / Observers, "ns an observer");
        Figure("garbage", (double)garbage / Deliveries, "bytes a delivery");
    }

    private static void Deliver(TickEvent tick, int times)
    {
        for (var i = 0; i < times; i++)
            tick.Launch();
    }

    private sealed class TickEvent : Event;

    private sealed class Listener
    {
        private readonly EventObserver<TickEvent> _observer = new();

        public Listener() => _observer.Subscribe(OnTick);

        public int Received { get; private set; }

        private void OnTick(TickEvent tick) => Received++;
    }
}
