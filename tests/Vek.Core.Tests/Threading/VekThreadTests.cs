/*
 * Checks how VekThread counts its threads, ends them at the exit and reports their errors. The
 * count and ApplicationExit are static, so the constructor runs the exit first, which lets a test
 * expect exact numbers. Results set by a routine are read after joining its thread.
 */
using System.Runtime.CompilerServices;
using Vek.Core.Threading;
using Vek.Testing;

namespace Vek.Core.Tests.Threading;

public class VekThreadTests
{
    private static readonly int MaxJoinMs = (int)SlowMachine.Timeout.TotalMilliseconds;

    public VekThreadTests() => ApplicationExit.Run(); // ends what other tests left running

    [Fact]
    public void Threads_count_until_their_routine_ends_or_they_are_dropped_unstarted()
    {
        object? given = null;
        var thread = new VekThread(parameter => given = parameter);
        Drop();
        // Both threads count from their construction, though neither has started.
        Assert.Equal(2, VekThread.ThreadsCount);

        // The dropped thread leaves the count through its finalizer, so this waits for it. The
        // other one stays reachable because it is started below.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Assert.Equal(1, VekThread.ThreadsCount);

        thread.Start("parameter");
        Assert.True(thread.Join(MaxJoinMs));
        Assert.Equal("parameter", given);
        Assert.Equal(0, VekThread.ThreadsCount);
    }

    [Fact]
    public void The_exit_ends_waiting_busy_and_unstarted_threads_after_the_services()
    {
        using var running = new CountdownEvent(2);
        var serviceHadThreads = false;
        var started = false;
        var waiting = new VekThread(() =>
        {
            running.Signal();
            Thread.Sleep(Timeout.Infinite);
        });
        var busy = new VekThread(() =>
        {
            running.Signal();
            while (!VekThread.IsAborting)
                Thread.Yield();
        });
        var unstarted = new VekThread(() => started = true);
        waiting.Start();
        busy.Start();
        Assert.True(running.Wait(SlowMachine.Timeout));
        using var log = new LogCapture();
        // The failing handler is added first, so the second also shows that the remaining handlers
        // still run.
        ApplicationExit.OnExit += () => throw new IOException("a service fails");
        ApplicationExit.OnExit += () => serviceHadThreads = waiting.Thread.IsAlive && busy.Thread.IsAlive;

        ApplicationExit.Run();

        Assert.True(waiting.Join(MaxJoinMs) && busy.Join(MaxJoinMs));
        // Started after the exit, the thread ends without running its routine.
        unstarted.Start();
        Assert.True(unstarted.Join(MaxJoinMs));
        Assert.False(started);
        Assert.True(serviceHadThreads);
        Assert.Equal(2, log.Errors.Count()); // the failed service, and nothing of the threads that were woken
    }

    [Fact]
    public void An_error_in_a_routine_is_logged_and_ends_only_its_thread()
    {
        using var log = new LogCapture();
        var thread = new VekThread(() => throw new IOException("lost")) { Name = "reader" };

        thread.Start();
        thread.Join();

        Assert.Collection(
            log.Errors,
            line => Assert.Equal("[Error] thread reader ended by an error", line),
            line => Assert.StartsWith("[Error] lost", line));
    }

    /// <summary>
    /// Without inlining, no reference to the thread can linger in the frame of the test and keep it
    /// from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Drop() => _ = new VekThread(() => { });
}
