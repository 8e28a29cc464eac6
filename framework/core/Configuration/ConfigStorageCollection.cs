namespace Vek.Core.Configuration;

/// <summary>
/// The one place where a process keeps its configuration storages. Locks are always taken in this order: collection,
/// collector, storage.
/// </summary>
public sealed class ConfigStorageCollection
{
    public static readonly ConfigStorageCollection Instance = new();

    private readonly Lock _lockObject = new();
    private readonly List<IStorageCollector> _storageCollectors = [];

    private ConfigStorageCollection() => Reset();

    /// <summary>Back to one empty collector, that of the default category. For tests: a running game keeps what it has.</summary>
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

    /// <summary>In the order in which the categories were added; the collection is locked meanwhile.</summary>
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
