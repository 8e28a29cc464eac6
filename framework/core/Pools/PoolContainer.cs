using System.Collections.Concurrent;
using Vek.Core.Logging;

namespace Vek.Core.Pools;

/// <summary>One pool for each concrete type, for objects that know whether a pool made them. Safe from any thread.</summary>
public sealed class PoolContainer<TValue>(bool isLogsEnabled, int poolSize)
    where TValue : class, IPoolElement
{
    private readonly ConcurrentDictionary<Type, ObjectPool<TValue>> _pools = []; // each with a lock of its own
    private readonly int _poolSize = poolSize;

    /// <summary>Tells what happens to every object; present only when logging was asked for.</summary>
    public PoolContainerDebugger? PoolContainerDebugger { get; } = isLogsEnabled ? new PoolContainerDebugger() : null;

    /// <summary>An idle T, or a new one marked as a pool element.</summary>
    public T GetValue<T>()
        where T : class, TValue, new() =>
        Acquire<T>(_pools.TryGetValue(typeof(T), out var pool) ? pool : AddPool(typeof(T), CreateDelegate<T>));

    /// <summary>
    /// The same for types that need more than a plain constructor. The function must make exactly a T and mark it as a pool element,
    /// or it cannot come back. The function given first stays in force for the type.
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

    /// <summary>Hands an object back to the pool of its own type. What no pool made is not kept.</summary>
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

    /// <summary>Drops every idle object.</summary>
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
