using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Content;

namespace Grimtread.Model.Loading;

/// <summary>What "version.json" tells of one configuration file.</summary>
[Serializable]
public sealed class VersionModel
{
    /// <summary>From 1 on; 0 for none.</summary>
    [JsonProperty("version")]
    public int Version { get; set; }

    /// <summary>The other categories of players have copies of their own.</summary>
    [JsonProperty("has_separate_config")]
    public bool HasSeparateConfig { get; set; }

    /// <summary>All players have the same, whatever their category.</summary>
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

    /// <summary>True until the host has said otherwise.</summary>
    public bool IsOnlyOne<T>() where T : IConfigStorage
    {
        var entity = GlobalConfig.ConfigEntityCollection.GetEntityCollector(UserCategory.A)?.GetEntity(typeof(T));
        return entity == null || Find(entity.File) is not { IsOnlyOne: false };
    }

    /// <summary>No file holds weekly missions, so they never change.</summary>
    public int GetWeeklyMissionConfigStorageVersion() => 0;
}

/// <summary>The versions that were shipped with the program.</summary>
public sealed class LocalConfigVersionStorage : ConfigVersionStorage
{
    public static readonly LocalConfigVersionStorage Instance = new();

    /// <summary>For a server, which does not read this file on its own as the client does.</summary>
    public void LoadOnce()
    {
        if (!ConfigInited && SafeFile.Find(ContentFiles.PathOf("Configs/0", "version.json")) is { Length: > 0 } text)
            InitConfigs(text, 0);
    }

    public int GetLocalVersion(string name) => Find(name)?.Version ?? 0;

    public bool HasGroupConfig(string name) => Find(name)?.HasSeparateConfig ?? false;
}
