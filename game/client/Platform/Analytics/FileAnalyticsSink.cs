using Newtonsoft.Json;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>
/// Appends analytics to a file on this machine, one JSON object a line. A full file replaces the previous one (".old"), so that the two
/// never hold much more than twice <paramref name="maxBytes"/>.
/// </summary>
public sealed class FileAnalyticsSink(string path, long maxBytes = 512 * 1024) : IAnalyticsSink
{
    private bool _hasFailed;

    public void SetUserId(string userId) => Write("user", new { user_id = userId });

    public void SetCrashMetadata(IReadOnlyDictionary<string, string> metadata) => Write("metadata", metadata);

    public void Send(string eventName, IReadOnlyDictionary<string, object> parameters) => Write(eventName, parameters);

    private void Write(string name, object parameters)
    {
        if (_hasFailed)
            return;

        try
        {
            if (new FileInfo(path) is { Exists: true } file && file.Length >= maxBytes)
                File.Move(path, path + ".old", overwrite: true);

            File.AppendAllText(path, JsonConvert.SerializeObject(new { time = Clock.UtcNow, name, parameters }) + "\n");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            _hasFailed = true;
            Log.Error($"analytics :: can't write {path}, analytics are off until the next start: {exception.Message}");
        }
    }
}
