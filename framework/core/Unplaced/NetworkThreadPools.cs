using Vek.Core.Threading;

namespace Vek.Core.Unplaced;

/// <summary>Thread pool for the work of server peers. The peer ID is the index, so each peer's operations run in order.</summary>
public static class NetworkOperationThreadPool
{
    private static readonly ConfigurablePool Pool =
        new("operation_thread_pool", false, "network operation thread pool :: not configurated");

    /// <summary>Creates a new pool. A previous pool keeps running its queued work.</summary>
    public static void ConfiguratePool(int count) => Pool.Configurate(count);

    public static void AddOperation(int index, Action operation) => Pool.AddOperation(index, operation);
}

/// <summary>Thread pool for blocking reads. A thread that appears stuck is replaced.</summary>
public static class NetworkReadThreadPool
{
    private static readonly ConfigurablePool Pool = new("read_thread_pool", true, "network read thread pool :: not configurated");

    public static void ConfiguratePool(int count) => Pool.Configurate(count);

    public static void AddOperation(int index, Action operation) => Pool.AddOperation(index, operation);
}

/// <summary>Thread pool for blocking writes.</summary>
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
