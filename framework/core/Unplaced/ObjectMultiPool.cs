using Vek.Core.Pools;

namespace Vek.Core.Unplaced;

/// <summary>One lazily created pool per key. Not thread-safe, although the individual pools are.</summary>
public sealed class ObjectMultiPool<TObject, TParam, TIdentifier>(
    ObjectMultiPool<TObject, TParam, TIdentifier>.GetPoolSizeDelegate getPoolSize)
    where TIdentifier : notnull
{
    private readonly Dictionary<TIdentifier, ObjectPool<TObject, TParam>> _pools = [];
    private readonly GetPoolSizeDelegate _getPoolSize = getPoolSize;

    /// <summary>Returns the capacity of the pool for a key.</summary>
    public delegate int GetPoolSizeDelegate(TIdentifier poolIdentifier);

    // Callbacks for pools created from now on; existing pools are not affected.
    public Func<TObject>? Constructor { get; set; }

    public ObjectPool<TObject, TParam>.CreateDelegateWithParam? ConstructorWithParam { get; set; }

    public Action<TObject>? Enabler { get; set; }

    public Action<TObject>? Disabler { get; set; }

    public Action<TObject>? Destoyer { get; set; }

    public ObjectPool<TObject, TParam> GetPool(TIdentifier identifier)
    {
        if (_pools.TryGetValue(identifier, out var pool))
            return pool;

        pool = new ObjectPool<TObject, TParam>(_getPoolSize(identifier))
        {
            Constructor = Constructor,
            ConstructorWithParam = ConstructorWithParam,
            Enabler = Enabler,
            Disabler = Disabler,
            Destoyer = Destoyer,
        };
        _pools.Add(identifier, pool);
        return pool;
    }

    public TObject Acquire(TIdentifier identifier) => GetPool(identifier).Acquire();

    public TObject Acquire(TIdentifier identifier, TParam param) => GetPool(identifier).Acquire(param);

    public void Release(TIdentifier identifier, TObject obj) => GetPool(identifier).Release(obj);
}
