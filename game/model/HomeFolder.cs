using System.Security.Cryptography;
using System.Text;

namespace Grimtread.Model;

/// <summary>The folder that holds everything the game and its servers write: settings, logs and the database.</summary>
public static class HomeFolder
{
    /// <summary>The environment variable that names another folder than the user's data folder. Two homes are two players.</summary>
    public const string Variable = "GRIMTREAD_HOME";

    /// <summary>The folder's absolute path. The folder is created on first use.</summary>
    /// <exception cref="IOException">The folder can't be written; the message names it and the way out.</exception>
    public static string Path => field ??= Prepare(Choose());

    /// <summary>
    /// The URL path below which the home's master server also responds, so that it can't be confused with another home's at the same port.
    /// </summary>
    public static string UrlPath => field ??= "/" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(FindRealPath())))[..16];

    /// <summary>Makes the home the working directory, which relative paths such as those of the logs are resolved against.</summary>
    public static void Enter() => Directory.SetCurrentDirectory(Path);

    private static string DefaultPath => System.IO.Path.Combine(
        System.Environment.GetFolderPath(
            System.Environment.SpecialFolder.LocalApplicationData, System.Environment.SpecialFolderOption.DoNotVerify),
        "grimtread");

    /// <summary>Returns the same path for all spellings of the folder.</summary>
    private static string FindRealPath()
    {
        Enter(); // the working directory has no symbolic links
        var path = Directory.GetCurrentDirectory();
        return OperatingSystem.IsWindows() ? path.ToUpperInvariant() : path;
    }

    private static string Choose() =>
        System.Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } folder ? folder : DefaultPath;

    private static string Prepare(string folder)
    {
        try
        {
            var path = Create(folder).FullName;
            var probe = System.IO.Path.Combine(path, $".write-test-{System.Environment.ProcessId}");
            File.Create(probe, 1, FileOptions.DeleteOnClose).Dispose();
            return path;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new IOException(
                $"The game can't write to its folder {folder}: name another one in {Variable}. {exception.Message}", exception);
        }
    }

    /// <summary>Keeps other users of the computer out: the settings hold the id with which the player logs in.</summary>
    private static DirectoryInfo Create(string folder)
    {
        if (OperatingSystem.IsWindows())
            return Directory.CreateDirectory(folder); // the user's data folder is private there

        const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        var created = Directory.CreateDirectory(folder, OwnerOnly);
        if (folder == DefaultPath)
            created.UnixFileMode = OwnerOnly; // it may be older; the rights of a folder that the user chose are the user's
        return created;
    }
}
