using Vek.Core.Collections;

namespace Vek.Core.Threading;

/// <summary>Makes the thread pools of the process, and stops them with it.</summary>
public static class ThreadManagement
{
    private static readonly Lock Sync = new(); // taken before the lock of a pool's worker, never after it
    private static readonly List<IThreadPool> RegisteredThreadPools = [];
    private static ThreadPoolCreatingDelegate? _customCreatingDelegate;

    static ThreadManagement() => ApplicationExit.OnThreadsExit += TerminateAll;

    public delegate IThreadPool ThreadPoolCreatingDelegate(string name, int threadCount, bool canSubstitute);

    /// <summary>Pools that were handed out and have not stopped yet.</summary>
    public static int PoolsCount
    {
        get
        {
            lock (Sync)
                return RegisteredThreadPools.Count;
        }
    }

    /// <summary>A new pool on every call, also for a name that exists.</summary>
    public static IThreadPool GetThreadPool(string name, int threadCount, bool canSubstitute)
    {
        var pool = _customCreatingDelegate?.Invoke(name, threadCount, canSubstitute) ?? new ThreadPool(name, threadCount, canSubstitute);
        lock (Sync)
            RegisteredThreadPools.Add(pool);

        pool.OnDispose += OnDisposeThreadPool;
        return pool;
    }

    /// <summary>Pools asked for from now on come from this function; none restores pools with threads of their own.</summary>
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

    private static void OnDisposeThreadPool(IThreadPool pool)
    {
        lock (Sync)
            RegisteredThreadPools.FastRemove(pool);

        pool.OnDispose -= OnDisposeThreadPool;
    }
}
