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
            return File.Exists(path) ? File.ReadAllText(path) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {exception.Message}");
            return null;
        }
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

        Replace(path, fresh);
    }

    /// <summary>Windows refuses this while another process reads one of the files, as a virus scanner does with a new one.</summary>
    private static void Replace(string path, string fresh)
    {
        for (var retries = OperatingSystem.IsWindows() ? MaxRetries : 0; ; retries--)
        {
            try
            {
                File.Move(fresh, path, overwrite: true);
                return;
            }
            catch (Exception exception) when (retries > 0 && exception is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(RetryDelay);
            }
        }
    }
}
