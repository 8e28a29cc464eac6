using Microsoft.Extensions.Time.Testing;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;

namespace Vek.Testing;

/// <summary>Installs a client scheduler whose ticks and clock the test steps, until it is disposed.</summary>
public sealed class SteppedScheduler : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly ClientTicks _ticks = new();

    public SteppedScheduler()
    {
        Clock.Replace(_time);
        GlobalContext.Instance.Reset();
        TimingManager.RegisterProvider(_ticks);
        GlobalContext.Instance.Add<TimingManager>();
    }

    /// <summary>Advances the clock and runs one whole frame: a fixed step, an update and a late update.</summary>
    public void Advance(int milliseconds)
    {
        Pass(milliseconds);
        _ticks.Frame(milliseconds);
    }

    /// <summary>Advances the clock without running a tick.</summary>
    public void Pass(int milliseconds) => _time.Advance(TimeSpan.FromMilliseconds(milliseconds));

    public void Frame(int milliseconds = 16) => _ticks.Update(milliseconds);

    public void FixedStep() => _ticks.FixedUpdate();

    public void LateFrame(int milliseconds = 16) => _ticks.LateUpdate(milliseconds);

    public void Quit() => _ticks.Quit();

    public void Dispose()
    {
        GlobalContext.Instance.Reset();
        Clock.Reset();
    }
}
