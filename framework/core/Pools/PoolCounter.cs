namespace Vek.Core.Pools;

/// <summary>
/// Thread-safe reference counter that runs a callback when the count drops to zero. Releasing at zero also runs the callback.
/// </summary>
public class PoolCounter(Action onRelease) : IPoolCounter
{
    private readonly Action _onRelease = onRelease;
    private int _counter;

    public int Counter => _counter;

    /// <summary>A flag for the owner's use. The counter ignores it.</summary>
    public bool IsPoolElement { get; set; }

    public virtual void Retain() => Interlocked.Increment(ref _counter);

    public virtual void Release()
    {
        var holders = Interlocked.Decrement(ref _counter);
        if (holders > 0)
            return;

        if (holders < 0)
            Interlocked.Increment(ref _counter); // released without a retain

        _onRelease();
    }
}
