/*
 * Checks how engine frames and pauses reach code that knows only the scheduler interface and the
 * event bus. Callbacks and a recording component write to one shared list, so its order shows who
 * ran first. The host is stepped by hand, which makes the frame times exact.
 */
using Vek.Core.Events;
using Vek.Core.Scheduling;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Cloud;

namespace Vek.Toolkit.Tests.Cloud;

public sealed class EngineBridgeTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly List<string> _calls = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_scheduler_is_ticked_in_whole_milliseconds_before_updates_and_after_late_updates()
    {
        // The component exists before the provider does, so the order below cannot come from
        // creation order.
        new SceneObject("older").Add(new Recorder(_calls));
        IUpdatesProvider provider = EngineUpdatesProvider.CreateProvider();
        provider.RegisterFixedUpdate(ms => _calls.Add($"fixed {ms}"));
        provider.RegisterUpdate(ms => _calls.Add($"update {ms}"));
        provider.RegisterLateUpdate(ms => _calls.Add($"late {ms}"));

        // 29.9 ms is cut to 29, not rounded to 30, and holds one fixed step of 20 ms.
        _host.StepOnce(0.0299f);
        Assert.Equal(["fixed 20", "update 29", "component update", "component late", "late 29"], _calls);
        Assert.Equal(20, provider.FixedUpdateInterval);
    }

    [Fact]
    public void A_pause_reaches_the_handlers_and_then_the_event_bus()
    {
        EngineUpdatesProvider.CreateProvider().PauseChanged += isPaused => _calls.Add($"handler {isPaused}");
        var observer = new EventObserver<ApplicationPauseEvent>(OnPause);
        _host.Step();

        _host.NotifyPauseChanged(true);
        // Ends the subscription so that later events do not reach this test's list.
        observer.Unsubscribe();
        Assert.Equal(["handler True", "event True"], _calls);
    }

    private void OnPause(ApplicationPauseEvent e) => _calls.Add($"event {e.IsPause}");

    private sealed class Recorder(List<string> calls) : Component
    {
        protected override void OnUpdate() => calls.Add("component update");

        protected override void OnLateUpdate() => calls.Add("component late");
    }
}
