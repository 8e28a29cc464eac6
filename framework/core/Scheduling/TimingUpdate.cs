namespace Vek.Core.Scheduling;

/// <summary>Invokes a handler on every update while running. Can be started and stopped repeatedly.</summary>
public sealed class TimingUpdate : Timing
{
    public TimingUpdate(Handler updateHandler, bool instantStart)
    {
        TimingHandler = updateHandler;
        if (instantStart)
            Start();
    }

    public override Handler TimingHandler { get; }

    /// <summary>False from the moment of <see cref="Stop"/>, although a tick in progress may still call the handler once.</summary>
    public bool IsRunning { get; private set; }

    public void Start()
    {
        if (IsRunning)
            return;

        Manager.AddFrameTiming(this);
        IsRunning = true;
    }

    public override void Stop()
    {
        if (!IsRunning)
            return;

        Manager.RemoveFrameTiming(this);
        IsRunning = false;
    }
}
