using Grimtread.Model.Loading;
using Newtonsoft.Json.Linq;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Localization;
using Vek.Core.Time;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.Tools.Files;

/// <summary>
/// The config files on an operator's web server. Servers and players fetch each whose number in version.json is higher than that of their
/// own copy.
/// </summary>
public static class PublishedConfigs
{
    private const string VersionFile = "version.json";

    /// <summary>Publishes the source tree's config files for the servers and players of its version.</summary>
    /// <param name="webRoot">The folder that the web server offers.</param>
    /// <exception cref="InvalidDataException">Servers and players would refuse a file. Nothing has been published.</exception>
    public static void Publish(string webRoot)
    {
        var version = File.ReadAllText(Path.Combine(ContentFiles.Root, "../apps/version.txt")).Trim();
        var folder = Path.Combine(webRoot, Environment.Beta.GetDescription(), version, "settings", "0");
        ContentTree.Load(VersionFile, new RemoteConfigVersionStorage());
        var list = ContentTree.Read(ContentTree.ConfigPath(VersionFile));
        var listPath = Path.Combine(folder, VersionFile);
        var listTime = File.GetLastWriteTimeUtc(listPath);
        var published = File.Exists(listPath) ? ContentTree.Read(listPath) : [];
        var files = (JObject)list["data"]!;
        foreach (var (file, _) in files)
            Check(file); // throws before anything is published

        // A number that is higher than all that players have saved, even if the web server was lost and set up again.
        var minutes = (int)(Clock.UnixMilliseconds / 60_000);
        foreach (var (file, entry) in files)
        {
            var path = Path.Combine(folder, file);
            var text = File.ReadAllText(ContentTree.ConfigPath(file));
            var isChanged = SafeFile.Find(path) != text || File.GetLastWriteTimeUtc(path) > listTime; // newer after a run that has failed
            if (isChanged)
                SafeFile.Write(path, text);

            var shipped = (int?)entry!["version"] ?? 0;
            var number = Math.Max((int?)published["data"]?[file]?["version"] ?? 0, shipped);
            if (isChanged || number == shipped) // servers and archives with that number may have been built before the last change
                number = Math.Max(number + 1, minutes);

            entry["version"] = number;
        }

        ContentTree.Write(listPath, list); // last: nobody fetches a file before its number is higher
    }

    /// <exception cref="InvalidDataException">Servers and players would refuse the file; the message names it and the fault.</exception>
    private static void Check(string file)
    {
        ContentTree.Read(ContentTree.ConfigPath(file)); // all that is known of an operator's own file
        var configs = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Beta, UserCategory.A);
        var storage = file.StartsWith("language/", StringComparison.Ordinal)
            ? new LocalizationStorage()
            : configs.FirstOrDefault(config => config.Key.File == file).Value;
        if (storage != null)
            ContentTree.Load(file, storage);
    }
}
