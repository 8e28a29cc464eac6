namespace Vek.Core.Registry;

/// <summary>A process-wide object, made on first use, and only once whoever asks first.</summary>
public class StaticSingleton<T>
    where T : class, new()
{
    private static readonly Lock Creation = new();
    private static T? _instance;

    public static T Instance => _instance ?? Create();

    /// <summary>The next use makes a fresh object.</summary>
    public static void ResetInstance() => _instance = null;

    private static T Create()
    {
        lock (Creation)
            return _instance ??= new T();
    }
}

/// <summary>The same, seen through an interface.</summary>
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
            return _instance ??= new T();
    }
}
