/*
 * Feeds TimingManager from a test: the class is itself the updates provider, and Frame, FixedStep,
 * LateFrame and Quit raise its events. Ticks don't move the clock and Pass sends no tick, so a
 * test combines the two as it needs. Clock and GlobalContext are shared by the whole process,
 * which is why Dispose resets both.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;

namespace Vek.Core.Tests.Scheduling;

/// <summary>A client scheduler with manually stepped ticks and time.</summary>
internal sealed class SchedulerHarness : IUpdatesProvider, IDisposable
{
    private readonly FakeTimeProvider _time = new();

    public SchedulerHarness()
    {
        Clock.Replace(_time);
        GlobalContext.Instance.Reset();
        // The provider is registered before TimingManager is added, so that the manager can find
        // its source of ticks from the start.
        TimingManager.RegisterProvider(this);
        GlobalContext.Instance.Add<TimingManager>();
    }

    public event Timing.Handler? OnUpdate;

    public event Timing.Handler? OnFixedUpdate;

    public event Timing.Handler? OnLateUpdate;

    public event Action? OnExit;

    public int FixedUpdateInterval => 20;

    public void Frame(int deltaTimeInMs = 16) => OnUpdate?.Invoke(deltaTimeInMs);

    public void FixedStep() => OnFixedUpdate?.Invoke(FixedUpdateInterval);

    public void LateFrame(int deltaTimeInMs = 16) => OnLateUpdate?.Invoke(deltaTimeInMs);

    public void Pass(int milliseconds) => _time.Advance(TimeSpan.FromMilliseconds(milliseconds));

    public void Quit() => OnExit?.Invoke();

    public void Dispose()
    {
        GlobalContext.Instance.Reset();
        Clock.Reset();
    }
}
