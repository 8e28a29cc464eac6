using System.Diagnostics;

namespace Vek.Core.Threading;

/// <summary>Asserts that code runs on the client's main thread. Active only in builds that define ASSERT_THREADS.</summary>
public static class ThreadAssert
{
    private static int _mainThreadId;

    public static void SetMainThread() => _mainThreadId = Environment.CurrentManagedThreadId;

    [Conditional("ASSERT_THREADS")]
    public static void AssertMainThread()
    {
        var threadId = Environment.CurrentManagedThreadId;
        if (_mainThreadId != 0 && _mainThreadId != threadId)
            throw new InvalidOperationException($"Called on thread {threadId}; the main thread is {_mainThreadId}.");
    }
}
