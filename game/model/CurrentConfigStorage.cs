using Vek.Core.Configuration;

namespace Grimtread.Model;

/// <summary>A storage whose object also stands in one place for the whole process, for code that knows no category of players.</summary>
public abstract class CurrentConfigStorage<T> : SyncSingleConfigStorage<T> where T : class
{
    /// <summary>What the last filled storage of this class holds. Null only until the first is filled.</summary>
    public static T ConfigModel { get; set; } = null!;

    /// <summary>A refused text takes nothing away.</summary>
    public override void InitConfigs(string? configData, int version)
    {
        base.InitConfigs(configData, version);
        ConfigModel = GetConfig() ?? ConfigModel;
    }
}
