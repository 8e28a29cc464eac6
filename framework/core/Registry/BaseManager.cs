namespace Vek.Core.Registry;

/// <summary>
/// Gives a manager its accessor: a <c>FriendManager : BaseManager&lt;FriendManager&gt;</c> is reached as <c>FriendManager.Instance</c>.
/// </summary>
public abstract class BaseManager<T> : IBaseManager
    where T : class, IBaseManager, new()
{
    private static T? _instance;

    /// <summary>The registered manager. Fails while the type is not in the <see cref="GlobalContext"/>.</summary>
    public static T Instance => _instance ?? Bind();

    /// <summary>True once the accessor is bound, by registration or by its first use.</summary>
    public static bool IsInitialized => _instance != null;

    public void UpdateContextInstance() => Bind();

    private static T Bind() => _instance = GlobalContext.Instance.Bind<T>(() => _instance = null);
}

/// <summary>The same, publishing the manager through an interface. It is registered and looked up by its own type.</summary>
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
