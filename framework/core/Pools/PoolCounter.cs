namespace Vek.Core.Pools;

/// <summary>
/// Runs an action when the last holder lets go; a release without any holder runs it at once. The holders share one thread.
/// </summary>
public class PoolCounter(Action onRelease) : IPoolCounter
{
    private readonly Action _onRelease = onRelease;
    private int _counter;

    public int Counter => _counter;

    /// <summary>A mark for the owner; the counter does not read it.</summary>
    public bool IsPoolElement { get; set; }

    public virtual void Retain() => _counter++;

    public virtual void Release()
    {
        if (--_counter > 0)
            return;

        _counter = 0;
        _onRelease();
    }
}
