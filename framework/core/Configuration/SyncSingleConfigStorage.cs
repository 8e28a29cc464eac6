using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Core.Configuration;

/// <summary>One configuration object. Readers take no lock: they see the old object or the new one, never a half-built one.</summary>
public class SyncSingleConfigStorage<T> : IConfigStorage
{
    public SingleModel<T>? Config;

    private readonly Lock _sync = new();

    public virtual int ConfigVersion { get; private set; }

    public virtual bool ConfigInited => Config != null;

    protected virtual Formatting DumpFormattingSetting => Formatting.Indented;

    /// <summary>An empty text changes nothing; a bad one leaves the old object but counts as the new version.</summary>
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

    /// <summary>An object of the caller's own, to be changed at will.</summary>
    public T? GetCopyOfConfig() => ObjectCopier.Clone(GetConfig());

    /// <summary>Drops the object, so that the next fill counts as the first.</summary>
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

    /// <summary>A derived storage's own check of a parsed object: the reason to refuse it, or null.</summary>
    protected virtual string? FindFault(T config) => null;
}
