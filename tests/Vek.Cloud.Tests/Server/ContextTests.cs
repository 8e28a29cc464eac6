/*
 * Tests how contexts take in, hand over and drop peers, and how they run scheduled actions and
 * component handlers. The constructor puts a fake clock in place before it builds the storage and
 * launches two Place contexts; Dispose terminates the storage before it resets the clock. Place
 * reports each step of a peer's stay through OnStep, so a test can compare the order of events or
 * act in the middle of one. Contexts work on their own fibers, so tests either poll with
 * Eventually or call Advance, which moves the fake time and then waits for the first context to
 * catch up.
 */
using System.Collections.Concurrent;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Server;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Server;

public sealed class ContextTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly ContextStorage _storage;
    private readonly Place _first;
    private readonly Place _second;

    public ContextTests()
    {
        Clock.Replace(_time);
        _storage = new ContextStorage(new NoContexts());
        _first = Place.Open(_storage);
        _second = Place.Open(_storage);
    }

    public void Dispose()
    {
        _storage.Terminate(TimeSpan.FromSeconds(5));
        Clock.Reset();
    }

    /// <summary>
    /// Each case names the step at which the connection drops and the exact trace expected.
    /// Dropping at "asked" leaves the peer in the first context, so it is "gone 1" and never joins
    /// the second. Dropping at "left 1" falls between the two contexts, so neither reports "gone".
    /// In all five cases "saved" comes once, at the end.
    /// </summary>
    [Theory]
    [InlineData("joined 1", "joined 1, left 1, gone 1, saved")]
    [InlineData("asked", "joined 1, left 1, gone 1, saved")]
    [InlineData("left 1", "joined 1, left 1, saved")]
    [InlineData("joined 2", "joined 1, left 1, joined 2, left 2, gone 2, saved")]
    [InlineData("arrived", "joined 1, left 1, joined 2, left 2, gone 2, saved")]
    public void A_peer_may_disconnect_at_any_step_of_a_context_switch(string end, string trace)
    {
        var connection = new FakeConnection();
        var reported = new ConcurrentQueue<string>();
        connection.Peer.PeerData = new Profile(() => reported.Enqueue("saved"));
        _first.OnStep = step => Record(step + " 1");
        _second.OnStep = step => Record(step + " 2");

        // The peer is asked to move on while its first context is still busy with it.
        _first.Join(connection.Peer, () =>
        {
            _second.Join(connection.Peer, () => Vanish("arrived"), null);
            Vanish("asked");
        }, null);

        // The peer shuts down on other threads, so the trace is complete only once IsOver is set.
        Eventually(() => connection.IsOver);
        Assert.Equal(trace, string.Join(", ", reported));
        Assert.Equal(0, _storage.TotalOnline);

        void Record(string step)
        {
            reported.Enqueue(step);
            Vanish(step);
        }

        // Waiting for the task holds the context inside the current step until Disconnect has
        // returned, which pins the disconnect to that step.
        void Vanish(string step)
        {
            if (step == end)
                Task.Run(() => connection.Disconnect(0)).Wait(); // on a thread of its own, like every transport
        }
    }

    [Fact]
    public void A_context_shuts_down_in_order_on_its_fiber()
    {
        var connections = Enumerable.Range(0, 20).Select(_ => new FakeConnection()).ToArray(); // first: they share a pool of their own
        // The baseline precedes Place.Open, so the later comparison shows that the context has
        // given back its threads.
        var pools = ThreadManagement.PoolsCount;
        var saved = 0;
        var place = Place.Open(_storage);
        foreach (var connection in connections)
        {
            connection.Peer.PeerData = new Profile(() => Interlocked.Increment(ref saved));
            place.Join(connection.Peer, null, null);
        }

        Eventually(() => _storage.TotalOnline == connections.Length);
        var lastSteps = new ConcurrentQueue<string>();
        place.OnStep = step => lastSteps.Enqueue($"{step} on {Thread.CurrentThread.Name}");
        place.Schedule(() => Thread.Sleep(20)); // keeps the context busy
        place.Terminate();
        // The second call must change nothing: the counts below still expect one save for each of
        // the 20 peers.
        place.Terminate();
        Assert.True(place.WaitForEnd(SlowMachine.Timeout));
        Assert.All(connections, connection => Assert.Equal((DisconnectCode.ContextTerminate, true), (connection.Code, connection.IsOver)));
        Assert.Equal((20, 0, pools), (saved, place.PeersAmount, ThreadManagement.PoolsCount));
        Assert.Equal("ended on shared thread", lastSteps.Last());
        Assert.DoesNotContain(place, _storage.GetContextList());

        // A terminated context refuses a peer by returning false, and the refused peer must still
        // be able to join another context.
        var late = new FakeConnection();
        Assert.False(place.Join(late.Peer, null, null));
        Assert.True(_first.Join(late.Peer, null, null));
    }

    [Fact]
    public void A_context_that_fails_to_start_is_cleaned_up()
    {
        var pools = ThreadManagement.PoolsCount;
        var place = new Place(_storage);
        // The exception has to reach the caller of Launch, while the threads and the storage entry
        // of the half-started context are released.
        place.OnStartContext += () => throw new InvalidOperationException("The game lacks something.");
        Assert.Throws<InvalidOperationException>(place.Launch);
        Eventually(() => ThreadManagement.PoolsCount == pools);
        Assert.DoesNotContain(place, _storage.GetContextList());
    }

    [Fact]
    public void Components_receive_each_others_events_in_any_registration_order()
    {
        var steps = new ConcurrentQueue<string>();
        var place = new Place(_storage);
        // One listener is registered before the component that raises the event and one after it,
        // so the binding cannot depend on the order. Calls arrive in registration order.
        place.AddCustomComponent(new Listener("early", steps));
        place.AddCustomComponent(new Caller());
        place.AddCustomComponent(new Listener("late", steps));
        Advance(100);
        Assert.Empty(steps); // nothing ticks before the start

        place.Init();
        place.Start();
        place.GetComponent<Caller>()!.Call();
        Assert.Equal(["early called", "late called"], steps);

        // Advance waits only for the fiber of _first, not for this context, so the ticks may need
        // several rounds.
        Eventually(() =>
        {
            Advance(50);
            return steps.Contains("early ticked") && steps.Contains("late ticked");
        });
    }

    [Fact]
    public void A_delayed_action_runs_when_due_unless_cancelled()
    {
        var done = new ConcurrentQueue<int>();
        // Scheduled out of order on purpose. After 99 ms the action at 50 is cancelled, the one at
        // 60 has thrown, and nothing is recorded. Steps of 33 ms then reach 132, where 100 is due,
        // and later 1023, where 1000 is due.
        _first.Schedule(() => done.Enqueue(1000), 1000);
        _first.Schedule(() => done.Enqueue(100), 100);
        _first.Schedule(() => done.Enqueue(50), 50).Dispose();
        _first.Schedule(() => throw new InvalidOperationException("An action that fails must not stop the others."), 60);

        Advance(99);
        Assert.Empty(done);
        Eventually(() =>
        {
            Advance(33);
            return done.Count == 2;
        });
        Assert.Equal([100, 1000], done);
    }

    [Fact]
    public void An_idle_peer_times_out_unless_the_server_itself_was_paused()
    {
        // The component is driven by hand, so that the silence on the clock and the elapsed time
        // passed to Update can differ.
        var kickOut = new KickOutComponent(10_000);
        kickOut.Init(_first);
        var connection = new FakeConnection();
        _first.Join(connection.Peer, null, null);
        Eventually(() => _first.PeersAmount == 1);

        // Exactly 10,000 ms of silence is still allowed. When Update itself reports 60,000 ms, the
        // silence is excused and counting starts afresh: another 10,000 passes, and 1 ms more
        // makes 10,001 and ends the connection.
        Assert.Null(CodeAfter(silence: 10_000, elapsed: 1000));
        Assert.Null(CodeAfter(silence: 60_000, elapsed: 60_000)); // a debugger stopped the process
        Assert.Null(CodeAfter(silence: 10_000, elapsed: 1000));
        Assert.Equal(DisconnectCode.SystemTimeout, CodeAfter(silence: 1, elapsed: 1000));

        int? CodeAfter(int silence, int elapsed)
        {
            Advance(silence);
            kickOut.Update(elapsed);
            return connection.Code;
        }
    }

    /// <summary>
    /// Moves the fake time, then queues an action on the fiber of _first and waits up to a second
    /// for it, so that actions already due there have run before the caller checks results.
    /// </summary>
    private void Advance(int milliseconds)
    {
        _time.Advance(TimeSpan.FromMilliseconds(milliseconds));
        using var isThrough = new ManualResetEventSlim();
        _first.Schedule(isThrough.Set);
        isThrough.Wait(TimeSpan.FromSeconds(1));
    }

    private sealed class NoContexts : IContextInitializer
    {
        public void InitializeContextStorage(ContextStorage storage)
        {
        }

        public void InitializeContext(BaseContext context)
        {
        }
    }

    /// <summary>
    /// Disposing the peer data counts as saving it, so the callback shows when and how often that
    /// happens.
    /// </summary>
    private sealed class Profile(Action save) : IPeerData
    {
        public void Dispose() => save();
    }

    private sealed class Place(ContextStorage storage) : BaseContext(storage)
    {
        /// <summary>
        /// Null until a test sets it, in which case steps go unreported. Runs on the thread of the
        /// handler and can therefore block the context.
        /// </summary>
        public Action<string>? OnStep { get; set; }

        public static Place Open(ContextStorage storage)
        {
            var place = new Place(storage);
            place.Launch();
            return place;
        }

        [OnPeerJoinedHandler]
        internal void OnJoined(IClientPeer peer, object[]? data) => OnStep?.Invoke("joined");

        /// <summary>
        /// Throws after reporting, so each departure also checks that a failing handler does not
        /// stop the sequence. If PeerData were already null, the assertion would throw first and
        /// "left" would be missing from the trace.
        /// </summary>
        [OnPeerLeftHandler]
        internal void OnLeft(IClientPeer peer)
        {
            Assert.NotNull(peer.PeerData);
            OnStep?.Invoke("left");
            throw new InvalidOperationException("A handler that fails must not keep the peer from leaving.");
        }

        [OnPeerDisconnectedHandler]
        internal void OnGone(IClientPeer peer)
        {
            Assert.NotNull(peer.PeerData);
            OnStep?.Invoke("gone");
        }

        [OnTerminateContextHandler]
        internal void OnEnded() => OnStep?.Invoke("ended");
    }

    private sealed class CalledAttribute : Attribute;

    private sealed class Caller : IContextComponent
    {
        private event Action? OnCall;

        public void Init(BaseContext context)
        {
        }

        /// <summary>
        /// Ties the attribute to the event: each method marked with Called is passed to the lambda,
        /// which subscribes it to OnCall.
        /// </summary>
        public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
            [CustomHandlerDispatcher.HandlerInfo.Create<CalledAttribute, Action>(handler => OnCall += handler)];

        public void Call() => OnCall?.Invoke();
    }

    private sealed class Listener(string name, ConcurrentQueue<string> steps) : IContextComponent
    {
        public void Init(BaseContext context)
        {
        }

        [Called]
        public void OnCalled() => steps.Enqueue(name + " called");

        [UpdateHandler(30)]
        public void Tick() => steps.Enqueue(name + " ticked");
    }
}
