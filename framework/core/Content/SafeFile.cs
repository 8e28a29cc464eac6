using System.Text;
using Vek.Core.Logging;

namespace Vek.Core.Content;

/// <summary>Fault-tolerant reading and atomic writing of text files.</summary>
public static class SafeFile
{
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

        File.Move(fresh, path, overwrite: true);
    }
}
