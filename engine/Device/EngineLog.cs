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
        var listeners = Written;
        if (listeners == null)
            return;

        var mainThread = EngineHost.Current?.MainThread;
        if (mainThread == null || mainThread.IsCurrent)
            listeners(text, stackTrace, kind);
        else
            mainThread.Post(_ => listeners(text, stackTrace, kind), null);
    }
}
