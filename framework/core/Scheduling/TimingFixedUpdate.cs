namespace Vek.Core.Scheduling;

/// <summary>
/// Invokes a handler on every fixed update until stopped. Stop it only once: a second stop would remove an equal handler.
/// </summary>
public sealed class TimingFixedUpdate : Timing
{
    public TimingFixedUpdate(Handler updateHandler)
    {
        TimingHandler = updateHandler;
        Manager.AddFixedTiming(this);
    }

    public override Handler TimingHandler { get; }

    public override void Stop() => Manager.RemoveFixedTiming(this);
}
