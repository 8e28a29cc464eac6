/*
 * Measures how fast one fiber runs tiny actions that four threads enqueue. Measure starts the
 * producers and waits for their threads; each producer limits its own backlog and returns only
 * when the fiber has run all its actions. Run calls Measure once to warm up and once for the
 * figures, on the same fiber.
 */
using System.Diagnostics;
using Vek.Core.Threading;
using ThreadPool = Vek.Core.Threading.ThreadPool;

namespace Grimtread.Bench;

/// <summary>Measures the throughput of one fiber that is fed by several producer threads.</summary>
public sealed class FiberBench : Bench
{
    private const int Producers = 4;
    private const int Actions = 5_000_000; // per producer

    public override string Name => "fiber";

    public override string Summary => "actions a second that one fiber runs for four producers";

    public override void Run()
    {
        var fiber = new Fiber("bench");
        fiber.Start();
        Measure(fiber, Actions / 10); // JIT warm-up

        var garbage = GC.GetTotalAllocatedBytes(true);
        var time = Measure(fiber, Actions);
        garbage = GC.GetTotalAllocatedBytes(true) - garbage;
        fiber.Stop();

        // 4 * 5,000,000 = 20,000,000 actions.
        const double All = (double)Producers * Actions;
        Figure("garbage", garbage / All, "bytes an action");
        Figure("actions", All / time.TotalSeconds, "a second");
    }

    private static TimeSpan Measure(Fiber fiber, int actions)
    {
        var producers = Enumerable.Range(0, Producers).Select(_ => new Producer(fiber, actions)).ToArray();
        var threads = Array.ConvertAll(producers, producer => new VekThread(producer.Run));
        var start = Stopwatch.GetTimestamp();
        foreach (var thread in threads)
            thread.Start();

        // A producer's Run ends with its last action executed, so the time covers the fiber's work
        // and not just the enqueuing.
        foreach (var thread in threads)
            thread.Join();

        return Stopwatch.GetElapsedTime(start);
    }

    /// <summary>Keeps the fiber busy while holding its queue below the overload warning threshold.</summary>
    private sealed class Producer(Fiber fiber, int actions)
    {
        /// <summary>
        /// An equal share for each producer: if the threshold were 1000, each could have 250
        /// actions waiting.
        /// </summary>
        private const int MaxQueued = ThreadPool.WarningActions / Producers;

        private int _done;

        public void Run()
        {
            // A single delegate is enqueued again and again, which keeps the benchmark's own
            // allocations out of the garbage per action.
            Action action = () => Volatile.Write(ref _done, _done + 1); // only the fiber writes
            for (var sent = 0; sent < actions; sent++)
            {
                // Leaves room for the action about to be sent. With a share of 250, the first 250
                // pass at once because the count is zero or less, and the 251st waits until one is
                // done.
                WaitUntilDone(sent + 1 - MaxQueued);
                fiber.Enqueue(action);
            }

            WaitUntilDone(actions);
        }

        private void WaitUntilDone(int count)
        {
            var wait = new SpinWait();
            // The volatile read pairs with the volatile write in the action, so this thread sees
            // the fiber's progress.
            while (Volatile.Read(ref _done) < count)
                wait.SpinOnce();
        }
    }
}
