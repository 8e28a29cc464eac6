using System.Collections.Concurrent;
using Vek.Core.Logging;

namespace Vek.Core.Pools;

/// <summary>Thread-safe set of object pools, one per concrete type.</summary>
public sealed class PoolContainer<TValue>(bool isLogsEnabled, int poolSize)
    where TValue : class, IPoolElement
{
    private readonly ConcurrentDictionary<Type, ObjectPool<TValue>> _pools = []; // each with a lock of its own
    private readonly int _poolSize = poolSize;

    /// <summary>Traces pool activity. Null unless logging is enabled.</summary>
    public PoolContainerDebugger? PoolContainerDebugger { get; } = isLogsEnabled ? new PoolContainerDebugger() : null;

    /// <summary>Takes a T from its pool, or creates one and marks it as a pool element.</summary>
    public T GetValue<T>()
        where T : class, TValue, new() =>
        Acquire<T>(_pools.TryGetValue(typeof(T), out var pool) ? pool : AddPool(typeof(T), CreateDelegate<T>));

    /// <summary>
    /// Takes a T from its pool, or creates one with a factory. The factory must create exactly a T and mark it as a pool element, or the
    /// object can't be returned. The first factory passed for a type is used from then on.
    /// </summary>
    public T GetValue<T>(Func<TValue> createDelegate)
        where T : class, TValue =>
        Acquire<T>(_pools.TryGetValue(typeof(T), out var pool) ? pool : AddPool(typeof(T), createDelegate));

    public TValue CreateDelegate<T>()
        where T : class, TValue, new()
    {
        var value = new T { IsPoolElement = true };
        PoolContainerDebugger?.LogNewPoolElement(value);
        return value;
    }

    /// <summary>Returns an object to the pool of its type. Objects that weren't created by a pool are discarded.</summary>
    public void PutBack(TValue value)
    {
        var type = value.GetType();
        if (!value.IsPoolElement)
        {
            if (value.IsPoolable)
                Log.Error($"[PoolContainer] Object type not spawned through pool: {type.Name}");

            return;
        }

        var pool = _pools[type];
        if (!pool.Release(value))
            Log.Error($"[PoolContainer] Object will be destroyed: {type.Name} {pool.ObjectsAmount} / {pool.MaxSize}");

        PoolContainerDebugger?.LogReturn(value);
    }

    /// <summary>Discards all idle objects.</summary>
    public void Reset()
    {
        Log.Info("[PoolContainer] Clear pool");
        foreach (var pool in _pools.Values)
            pool.Reset();
    }

    private ObjectPool<TValue> AddPool(Type type, Func<TValue> createDelegate)
    {
        PoolContainerDebugger?.LogNewType(type);
        return _pools.GetOrAdd(type, new ObjectPool<TValue>(_poolSize)
        {
            Constructor = createDelegate,
            Destoyer = value => value.IsPoolElement = false,
        });
    }

    private T Acquire<T>(ObjectPool<TValue> pool)
        where T : class, TValue
    {
        var value = (T)pool.Acquire();
        PoolContainerDebugger?.LogAcquire(value);
        return value;
    }
}
