using Vek.Engine.Hosting;

namespace Vek.Engine.Device;

/// <summary>The kinds of log entry. Problem reports use these numbers.</summary>
public enum EngineLogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>The engine's log. Entries go to the console and, on the main thread, to the listeners of <see cref="Written"/>.</summary>
public static class EngineLog
{
    /// <summary>Raised with each entry's text, stack trace (empty for warnings and info) and kind.</summary>
    public static event Action<string, string, EngineLogKind>? Written;

    public static void Info(string text) => Write(EngineLogKind.Log, text, "");

    public static void Warning(string text) => Write(EngineLogKind.Warning, text, "");

    public static void Error(string text) => Write(EngineLogKind.Error, text, Environment.StackTrace);

    public static void Exception(Exception exception) => Write(EngineLogKind.Exception, exception.Message, exception.StackTrace ?? "");

    private static void Write(EngineLogKind kind, string text, string stackTrace)
    {
        Console.WriteLine(text);
        if (Written == null)
            return;

        var mainThread = EngineHost.Current?.MainThread;
        if (mainThread == null || mainThread.IsCurrent)
            Notify(text, stackTrace, kind);
        else
            mainThread.Post(_ => Notify(text, stackTrace, kind), null);
    }

    /// <summary>A listener's exception goes to the console only: logging it would call the failing listener again.</summary>
    private static void Notify(string text, string stackTrace, EngineLogKind kind)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(text, stackTrace, kind);
            }
            catch (Exception exception)
            {
                Console.WriteLine($"A listener of the log failed: {exception}");
            }
        }
    }
}
