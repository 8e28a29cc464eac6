namespace Vek.Core.Logging;

/// <summary>The global, thread-safe logger.</summary>
public static class Log
{
    /// <summary>Sends messages to the <c>OnCustomLog</c> events. A severity without a subscriber still goes to the console.</summary>
    public static bool UseCustomLog;

    public static bool PrintTimestamp;

    /// <summary>Appends a stack trace to every message of <see cref="Error(string, int, bool)"/>.</summary>
    public static bool UseForceStacktrace;

    public static bool UseSeparatedErrorFile;

    public static bool UsePerformanceFile;

    public static event Action<string>? OnCustomLogInfo;

    public static event Action<string>? OnCustomLogError;

    public static event Action<string>? OnCustomLogWarning;

    public static LogSettings Settings { get; } = new();

    /// <summary>
    /// Starts logging to dated files based on <paramref name="path"/>. An <paramref name="hourGrouping"/> of 1 to 23 is the hours per file;
    /// any other value gives one file per day.
    /// </summary>
    public static void SetLogFile(string path, int hourGrouping) => LogWriter.SetLogFile(path, hourGrouping);

    public static void Info(string msg, int logLevel = 0)
    {
        if (IsProduced(Settings.IsInfoEnabled, logLevel))
            Produce(LogType.Info, msg);
    }

    public static void Warning(string msg, int logLevel = 0)
    {
        if (IsProduced(Settings.IsWarningEnabled, logLevel))
            Produce(LogType.Warning, msg);
    }

    public static void Error(string msg, int logLevel = 0, bool stacktrace = false)
    {
        if (IsProduced(Settings.IsErrorEnabled, logLevel))
            Produce(LogType.Error, stacktrace || UseForceStacktrace ? msg + LogFormatter.StackTrail() : msg);
    }

    /// <summary>
    /// Logs an error that a peer caused. <see cref="UseForceStacktrace"/> doesn't apply: the trace would only lead to the caller.
    /// </summary>
    public static void PeerError(string msg)
    {
        if (IsProduced(Settings.IsErrorEnabled, logLevel: 0))
            Produce(LogType.Error, msg);
    }

    /// <summary>Logs an exception and each of its inner exceptions, outermost first.</summary>
    public static void Error(Exception ex, int logLevel = 0)
    {
        if (!IsProduced(Settings.IsErrorEnabled, logLevel))
            return;

        for (var current = ex; current != null; current = current.InnerException)
            Produce(LogType.Error, LogText.Escape(current.Message, LogText.MaxDetailLength) + "\n" + current.StackTrace);
    }

    public static void Assert(bool condition, string msg, int logLevel = 0)
    {
        if (!condition)
            Error(msg, logLevel);
    }

    public static void Performance(string msg, int logLevel = 0)
    {
        if (IsProduced(Settings.IsInfoEnabled, logLevel))
            Produce(LogType.Performance, msg);
    }

    private static bool IsProduced(bool isKindEnabled, int logLevel) =>
        isKindEnabled && Settings.LogLevel >= logLevel && (logLevel > 0 || LogBudget.TrySpend());

    private static void Produce(LogType type, string msg)
    {
        var text = LogFormatter.Format(msg);
        Action<string>? sink;
        switch (type)
        {
            case LogType.Warning:
                text = "[Warning] " + text;
                sink = OnCustomLogWarning;
                break;
            case LogType.Error:
                text = "[Error] " + text;
                sink = OnCustomLogError;
                break;
            default:
                sink = OnCustomLogInfo;
                break;
        }

        if (UseCustomLog && sink != null)
            sink(text);
        else if (Settings.IsConsoleWriterEnabled)
            Console.WriteLine(text);

        if (Settings.IsFileWriterEnabled)
            LogWriter.Write(text, type);
    }
}
