namespace Vek.Core.Registry;

/// <summary>Marks a type that can be registered in the <see cref="GlobalContext"/>.</summary>
public interface IBaseManager;

/// <summary>
/// Owns the managers: one object for each type, made once and kept for the life of the process. Managers are registered at start-up,
/// on one thread; afterwards everybody only reads.
/// </summary>
public sealed class GlobalContext : StaticSingleton<GlobalContext>
{
    private readonly Dictionary<Type, IBaseManager> _managers = [];
    private Action? _forgetAccessors;

    /// <summary>Makes the manager and registers it under exactly this type.</summary>
    public void Add<T>()
        where T : class, IBaseManager, new()
    {
        var manager = new T();
        _managers.Add(typeof(T), manager);
        (manager as BaseManager<T>)?.UpdateContextInstance();
    }

    /// <summary>True when a manager is registered under exactly this type; one of a derived type does not count.</summary>
    public bool Exist<T>() => _managers.ContainsKey(typeof(T));

    public T Get<T>()
    {
        if (_managers.TryGetValue(typeof(T), out var manager))
            return (T)manager;

        throw new ArgumentException("Manager not found: " + typeof(T).FullName);
    }

    /// <summary>Forgets every manager, for tests; the accessors fail again until their manager is added anew.</summary>
    public void Reset()
    {
        _managers.Clear();
        _forgetAccessors?.Invoke();
        _forgetAccessors = null;
    }

    /// <summary>The manager, for an accessor that will keep it until the action is called.</summary>
    internal T Bind<T>(Action forget)
    {
        if (!Exist<T>())
            throw new InvalidOperationException("Manager is called before it added, T = " + typeof(T).FullName);

        _forgetAccessors += forget;
        return Get<T>();
    }
}
