using Grimtread.Model.Loading;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.Tools.Files;

/// <summary>The content as people edit it, in the source tree; a program only has a copy of it.</summary>
public static class ContentTree
{
    private const string Landmark = "Grimtread.slnx";

    /// <summary>Has the whole process read its content from the tree around the folder in which it was started.</summary>
    /// <returns>False when there is none.</returns>
    public static bool Use()
    {
        for (var folder = new DirectoryInfo(Directory.GetCurrentDirectory()); folder != null; folder = folder.Parent)
        {
            if (!File.Exists(Path.Combine(folder.FullName, Landmark)))
                continue;

            ContentFiles.Root = Path.Combine(folder.FullName, "content");
            return true;
        }

        return false;
    }

    public static string ConfigPath(string file) => ContentFiles.PathOf("Configs/0", file);

    /// <summary>Has the whole process play by the configuration of the tree.</summary>
    public static void LoadConfigs()
    {
        var storages = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Development, UserCategory.A);
        foreach (var (entity, storage) in storages)
            storage.InitConfigs(File.ReadAllText(ConfigPath(entity.File)), 1);

        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages([.. storages.Values]);
    }

    public static JObject Read(string path)
    {
        using var reader = new JsonTextReader(new StringReader(File.ReadAllText(path))) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }

    public static void Write(string path, JObject content) => SafeFile.Write(path, ReadableJson.Write(content));
}
