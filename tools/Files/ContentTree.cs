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
    public static void LoadConfigs()
    {
        var storages = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Development, UserCategory.A);
        foreach (var (entity, storage) in storages)
            storage.InitConfigs(File.ReadAllText(ConfigPath(entity.File)), 1);

        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages([.. storages.Values]);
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
