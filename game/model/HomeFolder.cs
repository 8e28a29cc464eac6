namespace Grimtread.Model;

/// <summary>The folder that holds everything the game and its servers write: settings, logs and the database.</summary>
public static class HomeFolder
{
    /// <summary>The environment variable that names another folder than the user's data folder. Two homes are two players.</summary>
    public const string Variable = "GRIMTREAD_HOME";

    /// <summary>The folder's absolute path. The folder is created on first use.</summary>
    public static string Path => field ??= Directory.CreateDirectory(Choose()).FullName;

    /// <summary>Makes the home the working directory, which relative paths such as those of the logs are resolved against.</summary>
    public static void Enter() => Directory.SetCurrentDirectory(Path);

    private static string Choose()
    {
        if (System.Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } folder)
            return folder;

        var userData = System.Environment.GetFolderPath(
            System.Environment.SpecialFolder.LocalApplicationData, System.Environment.SpecialFolderOption.Create);
        return System.IO.Path.Combine(userData, "grimtread");
    }
}
