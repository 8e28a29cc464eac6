namespace Vek.Core.Threading;

/// <summary>Work of the server's peers, with the peer's identifier as the index: one peer's operations run in the order queued.</summary>
public static class NetworkOperationThreadPool
{
    private static readonly ConfigurablePool Pool =
        new("operation_thread_pool", false, "network operation thread pool :: not configurated");

    /// <summary>Makes the pool anew; an earlier one goes on with what it has.</summary>
    public static void ConfiguratePool(int count) => Pool.Configurate(count);

    public static void AddOperation(int index, Action operation) => Pool.AddOperation(index, operation);
}

/// <summary>Blocking reads, whose thread is replaced when it seems stuck.</summary>
public static class NetworkReadThreadPool
{
    private static readonly ConfigurablePool Pool = new("read_thread_pool", true, "network read thread pool :: not configurated");

    public static void ConfiguratePool(int count) => Pool.Configurate(count);

    public static void AddOperation(int index, Action operation) => Pool.AddOperation(index, operation);
}

/// <summary>Blocking writes.</summary>
public static class NetworkWriteThreadPool
{
    private static readonly ConfigurablePool Pool = new("write_thread_pool", false, "network write thread pool :: not configurated");

    public static void ConfiguratePool(int count) => Pool.Configurate(count);

    public static void AddOperation(int index, Action operation) => Pool.AddOperation(index, operation);
}

internal sealed class ConfigurablePool(string name, bool canSubstitute, string notConfiguredMessage)
{
    private volatile IThreadPool? _pool;

    public void Configurate(int count) => _pool = ThreadManagement.GetThreadPool(name, count, canSubstitute);

    public void AddOperation(int index, Action operation) =>
        (_pool ?? throw new InvalidOperationException(notConfiguredMessage)).AddOperation(index, operation);
}
