using Grimtread.Model.Loading;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.Tools.Files;

/// <summary>Access to the content folder of the source tree, as opposed to the copy in a build's output.</summary>
public static class ContentTree
{
    private const string SolutionFile = "Grimtread.slnx";

    /// <summary>Points the process-wide content root at the source tree that contains the working directory.</summary>
    /// <returns>False if the working directory is not inside a source tree.</returns>
    public static bool Use()
    {
        for (var folder = new DirectoryInfo(Directory.GetCurrentDirectory()); folder != null; folder = folder.Parent)
        {
            if (!File.Exists(Path.Combine(folder.FullName, SolutionFile)))
                continue;

            ContentFiles.Root = Path.Combine(folder.FullName, "content");
            return true;
        }

        return false;
    }

    public static string ConfigPath(string file) => ContentFiles.PathOf("Configs/0", file);

    /// <summary>Loads the source tree's configuration files into the process-wide config storages.</summary>
    /// <param name="except">A file to leave out, since it is about to be generated.</param>
    /// <exception cref="InvalidDataException">A file has a fault; the message names both.</exception>
    public static void LoadConfigs(string? except = null)
    {
        var storages = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Development, UserCategory.A);
        foreach (var (entity, storage) in storages.Where(entry => entry.Key.File != except))
            Load(entity.File, storage);

        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages([.. storages.Values]);
    }

    /// <summary>Loads one configuration file into a storage, after the check that servers and players make of a download.</summary>
    /// <exception cref="InvalidDataException">The file has a fault; the message names both.</exception>
    public static void Load(string file, IConfigStorage storage)
    {
        var path = ConfigPath(file);
        var text = File.ReadAllText(path);
        if ((new ConfigCopy(path, text, 1).Fault ?? storage.FindFault(text)) is { } fault)
            throw new InvalidDataException($"{path}: {fault}");

        storage.InitConfigs(text, 1);
    }

    /// <exception cref="InvalidDataException">The file isn't a JSON object; the message names it and the fault.</exception>
    public static JObject Read(string path)
    {
        using var reader = new JsonTextReader(new StringReader(File.ReadAllText(path))) { DateParseHandling = DateParseHandling.None };
        try
        {
            return JObject.Load(reader);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{path}: {exception.Message}", exception);
        }
    }

    public static void Write(string path, JObject content) => SafeFile.Write(path, ReadableJson.Write(content));
}
