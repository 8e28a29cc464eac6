using System.Text;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Engine.Device;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Reports;

/// <summary>Keeps everything that reaches the engine's log, headed by a description of the device, for a player's problem report.</summary>
public sealed class LogMonitor : BaseManager<LogMonitor>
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

    /// <summary>Keeps the entry as a line.</summary>
    public void LogHandler(string entry) => _logData.AppendLine(entry);

    /// <summary>Adds to the file as it stands, without a line break.</summary>
    public static void WriteLogLineToStaticLog(string msg) => File.AppendAllText(LogPath, msg);

    public static void ResetLogFile() => File.WriteAllText(LogPath, "");

    /// <summary>Writes all that was kept so far to the file and tells its path.</summary>
    public string Flush()
    {
        File.WriteAllText(LogPath, _logData.ToString());
        return LogPath;
    }
}
