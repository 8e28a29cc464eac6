namespace Vek.Core.Configuration;

/// <summary>The storages that serve one category of players, each under its own class.</summary>
public interface IStorageCollector
{
    UserCategory CategoryId { get; }

    bool IsInited { get; }

    T? GetStorage<T>() where T : class;

    /// <summary>Registers the storages, once; their classes are fixed from then on.</summary>
    void InitConfigStorages(IEnumerable<IConfigStorage> storages);

    /// <summary>A new storage of the class, registered nowhere; none when the class cannot be made or is no storage.</summary>
    IConfigStorage? GetEmptyStorage(Type type);

    IConfigStorage? GetStorage(Type storageType);

    /// <summary>A list of the caller's own, in the order of registration.</summary>
    List<Type> GetStorageTypes();

    /// <summary>Puts another storage under a registered class; false when the class is not registered.</summary>
    bool SetStorage(Type storageType, IConfigStorage storage);
}

public class ConfigStorageCollector(UserCategory categoryId) : IStorageCollector
{
    private readonly Lock _lockObject = new();
    private readonly OrderedDictionary<Type, IConfigStorage> _configStorages = [];
    private bool _isInited;

    public virtual UserCategory CategoryId => categoryId;

    public virtual bool IsInited
    {
        get
        {
            lock (_lockObject)
                return _isInited;
        }
    }

    public virtual T? GetStorage<T>() where T : class => GetStorage(typeof(T)) as T;

    public virtual void InitConfigStorages(IEnumerable<IConfigStorage> storages)
    {
        lock (_lockObject)
        {
            foreach (var storage in storages)
                _configStorages.Add(storage.GetType(), storage);

            _isInited = true;
        }
    }

    public virtual IConfigStorage? GetEmptyStorage(Type type) =>
        !type.IsAbstract && type.IsAssignableTo(typeof(IConfigStorage)) && type.GetConstructor([]) != null
            ? (IConfigStorage)Activator.CreateInstance(type)!
            : null;

    public virtual IConfigStorage? GetStorage(Type storageType)
    {
        lock (_lockObject)
            return _configStorages.GetValueOrDefault(storageType);
    }

    public virtual List<Type> GetStorageTypes()
    {
        lock (_lockObject)
            return [.. _configStorages.Keys];
    }

    public virtual bool SetStorage(Type storageType, IConfigStorage storage)
    {
        lock (_lockObject)
        {
            if (!_configStorages.ContainsKey(storageType))
                return false;

            _configStorages[storageType] = storage;
            return true;
        }
    }
}
