using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Simulation.Configurations;

/// <summary>The configurations of one kind that a battle uses, by their ids. The text of a storage is how clients get it.</summary>
public abstract class BaseConfigStorage<TKey, TValue>
    where TKey : notnull
    where TValue : class
{
    private Dictionary<TKey, TValue> _configs = [];

    /// <summary>A key that is there already fails.</summary>
    public void AddConfig(TKey key, TValue config) => _configs.Add(key, config);

    public TValue? GetConfig(TKey key) => _configs.GetValueOrDefault(key);

    public void Reset() => _configs.Clear();

    /// <summary>None when a configuration cannot be written, which is logged.</summary>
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

    /// <summary>Replaces everything. A text that cannot be read is logged and changes nothing.</summary>
    public bool Deserialize(string json)
    {
        try
        {
            _configs = JsonConvert.DeserializeObject<Dictionary<TKey, TValue>>(json, JsonSettings.AutoSettings)
                ?? throw new JsonSerializationException("the text holds no configurations");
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
