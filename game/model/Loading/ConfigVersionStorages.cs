using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Registry;

namespace Grimtread.Model.Loading;

/// <summary>The entry of one config file in "version.json".</summary>
[Serializable]
public sealed class VersionModel
{
    /// <summary>The file's version, starting at 1; 0 if it has none.</summary>
    [JsonProperty("version")]
    public int Version { get; set; }

    /// <summary>Whether the other user categories have their own copies of the file.</summary>
    [JsonProperty("has_separate_config")]
    public bool HasSeparateConfig { get; set; }

    /// <summary>Whether all user categories share the same file.</summary>
    [JsonProperty("is_only_one")]
    public bool IsOnlyOne { get; set; }
}

/// <summary>The versions of configuration files by their names, such as "game.json". A file that is not listed has version 0.</summary>
public abstract class ConfigVersionStorage : SyncSingleConfigStorage<Dictionary<string, VersionModel>>
{
    protected VersionModel? Find(string name) => GetConfig()?.GetValueOrDefault(name);
}

/// <summary>The versions that the configuration host offers.</summary>
public sealed class RemoteConfigVersionStorage : ConfigVersionStorage
{
    public int GetRemoteVersion(string name) => Find(name)?.Version ?? 0;

    public bool HasSeparateConfig(string name) => Find(name)?.HasSeparateConfig ?? false;

    /// <summary>Whether all user categories share this storage's file; true unless the version file says otherwise.</summary>
    public bool IsOnlyOne<T>() where T : IConfigStorage
    {
        var entity = GlobalConfig.ConfigEntityCollection.GetEntityCollector(UserCategory.A)?.GetEntity(typeof(T));
        return entity == null || Find(entity.File) is not { IsOnlyOne: false };
    }

    /// <summary>Always 0: no config file holds weekly missions.</summary>
    public int GetWeeklyMissionConfigStorageVersion() => 0;
}

/// <summary>The versions that were shipped with the program.</summary>
public sealed class LocalConfigVersionStorage : ConfigVersionStorage
{
    public static readonly LocalConfigVersionStorage Instance = new();

    static LocalConfigVersionStorage() => ProcessState.OnReset(Instance.Reset);

    /// <summary>
    /// Loads the shipped version file unless it is already loaded. For servers, which don't load it at start-up as the client does.
    /// </summary>
    public void LoadOnce()
    {
        if (!ConfigInited && SafeFile.Find(ContentFiles.PathOf("Configs/0", "version.json")) is { Length: > 0 } text)
            InitConfigs(text, 0);
    }

    public int GetLocalVersion(string name) => Find(name)?.Version ?? 0;

    public bool HasGroupConfig(string name) => Find(name)?.HasSeparateConfig ?? false;
}
