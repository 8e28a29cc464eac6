using System.Text;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Engine.Device;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Reports;

/// <summary>Collects a device description and all engine log output for a player's problem report.</summary>
public sealed class LogMonitor : BaseManager<LogMonitor>, IDisposable
{
    private readonly StringBuilder _logData = new();

    public LogMonitor()
    {
        LogHandler($"Version: {DeviceInfo.ApplicationVersion}\r\n");
        LogHandler($"OS: {DeviceInfo.OperatingSystem}\r\n");
        LogHandler($"Device: {DeviceInfo.Model}\r\n");
        LogHandler($"Processor: {DeviceInfo.Processor}\r\n");
        LogHandler($"Memory: {DeviceInfo.MemoryMegabytes} Mb\r\n");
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
    public void LogHandler(string entry) => _logData.AppendLine(entry);

    /// <summary>Appends text directly to the log file, without a line break.</summary>
    public static void WriteLogLineToStaticLog(string msg) => File.AppendAllText(LogPath, msg);

    public static void ResetLogFile() => File.WriteAllText(LogPath, "");

    /// <summary>Writes the collected log to the file and returns its path.</summary>
    public string Flush()
    {
        File.WriteAllText(LogPath, _logData.ToString());
        return LogPath;
    }

    /// <summary>Stops collecting.</summary>
    public void Dispose() => EngineLog.Written -= OnLogCallBack;
}
