namespace Vek.Core.Registry;

/// <summary>A lazily created, thread-safe singleton.</summary>
public class StaticSingleton<T>
    where T : class, new()
{
    private static readonly Lock Creation = new();
    private static T? _instance;

    public static T Instance => _instance ?? Create();

    /// <summary>Discards the instance, so that the next access creates a new one.</summary>
    public static void ResetInstance() => _instance = null;

    private static T Create()
    {
        lock (Creation)
        {
            ProcessState.OnReset(ResetInstance); // first, so that what the instance registers is cleared before it
            return _instance ??= new T();
        }
    }
}

/// <summary>A lazily created, thread-safe singleton exposed through an interface.</summary>
public class StaticSingleton<I, T>
    where I : class
    where T : class, I, new()
{
    private static readonly Lock Creation = new();
    private static T? _instance;

    public static I Instance => _instance ?? Create();

    public static void ResetInstance() => _instance = null;

    private static T Create()
    {
        lock (Creation)
        {
            ProcessState.OnReset(ResetInstance); // first, so that what the instance registers is cleared before it
            return _instance ??= new T();
        }
    }
}
