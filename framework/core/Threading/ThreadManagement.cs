using Vek.Core.Collections;

namespace Vek.Core.Threading;

/// <summary>Creates the process's thread pools and stops them on exit.</summary>
public static class ThreadManagement
{
    private static readonly Lock Sync = new(); // taken before the lock of a pool's worker, never after it
    private static readonly List<IThreadPool> RegisteredThreadPools = [];
    private static ThreadPoolCreatingDelegate? _customCreatingDelegate;

    static ThreadManagement() => ApplicationExit.OnThreadsExit += TerminateAll;

    public delegate IThreadPool ThreadPoolCreatingDelegate(string name, int threadCount, bool canSubstitute);

    /// <summary>The number of pools that have been created and not yet stopped.</summary>
    public static int PoolsCount
    {
        get
        {
            lock (Sync)
                return RegisteredThreadPools.Count;
        }
    }

    /// <summary>Creates a new pool on every call, even if one with that name exists.</summary>
    public static IThreadPool GetThreadPool(string name, int threadCount, bool canSubstitute) =>
        Register(_customCreatingDelegate?.Invoke(name, threadCount, canSubstitute) ?? new ThreadPool(name, threadCount, canSubstitute));

    /// <summary>
    /// Creates a pool whose operations run on <see cref="SharedThreads"/>, so they shouldn't block. Each of its queues is run in order.
    /// </summary>
    public static IThreadPool GetSharedThreadPool(string name, int queueCount) =>
        Register(_customCreatingDelegate?.Invoke(name, queueCount, false) ?? new SharedThreadPool(name, queueCount));

    /// <summary>Sets the factory for pools created from now on. Pass null to restore real thread pools.</summary>
    public static void RegisterCustomThreadPool(ThreadPoolCreatingDelegate? customDelegate) => _customCreatingDelegate = customDelegate;

    public static void TerminateAll()
    {
        lock (Sync)
        {
            foreach (var pool in RegisteredThreadPools.ToArray())
                pool.Stop();

            RegisteredThreadPools.Clear();
        }
    }

    private static IThreadPool Register(IThreadPool pool)
    {
        lock (Sync)
            RegisteredThreadPools.Add(pool);

        pool.OnDispose += OnDisposeThreadPool;
        return pool;
    }

    private static void OnDisposeThreadPool(IThreadPool pool)
    {
        lock (Sync)
            RegisteredThreadPools.FastRemove(pool);

        pool.OnDispose -= OnDisposeThreadPool;
    }
}
