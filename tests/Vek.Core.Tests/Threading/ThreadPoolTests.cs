/*
 * Exercises the indexed worker pools, their registry and the three network pools. The tests queue
 * work by index and judge it by counters and captured log lines. Block occupies the worker behind
 * index 0, so that a queue can be filled to an exact length; Finish queues a marker and waits for
 * it, which relies on the work of one index running in order. Registry, factory and thread count
 * are static, so Dispose removes the factory, stops the pools and waits for their threads.
 */
using Vek.Core.Threading;
using Vek.Core.Unplaced;
using Vek.Testing;
using ThreadPool = Vek.Core.Threading.ThreadPool;

namespace Vek.Core.Tests.Threading;

public sealed class ThreadPoolTests : IDisposable
{
    private readonly LogCapture _log = new();
    /// <summary>
    /// Read before the test creates a pool. Threads from elsewhere may count too, so the tests
    /// compare with this number and not with zero.
    /// </summary>
    private readonly int _threadsBefore = VekThread.ThreadsCount;

    public void Dispose()
    {
        ThreadManagement.RegisterCustomThreadPool(null);
        ThreadManagement.TerminateAll();
        Assert.True(SpinWait.SpinUntil(() => VekThread.ThreadsCount <= _threadsBefore, SlowMachine.Timeout));
        // Comes last, so that lines written while the pools stop still go to the capture.
        _log.Dispose();
    }

    [Fact]
    public void Work_with_the_same_index_runs_on_one_worker_in_order()
    {
        var pool = ThreadManagement.GetThreadPool("battle", 4, false);
        var runs = new List<(int Number, int Thread)>();

        for (var i = 0; i < 3000; i++)
        {
            var number = i;
            // The indexes are 1, 5 and 9, which leave the same remainder for four workers and so
            // share one. The list needs no lock, as that worker alone adds to it.
            pool.AddOperation(1 + i % 3 * 4, () => runs.Add((number, Environment.CurrentManagedThreadId)));
            // Emptying the queue every 1000 operations keeps it short. The last time, at 2999,
            // also ends the work before the asserts.
            if (i % 1000 == 999)
                Finish(pool, 1);
        }

        Assert.Equal(Enumerable.Range(0, 3000), runs.Select(run => run.Number));
        Assert.Single(runs.Select(run => run.Thread).Distinct());
    }

    [Fact]
    public void An_operation_that_throws_is_logged_and_the_next_one_runs()
    {
        var pool = ThreadManagement.GetThreadPool("battle", 2, false);

        pool.AddOperation(1, () => throw new IOException("lost"));
        Finish(pool, 1);

        Assert.Collection(
            _log.Lines,
            line => Assert.Equal("thread pool :: THREAD POOL FATAL ERROR, index = 1", line),
            line => Assert.StartsWith("[Error] lost\n", line));
    }

    [Fact]
    public void A_long_queue_is_reported_and_a_full_one_drops_new_work()
    {
        var pool = ThreadManagement.GetThreadPool("battle", 1, false);
        var ran = 0;
        using (Block(pool))
        {
            Add(ThreadPool.WarningActions + 1);
            Assert.Empty(_log.Lines);

            // One more operation brings the warning. Its text names the lambda after the test
            // method, although it stands in the local function Add, and gives the operation that
            // holds the worker as the last one.
            Add(1);
            const string Owner = "_target_Vek.Core.Tests.Threading.ThreadPoolTests";
            const string Action = "lambda_" + nameof(A_long_queue_is_reported_and_a_full_one_drops_new_work) + Owner;
            const string Last = "lambda_" + nameof(Block) + Owner;
            Assert.Equal(
                [$"thread pool :: battle index = 0,  queue count = 2049, action = {Action}, lastOperationName = {Last}"],
                _log.Lines);

            // With the WarningActions + 2 operations from before, this fills the queue to exactly
            // MaxActions, so the next one is dropped.
            Add(ThreadPool.MaxActions - ThreadPool.WarningActions - 2);
            Add(1);
            Assert.Equal($"thread pool :: suspened battle index = 0, queue count = 10240, action = {Action}", _log.Lines[^1]);
        }

        // The queue must drain first, or the marker of Finish could be dropped as well. The marker
        // then runs after anything accepted beyond the limit, which would show in the count.
        Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref ran) == ThreadPool.MaxActions, SlowMachine.Timeout));
        Finish(pool, 0);
        Assert.Equal(ThreadPool.MaxActions, ran);

        void Add(int count)
        {
            for (var i = 0; i < count; i++)
                pool.AddOperation(0, () => ran++);
        }
    }

    [Fact]
    public void A_stuck_worker_gets_a_new_thread_where_that_is_allowed()
    {
        var pool = ThreadManagement.GetThreadPool("reader", 1, true);
        Assert.Equal(["thread pool :: started new thread, index = 0"], _log.Lines);
        using (Block(pool))
        {
            // The blocked worker takes none of these, so the queue passes the warning mark, and
            // the pool starts a second thread for the same index.
            for (var i = 0; i < ThreadPool.WarningActions + 2; i++)
                pool.AddOperation(0, () => { });

            Finish(pool, 0); // on the new thread: the old one is still blocked
        }

        Assert.Equal(2, _log.Lines.Count(line => line == "thread pool :: started new thread, index = 0"));
        // The old thread can only end once the blocker is released, so its line is awaited and not
        // expected at once.
        Assert.True(SpinWait.SpinUntil(() => _log.Lines.Contains("thread pool :: thread interrupted, index = 0"), SlowMachine.Timeout));
    }

    [Fact]
    public void A_stopped_pool_runs_nothing_more_and_leaves_the_registry()
    {
        var ran = 0;
        var before = ThreadManagement.PoolsCount;
        var pool = ThreadManagement.GetThreadPool("battle", 1, false);
        using (Block(pool))
        {
            pool.AddOperation(0, () => ran++);
            pool.Stop();
            pool.AddOperation(0, () => ran++);
            // The pool has left the registry although its worker is still blocked.
            Assert.Equal(before, ThreadManagement.PoolsCount);
        }

        // Once the thread has ended, nothing can raise the counter any more, so the zero below is
        // final.
        Assert.True(SpinWait.SpinUntil(() => VekThread.ThreadsCount <= _threadsBefore, SlowMachine.Timeout));
        Assert.Equal(0, ran);
        Assert.Equal(["thread pool :: battle terminated"], _log.Lines);
    }

    [Fact]
    public void A_custom_factory_creates_the_pools_while_it_is_set_and_all_pools_stop_together()
    {
        var made = new List<string>();
        ThreadManagement.RegisterCustomThreadPool((name, threadCount, canSubstitute) =>
        {
            made.Add($"{name} {threadCount} {canSubstitute}");
            // Ignores the requested size and substitution; the list keeps what was asked for.
            return new ThreadPool(name, 1, false);
        });
        // Before ConfiguratePool there is no pool to take the work, so adding throws.
        Assert.Throws<InvalidOperationException>(() => NetworkReadThreadPool.AddOperation(0, () => { }));

        NetworkOperationThreadPool.ConfiguratePool(4);
        NetworkReadThreadPool.ConfiguratePool(2);
        NetworkWriteThreadPool.ConfiguratePool(1);
        ThreadManagement.TerminateAll();

        Assert.Equal(["operation_thread_pool 4 False", "read_thread_pool 2 True", "write_thread_pool 1 False"], made);
        Assert.Equal(3, _log.Lines.Count(line => line.EndsWith(" terminated", StringComparison.Ordinal)));
        Assert.Equal(0, ThreadManagement.PoolsCount);
    }

    /// <summary>Waits until everything queued on the index so far has run.</summary>
    private static void Finish(IThreadPool pool, int index)
    {
        using var done = new ManualResetEventSlim();
        pool.AddOperation(index, done.Set);
        Assert.True(done.Wait(SlowMachine.Timeout));
    }

    /// <summary>Keeps the first worker busy until the result is disposed.</summary>
    private static Blocker Block(IThreadPool pool)
    {
        var blocker = new Blocker();
        pool.AddOperation(0, () => blocker.Wait());
        // Waits until the worker has taken the operation from the queue, so that it does not count
        // towards the queue lengths in the tests.
        blocker.Started.Wait();
        return blocker;
    }

    private sealed class Blocker : IDisposable
    {
        private readonly ManualResetEventSlim _released = new();

        public ManualResetEventSlim Started { get; } = new();

        public void Wait()
        {
            Started.Set();
            _released.Wait();
        }

        /// <summary>
        /// Sets the event without disposing it, because the worker may still be inside Wait.
        /// </summary>
        public void Dispose() => _released.Set();
    }
}
