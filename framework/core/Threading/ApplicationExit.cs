using Vek.Core.Logging;

namespace Vek.Core.Threading;

/// <summary>
/// What must happen before the process ends. The client scheduler runs it when the player quits; everywhere else the process's own
/// exit does. Each handler is called once.
/// </summary>
public static class ApplicationExit
{
    static ApplicationExit() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Run();

    /// <summary>For services that end in good order: they may still use their threads.</summary>
    public static event Action? OnExit;

    /// <summary>For the threads themselves, after every service has ended.</summary>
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
            catch (Exception failure)
            {
                Log.Error("application exit :: a handler failed");
                Log.Error(failure);
            }
        }
    }
}
