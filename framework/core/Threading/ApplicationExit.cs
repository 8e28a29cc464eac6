using Vek.Core.Logging;

namespace Vek.Core.Threading;

/// <summary>
/// Shutdown hooks, each invoked once. The client scheduler runs them when the player quits; otherwise they run on process exit.
/// </summary>
public static class ApplicationExit
{
    static ApplicationExit() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Run();

    /// <summary>Raised first, for graceful shutdown of services while their threads are still running.</summary>
    public static event Action? OnExit;

    /// <summary>Raised after <see cref="OnExit"/>, to stop the threads.</summary>
    internal static event Action? OnThreadsExit;

    public static void Run()
    {
        RunAll(Interlocked.Exchange(ref OnExit, null));
        RunAll(Interlocked.Exchange(ref OnThreadsExit, null));
    }

    private static void RunAll(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                Log.Error("application exit :: a handler failed");
                Log.Error(exception);
            }
        }
    }
}
