/*
 * Tests how launched events reach their subscribers. Listener objects append their names to one
 * shared list, and the tests compare that list with the expected order of calls. The dispatcher is
 * a single shared instance, so Dispose resets it and subscriptions do not leak into the next test,
 * while xUnit gives each test a fresh list. Subscribing does not keep a listener alive, so a test
 * must hold on to the listeners it expects to be called.
 */
using System.Runtime.CompilerServices;
using Vek.Core.Events;
using Vek.Core.Unplaced;
using Vek.Testing;

namespace Vek.Core.Tests.Events;

public sealed class EventBusTests : IDisposable
{
    private readonly List<string> _received = [];

    public void Dispose() => EventDispatcher.Instance.Reset();

    [Fact]
    public void Observers_can_subscribe_and_unsubscribe_during_dispatch()
    {
        var a = Listen("A");
        var c = new Listener("C", _received);
        Listener? d = null;
        var b = new Listener("B", _received)
        {
            Reaction = () =>
            {
                // C is removed before its turn, so the first launch yields A, B. D joins during
                // that delivery and has to wait for the next launch. B reacts again then, and ??=
                // stops it from creating a second D.
                c.Observer.Unsubscribe();
                d ??= Listen("D");
            },
        };
        b.Observer.Subscribe(b.OnAlarm);
        c.Observer.Subscribe(c.OnAlarm);

        new Alarm().Launch();
        Assert.Equal(["A", "B"], _received);

        _received.Clear();
        new Alarm().Launch();
        Assert.Equal(["A", "B", "D"], _received);

        // An observer that left during a delivery can come back.
        _received.Clear();
        b.Reaction = null;
        c.Observer.Subscribe(c.OnAlarm);
        // A is still subscribed here. Subscribing again moves it from first place to last and does
        // not make it run twice.
        a.Observer.Subscribe(a.OnAlarm);
        new Alarm().Launch();
        Assert.Equal(["B", "D", "C", "A"], _received);
    }

    [Fact]
    public void An_observer_unsubscribed_before_its_turn_can_resubscribe()
    {
        var b = new Listener("B", _received);
        var a = new Listener("A", _received) { Reaction = b.Observer.Unsubscribe };
        a.Observer.Subscribe(a.OnAlarm);
        b.Observer.Subscribe(b.OnAlarm);
        new Alarm().Launch();
        a.Reaction = null;

        // The first launch reached A alone, because its reaction removed B. B must come back
        // exactly once, so each of the two later launches adds A, B.
        b.Observer.Subscribe(b.OnAlarm);
        new Alarm().Launch();
        new Alarm().Launch();

        Assert.Equal(["A", "A", "B", "A", "B"], _received);
    }

    [Fact]
    public void A_nested_event_is_fully_dispatched_before_the_outer_one_continues()
    {
        var a = new Listener("A", _received);
        a.Reaction = () =>
        {
            // Cleared before the nested launch, or A would launch alarms without end. The outer
            // launch records A, the nested one A and B, and then the outer one goes on to its own
            // B.
            a.Reaction = null;
            new Alarm().Launch();
        };
        a.Observer.Subscribe(a.OnAlarm);
        var b = Listen("B");

        new Alarm().Launch();

        Assert.Equal(["A", "A", "B", "B"], _received);
        // Without this the runtime may collect the listener as soon as its last use has passed,
        // and B could go missing from the list.
        GC.KeepAlive(b);
    }

    [Fact]
    public void Only_observers_of_the_exact_class_are_called()
    {
        var listener = Listen("any");
        new FireAlarm().Launch();
        Assert.Empty(_received);
        // Rules out that the list stayed empty merely because the listener had been collected.
        GC.KeepAlive(listener);
    }

    [Fact]
    public void A_throwing_handler_is_logged_each_time_and_does_not_affect_others()
    {
        using var log = new LogCapture();
        // OnAlarm records the name before it runs the reaction, so A appears in the list although
        // its handler throws.
        var a = new Listener("A", _received) { Reaction = () => throw new TimeoutException("stuck") };
        a.Observer.Subscribe(a.OnAlarm);
        var b = Listen("B");

        new Alarm().Launch();
        new Alarm().Launch();

        Assert.Equal(["A", "B", "A", "B"], _received);
        Assert.Equal(2, log.Errors.Count(line => line.StartsWith("[Error] stuck", StringComparison.Ordinal)));
        GC.KeepAlive(b);
    }

    [Fact]
    public void The_bus_keeps_no_owner_alive()
    {
        var observer = ObserverOfCollectedOwner();
        GC.Collect();

        new Alarm().Launch();
        Assert.Empty(_received);

        // The observer itself can be reused.
        var heir = new Listener("heir", _received);
        observer.Subscribe(heir.OnAlarm);
        new Alarm().Launch();
        new Alarm().Launch();
        Assert.Equal(["heir", "heir"], _received);
    }

    [Fact]
    public void An_event_can_be_subscribed_to_directly()
    {
        var door = new DoorOpened();
        var listener = new Listener("A", _received);
        // This subscription belongs to the one door object: launching another DoorOpened does not
        // reach the listener. The second Unsubscribe must be harmless.
        var observer = door.Subscribe<DoorOpened>(listener.OnDoor);

        door.Launch();
        new DoorOpened().Launch();
        observer.Unsubscribe();
        observer.Unsubscribe();
        door.Launch();

        Assert.Equal(["A"], _received);
    }

    /// <summary>
    /// Kept out of line so that no reference to the listener lingers in the calling test's frame,
    /// where it could survive GC.Collect.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private EventObserver<Alarm> ObserverOfCollectedOwner() => Listen("gone").Observer;

    /// <summary>
    /// The caller must keep the returned listener reachable for as long as it expects calls.
    /// </summary>
    private Listener Listen(string name)
    {
        var listener = new Listener(name, _received);
        listener.Observer.Subscribe(listener.OnAlarm);
        return listener;
    }

    private class Alarm : Event;

    private sealed class FireAlarm : Alarm;

    private sealed class DoorOpened : DirectEvent;

    private sealed class Listener(string name, List<string> received)
    {
        public EventObserver<Alarm> Observer { get; } = new();

        public Action? Reaction { get; set; }

        public void OnAlarm(Alarm alarm)
        {
            received.Add(name);
            Reaction?.Invoke();
        }

        public void OnDoor(DoorOpened door) => received.Add(name);
    }
}
