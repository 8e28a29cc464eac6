using Vek.Core.Cleaning;

namespace Vek.Core.Scheduling;

/// <summary>A handle on something that the client scheduler calls on its ticks until it is stopped.</summary>
public abstract class Timing : ICleanable
{
    public delegate void Handler(int deltaTimeInMs);

    /// <summary>What the scheduler calls.</summary>
    public abstract Handler TimingHandler { get; }

    public virtual void Cleanup() => Stop();

    /// <summary>The handler leaves its list at the start of the next tick of its kind; until then it may still be called.</summary>
    public abstract void Stop();
}
