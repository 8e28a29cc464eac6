namespace Vek.Core.Logging;

public enum LogType
{
    Info = 0,
    Warning = 1,
    Error = 2,
    Performance = 3,
}

/// <summary>Log filters and outputs. Thread-safe.</summary>
public sealed class LogSettings
{
    private static readonly Lock Sync = new();

    private bool _isInfoEnabled = true;
    private bool _isErrorEnabled = true;
    private bool _isWarningEnabled = true;
    private bool _isFileWriterEnabled = true;
    private bool _isConsoleWriterEnabled = true;
    private int _logLevel = 2;

    /// <summary>Enables info and performance messages.</summary>
    public bool IsInfoEnabled
    {
        get => Read(ref _isInfoEnabled);
        set => Write(ref _isInfoEnabled, value);
    }

    public bool IsErrorEnabled
    {
        get => Read(ref _isErrorEnabled);
        set => Write(ref _isErrorEnabled, value);
    }

    public bool IsWarningEnabled
    {
        get => Read(ref _isWarningEnabled);
        set => Write(ref _isWarningEnabled, value);
    }

    public bool IsFileWriterEnabled
    {
        get => Read(ref _isFileWriterEnabled);
        set => Write(ref _isFileWriterEnabled, value);
    }

    public bool IsConsoleWriterEnabled
    {
        get => Read(ref _isConsoleWriterEnabled);
        set => Write(ref _isConsoleWriterEnabled, value);
    }

    /// <summary>The highest verbosity that is logged: 0 normal, 1 detailed, 2 verbose.</summary>
    public int LogLevel
    {
        get => Read(ref _logLevel);
        set => Write(ref _logLevel, value);
    }

    private static T Read<T>(ref T field)
    {
        lock (Sync)
            return field;
    }

    private static void Write<T>(ref T field, T value)
    {
        lock (Sync)
            field = value;
    }
}
