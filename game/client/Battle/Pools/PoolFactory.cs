using Vek.Core.Pools;
using Vek.Engine.Objects;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Battle.Pools;

public static class PoolFactory
{
    /// <summary>Creates a pool that keeps at most <paramref name="poolSize"/> idle objects, and fills it with the preloaded ones.</summary>
    public static SceneObjectPool<T> CreatePool<T>(string template, int poolSize, int preloadSize) where T : Component, IPoolable
    {
        var pool = new SceneObjectPool<T>(template, poolSize);
        pool.Preload(preloadSize);
        return pool;
    }
}
