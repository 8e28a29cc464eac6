using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Simulation.Configurations;

/// <summary>A battle's configs of one type, by ID. Sent to clients as JSON.</summary>
public abstract class BaseConfigStorage<TKey, TValue>
    where TKey : notnull
    where TValue : class
{
    private Dictionary<TKey, TValue> _configs = [];

    /// <summary>Adds a config. Throws on a duplicate key.</summary>
    public void AddConfig(TKey key, TValue config) => _configs.Add(key, config);

    public TValue? GetConfig(TKey key) => _configs.GetValueOrDefault(key);

    public void Reset() => _configs.Clear();

    /// <summary>Serializes the configs to JSON. Logs and returns null on failure.</summary>
    public string? Serialize()
    {
        try
        {
            return JsonConvert.SerializeObject(_configs, JsonSettings.AutoSettings);
        }
        catch (Exception ex)
        {
            Log.Error(ex);
            return null;
        }
    }

    /// <summary>Replaces all configs from JSON. On invalid input, logs it, keeps the old configs and returns false.</summary>
    public bool Deserialize(string json)
    {
        try
        {
            _configs = JsonConvert.DeserializeObject<Dictionary<TKey, TValue>>(json, JsonSettings.AutoSettings)
                ?? throw new JsonSerializationException("the JSON contains no configs");
        }
        catch (Exception ex)
        {
            Log.Error(ex);
            return false;
        }

        Log.Info("config storage :: " + GetType().FullName + " deserialized data, configs count = " + _configs.Count);
        return true;
    }
}
