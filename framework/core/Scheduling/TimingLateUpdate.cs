namespace Vek.Core.Scheduling;

/// <summary>
/// Calls its handler on every late-frame tick until it is stopped. Stop it once: a second stop takes out an equal handler.
/// </summary>
public sealed class TimingLateUpdate : Timing
{
    public TimingLateUpdate(Handler updateHandler)
    {
        TimingHandler = updateHandler;
        TimingManager.Instance.AddAfterFrameTiming(this);
    }

    public override Handler TimingHandler { get; }

    public override void Stop() => TimingManager.Instance.RemoveAfterFrameTiming(this);
}
