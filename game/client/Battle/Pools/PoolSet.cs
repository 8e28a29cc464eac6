using Vek.Core.Logging;
using Vek.Core.Pools;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Battle.Pools;

/// <summary>The pools of one factory, by template name.</summary>
internal sealed class PoolSet<T> where T : Component, IPoolable
{
    private readonly Dictionary<string, SceneObjectPool<T>> _pools = [];

    /// <summary>Adds a pool. A missing template is logged once here; its objects are then simply not shown.</summary>
    public void Add(string template, int size, int preload)
    {
        if (ObjectTemplates.Has(template))
            _pools[template] = PoolFactory.CreatePool<T>(template, size, preload);
        else
            Log.Error($"pool factory :: no template {template}");
    }

    public SceneObjectPool<T>? Find(string template) => _pools.GetValueOrDefault(template);

    public void Cleanup()
    {
        foreach (var pool in _pools.Values)
            pool.Cleanup();
    }
}
