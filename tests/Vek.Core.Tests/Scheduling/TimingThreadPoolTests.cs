/*
 * Checks a pool that collects operations and runs them on the next frame of the scheduler, sorted
 * by the number given to AddOperation, lowest first. The tests fill the pool, send a frame and
 * compare the list the operations wrote and the captured log. Errors inside an operation and
 * refused operations appear only in that log; AddOperation doesn't throw.
 */
using Vek.Core.Scheduling;
using Vek.Testing;

namespace Vek.Core.Tests.Scheduling;

public sealed class TimingThreadPoolTests : IDisposable
{
    private readonly LogCapture _log = new();
    private readonly SteppedScheduler _ticks = new();
    private readonly List<string> _received = [];

    public void Dispose()
    {
        _ticks.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Work_runs_on_the_next_frame_in_its_order_and_an_error_stops_only_itself()
    {
        var pool = new TimingThreadPool("battle");
        // Runs last because of its 7. What it adds during the frame waits for the next one, even
        // with a 0.
        pool.AddOperation(7, () => pool.AddOperation(0, () => _received.Add("one frame later")));
        pool.AddOperation(1, () => throw new TimeoutException("no answer"));
        pool.AddOperation(0, () => _received.Add("first"));

        _ticks.Frame();
        Assert.Equal(["first"], _received);
        Assert.StartsWith("[Error] no answer", _log.Errors.Single());

        _ticks.Frame();
        Assert.Equal(["first", "one frame later"], _received);
    }

    [Fact]
    public void Work_beyond_the_per_frame_limit_is_refused()
    {
        var pool = new TimingThreadPool("battle");
        for (var i = 0; i < 1023; i++)
            pool.AddOperation(0, () => _received.Add("run"));
        Assert.Empty(_log.Errors);

        // The 1024th operation is one too many: it is logged and dropped, while the 1023 before it
        // still run.
        pool.AddOperation(0, () => _received.Add("too much"));
        _ticks.Frame();

        Assert.Equal(["[Error] timing thread pool :: operations overflow"], _log.Errors);
        Assert.Equal(Enumerable.Repeat("run", 1023), _received);
    }

    [Fact]
    public void A_stopped_pool_logs_once_and_runs_nothing_more()
    {
        var pool = new TimingThreadPool("battle");
        pool.OnDispose += stopped => _received.Add("stopped " + stopped);
        pool.AddOperation(0, pool.Stop);
        pool.AddOperation(0, () => _received.Add("never"));

        _ticks.Frame();
        pool.Stop();
        // 2000 is well over the limit of 1023, so an empty log proves that a stopped pool drops
        // operations before it counts them.
        for (var i = 0; i < 2000; i++)
            pool.AddOperation(0, () => _received.Add("too late"));
        _ticks.Frame();

        Assert.Equal(["stopped battle"], _received);
        Assert.Empty(_log.Errors); // nothing piles up either
    }
}
