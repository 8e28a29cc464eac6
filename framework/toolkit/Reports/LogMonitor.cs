using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Engine.Device;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Reports;

/// <summary>Collects a device description and the latest engine log output for a player's problem report.</summary>
public sealed class LogMonitor : BaseManager<LogMonitor>, IDisposable
{
    /// <summary>The most characters of log output that are kept. The oldest entries go first.</summary>
    public const int MaxLength = 500_000;

    private readonly string _header;
    private readonly Queue<string> _logData = new();
    private int _length;

    public LogMonitor()
    {
        _header = string.Join(
            Environment.NewLine,
            $"Version: {DeviceInfo.ApplicationVersion}\r\n",
            $"OS: {DeviceInfo.OperatingSystem}\r\n",
            $"Device: {DeviceInfo.Model}\r\n",
            $"Processor: {DeviceInfo.Processor}\r\n",
            $"Memory: {DeviceInfo.MemoryMegabytes} Mb\r\n");
        EngineLog.Written += OnLogCallBack;
    }

    public static string LogPath => Path.Combine(UserFolder.Files, "staticlog.txt");

    public void OnLogCallBack(string condition, string stackTrace, EngineLogKind type)
    {
        var line = $"{type} {Clock.Source.GetLocalNow().DateTime} Message: {condition}";
        LogHandler(stackTrace.Length == 0 ? line : $"{line}{Environment.NewLine} Stack:{stackTrace}{Environment.NewLine}");
        if (type is EngineLogKind.Error or EngineLogKind.Assert or EngineLogKind.Exception)
            LogHandler(Environment.NewLine + Environment.StackTrace + Environment.NewLine);
    }

    /// <summary>Appends a line to the collected log.</summary>
    public void LogHandler(string entry)
    {
        _logData.Enqueue(entry);
        _length += entry.Length;
        while (_length > MaxLength && _logData.Count > 1)
            _length -= _logData.Dequeue().Length;
    }

    /// <summary>Appends text directly to the log file, without a line break.</summary>
    public static void WriteLogLineToStaticLog(string msg) => File.AppendAllText(LogPath, msg);

    public static void ResetLogFile() => File.WriteAllText(LogPath, "");

    /// <summary>Writes the collected log to the file and returns its path.</summary>
    public string Flush()
    {
        File.WriteAllLines(LogPath, _logData.Prepend(_header));
        return LogPath;
    }

    /// <summary>Stops collecting.</summary>
    public void Dispose() => EngineLog.Written -= OnLogCallBack;
}
