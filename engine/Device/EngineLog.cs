using Vek.Engine.Hosting;

namespace Vek.Engine.Device;

/// <summary>The kinds of lines in the engine's log, with the numbers that problem reports use.</summary>
public enum EngineLogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>The engine's own log: it goes to the console and, on the main thread, to whoever listens.</summary>
public static class EngineLog
{
    /// <summary>Gets the text, the stack trace (empty for warnings and plain lines) and the kind of each line.</summary>
    public static event Action<string, string, EngineLogKind>? Written;

    public static void Info(string text) => Write(EngineLogKind.Log, text, "");

    public static void Warning(string text) => Write(EngineLogKind.Warning, text, "");

    public static void Error(string text) => Write(EngineLogKind.Error, text, Environment.StackTrace);

    public static void Exception(Exception failure) => Write(EngineLogKind.Exception, failure.Message, failure.StackTrace ?? "");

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

    /// <summary>A failure goes to the console only: in the log it would come back to the listener that failed.</summary>
    private static void Notify(string text, string stackTrace, EngineLogKind kind)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(text, stackTrace, kind);
            }
            catch (Exception failure)
            {
                Console.WriteLine($"A listener of the log failed: {failure}");
            }
        }
    }
}
