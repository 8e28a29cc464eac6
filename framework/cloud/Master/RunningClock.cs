using Vek.Core.Time;

namespace Vek.Cloud.Master;

/// <summary>
/// Measures the time for which this process has run, without its standstills. Otherwise the master server would take its own silence for
/// that of the other servers, and the first lists after a standstill would lack them all.
/// </summary>
internal sealed class RunningClock : IDisposable
{
    private static readonly TimeSpan Period = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan MaxPause = 2 * Period; // on a busy machine

    private readonly Lock _lock = new();
    private readonly ITimer _timer;
    private TimeSpan _lastReading = Clock.Elapsed;
    private TimeSpan _standstill; // the sum of what the pauses between two readings were too long

    public RunningClock() => _timer = Clock.Source.CreateTimer(_ => _ = Elapsed, null, Period, Period);

    public TimeSpan Elapsed
    {
        get
        {
            lock (_lock)
            {
                var now = Clock.Elapsed;
                if (now - _lastReading > MaxPause)
                    _standstill += now - _lastReading - MaxPause;

                _lastReading = now;
                return now - _standstill;
            }
        }
    }

    public void Dispose() => _timer.Dispose();
}
