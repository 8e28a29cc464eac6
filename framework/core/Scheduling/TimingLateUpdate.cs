namespace Vek.Core.Scheduling;

/// <summary>Invokes a handler on every late update until stopped. Stop it only once: a second stop would remove an equal handler.</summary>
public sealed class TimingLateUpdate : Timing
{
    public TimingLateUpdate(Handler updateHandler)
    {
        TimingHandler = updateHandler;
        Manager.AddAfterFrameTiming(this);
    }

    public override Handler TimingHandler { get; }

    public override void Stop() => Manager.RemoveAfterFrameTiming(this);
}
