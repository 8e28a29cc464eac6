namespace Vek.Core.Configuration;

/// <summary>The config storages of one user category, keyed by type.</summary>
public interface IStorageCollector
{
    UserCategory CategoryId { get; }

    bool IsInited { get; }

    T? GetStorage<T>() where T : class;

    /// <summary>Registers the storages. Call once: the set of storage types is fixed afterwards.</summary>
    void InitConfigStorages(IEnumerable<IConfigStorage> storages);

    /// <summary>Creates an unregistered storage of the type. Returns null if the type is not an instantiable storage.</summary>
    IConfigStorage? GetEmptyStorage(Type type);

    IConfigStorage? GetStorage(Type storageType);

    /// <summary>Returns a new list of the storage types, in registration order.</summary>
    List<Type> GetStorageTypes();

    /// <summary>Replaces the storage of a registered type. Returns false if the type is not registered.</summary>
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
