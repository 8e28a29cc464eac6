using Vek.Core.Registry;

namespace Vek.Core.Configuration;

/// <summary>Process-wide registry of config storages, by user category. Lock order: collection, collector, storage.</summary>
public sealed class ConfigStorageCollection
{
    public static readonly ConfigStorageCollection Instance = new();

    private readonly Lock _lockObject = new();
    private readonly List<IStorageCollector> _storageCollectors = [];

    private ConfigStorageCollection()
    {
        Reset();
        ProcessState.OnReset(Reset);
    }

    /// <summary>Resets the registry to a single empty collector for the default category. For tests only.</summary>
    public void Reset()
    {
        lock (_lockObject)
        {
            _storageCollectors.Clear();
            AddCategory(UserCategory.Default);
        }
    }

    public IStorageCollector? GetStorageCollector(UserCategory categoryIndex)
    {
        lock (_lockObject)
            return _storageCollectors.Find(collector => collector.CategoryId == categoryIndex);
    }

    /// <summary>Runs an action on each collector in registration order, while holding the lock.</summary>
    public void ForEachStorageCollector(Action<IStorageCollector> action)
    {
        lock (_lockObject)
        {
            foreach (var collector in _storageCollectors)
                action(collector);
        }
    }

    public void AddCategory(UserCategory categoryId)
    {
        lock (_lockObject)
        {
            if (_storageCollectors.Exists(collector => collector.CategoryId == categoryId))
                throw new ArgumentException($"category {categoryId.GetName()} has a collector already");

            _storageCollectors.Add(new ConfigStorageCollector(categoryId));
        }
    }
}
