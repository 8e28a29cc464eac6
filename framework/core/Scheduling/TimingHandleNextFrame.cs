/*
 * Subscribes on construction, runs the callback, then queues its own removal, which TimingManager
 * applies before invoking handlers on the following update.
 */
namespace Vek.Core.Scheduling;

/// <summary>Invokes a callback once, on the next update.</summary>
public sealed class TimingHandleNextFrame : Timing
{
    private readonly Action _callback;

    public TimingHandleNextFrame(Action callback)
    {
        _callback = callback;
        TimingHandler = OnTick;
        // Must follow the TimingHandler assignment, which this call reads.
        Manager.AddFrameTiming(this);
    }

    public override Handler TimingHandler { get; }

    public override void Stop() => Manager.RemoveFrameTiming(this);

    private void OnTick(int deltaTimeInMs)
    {
        try
        {
            _callback();
        }
        finally
        {
            // Without this, a throwing callback would run again every update.
            Stop();
        }
    }
}
