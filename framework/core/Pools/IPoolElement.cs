namespace Vek.Core.Pools;

/// <summary>An object that can be pooled in a <see cref="PoolContainer{TValue}"/>.</summary>
public interface IPoolElement
{
    /// <summary>True if this instance was created by a pool and can be returned to it.</summary>
    bool IsPoolElement { get; set; }

    /// <summary>True if this type supports pooling.</summary>
    bool IsPoolable { get; }
}

/// <summary>
/// Reference counting for a shared object. To keep it beyond the call that passed it, retain it and later release it once.
/// </summary>
public interface IPoolCounter
{
    void Retain();

    void Release();
}

/// <summary>Lifecycle callbacks of a pooled scene object.</summary>
public interface IPoolable
{
    void Enable();

    void Disable();

    void Destroy();
}
