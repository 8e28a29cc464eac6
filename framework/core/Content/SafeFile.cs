using System.Text;
using Vek.Core.Logging;

namespace Vek.Core.Content;

/// <summary>Texts on disk, for programs that go on whatever the disk does.</summary>
public static class SafeFile
{
    /// <summary>The text, or none when there is no such file. One that can't be read counts as missing, after an error line.</summary>
    public static string? Find(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {failure.Message}");
            return null;
        }
    }

    /// <summary>Replaces a file as a whole: after a crash or on a full disk the old content still stands.</summary>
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
