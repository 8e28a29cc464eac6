using Vek.Core.Configuration;

namespace Grimtread.Model;

/// <summary>A config storage that also exposes its config statically, for code that has no user category.</summary>
public abstract class CurrentConfigStorage<T> : SyncSingleConfigStorage<T> where T : class
{
    /// <summary>The config that a storage of this class loaded last. Null only before the first load.</summary>
    public static T ConfigModel { get; set; } = null!;

    /// <summary>Loads the config. If the text is rejected, <see cref="ConfigModel"/> keeps its previous value.</summary>
    public override void InitConfigs(string? configData, int version)
    {
        base.InitConfigs(configData, version);
        ConfigModel = GetConfig() ?? ConfigModel;
    }
}
