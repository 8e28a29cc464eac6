using Vek.Core.Time;

namespace Vek.Core.Scheduling;

/// <summary>
/// Invokes a callback once, on the first update after a delay. Optionally uses the update nearest to the deadline, which may be earlier.
/// </summary>
public sealed class TimingHandleAfterDelay : Timing
{
    private readonly Action _callback;
    private readonly long _waitDelayInMs;
    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private readonly Stopwatch _tickTimer = Stopwatch.StartNew();
    private readonly bool _callAtNearestFrame;

    public TimingHandleAfterDelay(Action callback, float seconds, bool callAtNearestFrame)
    {
        _callback = callback;
        _waitDelayInMs = (long)(seconds * 1000f);
        _callAtNearestFrame = callAtNearestFrame;
        TimingHandler = OnTick;
        Manager.AddFrameTiming(this);
    }

    public override Handler TimingHandler { get; }

    public override void Stop() => Manager.RemoveFrameTiming(this);

    private void OnTick(int deltaTimeInMs)
    {
        var elapsed = _timer.ElapsedMilliseconds;
        if (_callAtNearestFrame)
        {
            elapsed += _tickTimer.ElapsedMilliseconds / 2;
            _tickTimer.Restart();
        }

        if (elapsed < _waitDelayInMs)
            return;

        try
        {
            _callback();
        }
        finally
        {
            Stop(); // also after an error, or it would call back again on every frame
        }
    }
}
