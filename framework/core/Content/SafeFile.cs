using System.Text;
using Vek.Core.Logging;

namespace Vek.Core.Content;

/// <summary>Fault-tolerant reading and atomic writing of text files.</summary>
public static class SafeFile
{
    private const int MaxRetries = 20;

    private static readonly TimeSpan RetryDelay = TimeSpan.FromMilliseconds(10);

    /// <summary>Returns a file's text, or null if the file is missing or unreadable. Read errors are logged.</summary>
    public static string? Find(string path)
    {
        try
        {
            return File.Exists(path) ? Read(path) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {exception.Message}");
            return null;
        }
    }

    /// <summary>Returns the text of a file that other processes may replace meanwhile.</summary>
    public static string Read(string path)
    {
        var text = "";
        Retry(() => text = File.ReadAllText(path));
        return text;
    }

    /// <summary>Replaces a file atomically, so a crash or a full disk leaves the old content intact.</summary>
    public static void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var fresh = path + ".new";
        using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write))
        {
            file.Write(Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }

        Retry(() => File.Move(fresh, path, overwrite: true));
    }

    /// <summary>
    /// Windows refuses to replace a file while another process reads it, as a virus scanner does, and to read one that is being replaced.
    /// </summary>
    private static void Retry(Action access)
    {
        for (var retries = OperatingSystem.IsWindows() ? MaxRetries : 0; ; retries--)
        {
            try
            {
                access();
                return;
            }
            catch (Exception exception) when (retries > 0 && exception is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(RetryDelay);
            }
        }
    }
}
