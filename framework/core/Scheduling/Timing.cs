using Vek.Core.Cleaning;

namespace Vek.Core.Scheduling;

/// <summary>Handle to a callback that the client scheduler invokes on each tick until it is stopped.</summary>
public abstract class Timing : ICleanable
{
    private TimingManager? _manager;

    public delegate void Handler(int deltaTimeInMs);

    /// <summary>The callback that the scheduler invokes.</summary>
    public abstract Handler TimingHandler { get; }

    /// <summary>The scheduler that invokes the handler. It may no longer be the current one when the timing is stopped.</summary>
    protected TimingManager Manager => _manager ??= TimingManager.Instance;

    public virtual void Cleanup() => Stop();

    /// <summary>Unregisters the handler at the start of the next tick of its type. Until then it may still be invoked.</summary>
    public abstract void Stop();
}
