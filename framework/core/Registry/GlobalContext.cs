namespace Vek.Core.Registry;

/// <summary>Marks a type that can be registered in the <see cref="GlobalContext"/>.</summary>
public interface IBaseManager;

/// <summary>
/// Service locator that owns one instance of each manager type for the lifetime of the process. Register managers on one thread at startup;
/// afterwards it is read-only.
/// </summary>
public sealed class GlobalContext : StaticSingleton<GlobalContext>
{
    private readonly Dictionary<Type, IBaseManager> _managers = [];
    private Action? _resetAccessors;

    public GlobalContext() => ProcessState.OnReset(static () => Instance.Reset());

    /// <summary>Creates a manager and registers it under exactly this type.</summary>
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

    /// <summary>Disposes and removes all managers, for tests. Their static accessors throw until they are added again.</summary>
    public void Reset()
    {
        foreach (var manager in _managers.Values)
            (manager as IDisposable)?.Dispose();

        _managers.Clear();
        _resetAccessors?.Invoke();
        _resetAccessors = null;
    }

    /// <summary>Returns the manager for a static accessor to cache. The callback runs on reset, to invalidate that cache.</summary>
    internal T Bind<T>(Action resetAccessor)
    {
        if (!Exist<T>())
            throw new InvalidOperationException("Manager is called before it added, T = " + typeof(T).FullName);

        _resetAccessors += resetAccessor;
        return Get<T>();
    }
}
