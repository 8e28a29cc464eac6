using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Core.Configuration;

/// <summary>Stores a single config object. Reads are lock-free, because a reload swaps the object atomically.</summary>
public class SyncSingleConfigStorage<T> : IConfigStorage
{
    public SingleModel<T>? Config;

    private readonly Lock _sync = new();

    public virtual int ConfigVersion { get; private set; }

    public virtual bool ConfigInited => Config != null;

    protected virtual Formatting DumpFormattingSetting => Formatting.Indented;

    /// <summary>
    /// Loads the config from JSON. Empty input is ignored; invalid JSON keeps the old object but still updates the version.
    /// </summary>
    public virtual void InitConfigs(string? configData, int version)
    {
        if (string.IsNullOrEmpty(configData))
        {
            Log.Error("Disdain to use empty config data");
            return;
        }

        try
        {
            lock (_sync)
            {
                ConfigVersion = version;
                Config = JsonSettings.ReadContent<SingleModel<T>>(configData);
            }
        }
        catch (Exception ex)
        {
            Log.Error("Init configs " + typeof(T).FullName + " error, json = " + configData);
            Log.Error(ex);
        }
    }

    public string? FindFault(string configData) => ConfigChecks.FindFault<SingleModel<T>>(
        configData, model => ConfigChecks.FindNullSection(model.GetConfig()) ?? FindFault(model.GetConfig()!));

    public T? GetConfig() => Config is { } model ? model.GetConfig() : default;

    /// <summary>Returns a deep copy of the config, which the caller may modify.</summary>
    public T? GetCopyOfConfig() => ObjectCopier.Clone(GetConfig());

    /// <summary>Unloads the config, so that the next load counts as the first.</summary>
    public void Reset()
    {
        lock (_sync)
            Config = null;
    }

    public string Dump()
    {
        lock (_sync)
            return JsonConvert.SerializeObject(Config, DumpFormattingSetting, JsonSettings.AutoSettings);
    }

    /// <summary>Override to validate a parsed config. Returns the reason to reject it, or null.</summary>
    protected virtual string? FindFault(T config) => null;
}
