namespace Vek.Core.Scheduling;

/// <summary>
/// Calls its handler on every fixed-step tick until it is stopped. Stop it once: a second stop takes out an equal handler.
/// </summary>
public sealed class TimingFixedUpdate : Timing
{
    public TimingFixedUpdate(Handler updateHandler)
    {
        TimingHandler = updateHandler;
        TimingManager.Instance.AddFixedTiming(this);
    }

    public override Handler TimingHandler { get; }

    public override void Stop() => TimingManager.Instance.RemoveFixedTiming(this);
}
