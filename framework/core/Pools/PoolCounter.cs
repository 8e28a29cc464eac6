namespace Vek.Core.Pools;

/// <summary>
/// Runs an action when the last holder lets go; a release without any holder runs it at once. Holders may be on different threads.
/// </summary>
public class PoolCounter(Action onRelease) : IPoolCounter
{
    private readonly Action _onRelease = onRelease;
    private int _counter;

    public int Counter => _counter;

    /// <summary>A mark for the owner; the counter does not read it.</summary>
    public bool IsPoolElement { get; set; }

    public virtual void Retain() => Interlocked.Increment(ref _counter);

    public virtual void Release()
    {
        var holders = Interlocked.Decrement(ref _counter);
        if (holders > 0)
            return;

        if (holders < 0)
            Interlocked.Increment(ref _counter); // nobody held it

        _onRelease();
    }
}
