namespace Vek.Core.Registry;

/// <summary>
/// Base class that gives a manager a static accessor: <c>FriendManager : BaseManager&lt;FriendManager&gt;</c> is available as
/// <c>FriendManager.Instance</c>.
/// </summary>
public abstract class BaseManager<T> : IBaseManager
    where T : class, IBaseManager, new()
{
    private static T? _instance;

    /// <summary>The registered manager. Throws if the type has not been added to the <see cref="GlobalContext"/>.</summary>
    public static T Instance => _instance ?? Bind();

    /// <summary>True once <see cref="Instance"/> is bound, by registration or by first use.</summary>
    public static bool IsInitialized => _instance != null;

    public void UpdateContextInstance() => Bind();

    private static T Bind() => _instance = GlobalContext.Instance.Bind<T>(() => _instance = null);
}

/// <summary>
/// Base class for a manager whose static accessor exposes an interface. It is registered and looked up by its concrete type.
/// </summary>
public abstract class BaseManager<I, T> : IBaseManager
    where I : class
    where T : class, I, IBaseManager, new()
{
    private static T? _instance;

    public static I Instance => _instance ?? Bind();

    public static bool IsInitialized => _instance != null;

    public void UpdateContextInstance() => Bind();

    private static T Bind() => _instance = GlobalContext.Instance.Bind<T>(() => _instance = null);
}
