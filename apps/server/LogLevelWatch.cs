/*
 * Polls the settings file's write time on a timer and requests the log level again when that time
 * differs from the last one seen. The constructor requests the level it is given without parsing
 * the file; Update reads later levels from it, until Dispose stops the timer.
 */
using Grimtread.Server.Hosting;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Logging;

namespace Grimtread.ServerApp;

/// <summary>Applies the log level of the settings file, and applies it again within seconds when the file changes.</summary>
internal sealed class LogLevelWatch : IDisposable
{
    private static readonly TimeSpan Period = TimeSpan.FromSeconds(5);

    private readonly string _path;
    private readonly Timer _timer;
    private DateTime _writeTime;

    /// <param name="path">The settings file's absolute path.</param>
    public LogLevelWatch(string path, int level)
    {
        _path = path;
        _writeTime = File.GetLastWriteTimeUtc(path);
        ServerLogLevel.Request(level);
        _timer = new Timer(_ => Update(), null, Period, Period);
    }

    public void Dispose() => _timer.Dispose();

    private void Update()
    {
        // A missing file gives a fixed date in 1601 here instead of throwing, so a deletion counts
        // as a change and ends in the error below.
        var writeTime = File.GetLastWriteTimeUtc(_path);
        if (writeTime == _writeTime)
            return;

        // Stored before the read, so a broken file is reported once and tried again only after its
        // write time changes.
        _writeTime = writeTime;
        try
        {
            // A missing log_level counts as 0.
            var level = (int?)JObject.Parse(File.ReadAllText(_path))["log_level"] ?? 0;
            ServerLogLevel.Request(level);
            Log.Info($"settings :: {_path} has changed, log level = {level}, the other changes need a restart");
        }
        catch (Exception exception) when (exception is JsonException or FormatException or OverflowException or IOException
            or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"settings :: the log level is not changed, {_path} can't be read: {exception.Message}");
        }
    }
}
