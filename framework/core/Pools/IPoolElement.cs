namespace Vek.Core.Pools;

/// <summary>An object that a <see cref="PoolContainer{TValue}"/> may keep.</summary>
public interface IPoolElement
{
    /// <summary>The object was made by a pool and may go back into it.</summary>
    bool IsPoolElement { get; set; }

    /// <summary>Objects of this kind may be pooled at all.</summary>
    bool IsPoolable { get; }
}

/// <summary>
/// Counts the holders of a shared object. Whoever keeps it beyond the call that brought it retains it, and releases it once.
/// </summary>
public interface IPoolCounter
{
    void Retain();

    void Release();
}

/// <summary>The steps of a pooled scene object.</summary>
public interface IPoolable
{
    void Enable();

    void Disable();

    void Destroy();
}
