/*
 * Runs real fibers against the clock and steps a timer heap by hand. The first four tests start
 * fibers on the shared threads of the process and wait for events or polled state, up to a time
 * limit. The last two pass made-up times to a TimerHeap through TakeAll, so no thread or real
 * delay takes part in them. Room serves the first test: producers call Send, its fiber passes the
 * actions through Run, and a breach of order or exclusion stays in Fault until the test thread
 * reads it.
 */
using Vek.Core.Threading;
using Vek.Testing;

namespace Vek.Core.Tests.Threading;

/// <summary>Fibers in real time: how the threads that they share divide the work.</summary>
public sealed class SharedThreadsTests : IDisposable
{
    /// <summary>
    /// Whole stopwatch ticks in a millisecond, because TimerHeap takes its times in ticks.
    /// </summary>
    private static readonly long TicksPerMs = System.Diagnostics.Stopwatch.Frequency / 1000;

    private readonly LogCapture _log = new();

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Many_fibers_run_each_action_once_and_in_order_while_others_stop_and_fail()
    {
        const int Producers = 6;
        const int Rounds = 300;
        var rooms = Enumerable.Range(0, 120).Select(i => new Room(Producers)).ToList();
        // The first 30 rooms are stopped halfway, five by each producer; the other 90 must receive
        // everything.
        var (ending, lasting) = (rooms[..(5 * Producers)], rooms[(5 * Producers)..]);
        var producers = Enumerable.Range(0, Producers).Select(producer => new VekThread(() =>
        {
            for (var number = 1; number <= Rounds; number++)
            {
                foreach (var room in rooms)
                    room.Send(producer, number);

                if (number == Rounds / 2)
                    Stop(ending.Where((_, i) => i % Producers == producer));
            }
        })).ToList();

        producers.ForEach(producer => producer.Start());
        producers.ForEach(producer => producer.Join());

        // Polls, because fibers may still be working through their queues after the producers have
        // ended.
        Assert.True(SpinWait.SpinUntil(() => lasting.TrueForAll(room => room.Received.All(IsLast) && room.Ticks > 2), SlowMachine.Timeout));
        Stop(lasting);
        // Looks only at the producer that stopped the room, since its 151 came after the stop.
        // Other producers may have got beyond 150 before that.
        Assert.All(ending, (room, i) => Assert.InRange(room.Received[i % Producers], 0, Rounds / 2));
        Assert.All(rooms, room => Assert.Null(room.Fault));
        Assert.DoesNotContain(_log.Errors, line => !line.Contains(Room.Failure, StringComparison.Ordinal));

        static bool IsLast(int number) => number == Rounds;

        static void Stop(IEnumerable<Room> rooms)
        {
            foreach (var room in rooms)
                room.Fiber.Stop();
        }
    }

    [Fact]
    public void Fibers_that_block_do_not_hold_up_others()
    {
        using var free = new ManualResetEventSlim();
        using var hasRun = new ManualResetEventSlim();
        // More blocked fibers than processors, so one thread for each processor would not be
        // enough to run the other fiber.
        var blocked = Enumerable.Range(0, Environment.ProcessorCount + 2).Select(_ => new Fiber("blocked")).ToList();
        using var other = new Fiber("other");
        blocked.ForEach(fiber => fiber.Enqueue(free.Wait));

        other.ScheduleOnInterval(hasRun.Set, 1, 1000);

        Assert.True(hasRun.Wait(SlowMachine.Timeout));
        free.Set();
        blocked.ForEach(fiber => fiber.Stop());
    }

    [Fact]
    public void A_timer_fires_in_time_although_the_thread_that_keeps_time_sleeps_longer()
    {
        using var room = new Fiber("room");
        using var other = new Fiber("other");
        using var hasRun = new ManualResetEventSlim();

        room.Enqueue(() =>
        {
            other.Enqueue(() => { }); // by another thread, which then sleeps without a timer to wait for
            // Gives the other thread time to run the empty action and fall asleep before the timer
            // exists.
            Thread.Sleep(100);
            room.ScheduleOnInterval(hasRun.Set, 20, 1000);
        });

        Assert.True(hasRun.Wait(TimeSpan.FromSeconds(9))); // an idle thread sleeps for 10
    }

    [Fact]
    public void Work_queued_during_a_deferral_starts_when_it_ends()
    {
        using var fiber = new Fiber("room");
        using var hasRun = new ManualResetEventSlim();

        // The action is queued under two nested deferrals, so the wake-up must outlast the end of
        // the inner one.
        using (SharedThreads.DeferWakeUp())
        using (SharedThreads.DeferWakeUp())
            fiber.Enqueue(hasRun.Set);

        Assert.True(hasRun.Wait(SlowMachine.Timeout));
    }

    [Fact]
    public void Timers_fire_together_every_3_ms_and_a_late_one_fires_once()
    {
        var timers = new TimerHeap();
        var (regular, once, cancelled) = (Create(10), Create(0), Create(10));
        timers.Add(regular, now: 0, TimeSpan.FromMilliseconds(20));
        timers.Add(once, now: 0, TimeSpan.FromMilliseconds(19));
        timers.Add(cancelled, now: 0, TimeSpan.FromMilliseconds(5));
        cancelled.Dispose();

        // First runs asked for at 20 and 19 both move up to 21, a multiple of 3, hence nothing at
        // 20 and both at 21.
        Assert.Equal([], TakeDue(20));
        Assert.Equal([regular, once], TakeDue(21));
        Assert.Equal([], TakeDue(29));
        // One run makes up for those missed before 57. The next falls at 60, a multiple of the
        // interval, and not at 67.
        Assert.Equal([regular], TakeDue(57));
        Assert.Equal(TimeSpan.FromMilliseconds(3), timers.TimeToNext(57 * TicksPerMs));
        Assert.Equal([], TakeDue(59));
        Assert.Equal([regular], TakeDue(60));

        List<SharedTimer> TakeDue(long now) => TakeAll(timers, now);
    }

    [Fact]
    public void The_slow_timers_of_an_idle_process_meet_after_their_first_run()
    {
        var timers = new TimerHeap();
        var (fast, slow, odd) = (Create(200), Create(1000), Create(700));
        foreach (var (timer, start) in new[] { (fast, 30), (slow, 110), (odd, 0) })
            timers.Add(timer, now: start * TicksPerMs, timer.Interval);

        var runs = Enumerable.Range(0, 2200).SelectMany(now => TakeAll(timers, now).Select(timer => (timer, now))).ToLookup(
            run => run.timer, run => run.now);

        // The fast timer, added at 30, asks for 230 and first runs at 240; from then on it keeps
        // to multiples of 200. The slow one goes from 1152 to 2000, where the two meet although
        // they started 80 ms apart.
        Assert.Equal([240, 400, 600, 800, 1000, 1200, 1400, 1600, 1800, 2000], runs[fast]);
        Assert.Equal([1152, 2000], runs[slow]);
        Assert.Equal(3, runs[odd].Count());
    }

    private static SharedTimer Create(int interval) => new(() => { }, TimeSpan.FromMilliseconds(interval));

    private static List<SharedTimer> TakeAll(TimerHeap timers, long now)
    {
        var due = new List<SharedTimer>();
        // A repeating timer is due again only later, so the loop ends once nothing is due at this
        // time.
        while (timers.TakeDue(now * TicksPerMs) is { } timer)
            due.Add(timer);

        return due;
    }

    /// <summary>Checks that its fiber runs one action at a time, and each producer's in order.</summary>
    private sealed class Room
    {
        public const string Failure = "a handler failed";

        private int _running;

        public Room(int producers)
        {
            Received = new int[producers];
            // Fiber is already set here, since property initializers run before the constructor
            // body.
            Fiber.ScheduleOnInterval(() => Run(() => Ticks++), 5, 5);
        }

        public Fiber Fiber { get; } = new("room");

        /// <summary>The last number from each producer.</summary>
        public int[] Received { get; }

        public int Ticks { get; private set; }

        public string? Fault { get; private set; }

        public void Send(int producer, int number) => Fiber.Enqueue(() => Run(() =>
        {
            if (Received[producer] != number - 1)
                Fault = $"{number} of producer {producer} came after {Received[producer]}";

            // Stored before the throw, so a failing action still counts: 100 fails, yet 101 finds
            // 100 in its place.
            Received[producer] = number;
            if (number % 100 == 0)
                throw new IOException(Failure);
        }));

        private void Run(Action action)
        {
            // A result above 1 means that another action is still between this line and the
            // decrement.
            if (Interlocked.Increment(ref _running) != 1)
                Fault = "two actions ran at once";

            try
            {
                action();
            }
            finally
            {
                // Must also happen when the action throws, or the next action would be reported as
                // an overlap.
                Interlocked.Decrement(ref _running);
            }
        }
    }
}
