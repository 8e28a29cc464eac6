using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Model.Waves;

/// <summary>How strong each vehicle is in each wave: under "health" and "damage" a number for every wave, from wave 0 on.</summary>
public sealed class IOModeConfigStorage : SyncDictionaryConfigStorage<VehicleConfig.Identifier, Dictionary<string, List<int>>>
{
    public int GetHealth(VehicleConfig.Identifier vehicle, int wave) => Get("health", vehicle, wave);

    public int GetDamage(VehicleConfig.Identifier vehicle, int wave) => Get("damage", vehicle, wave);

    /// <summary>After the last wave of the list its number stays. A vehicle without a list has 1, and an error line.</summary>
    public int Get(string key, VehicleConfig.Identifier vehicle, int wave)
    {
        if (GetConfig(vehicle)?.GetValueOrDefault(key) is { Count: > 0 } waves)
            return waves[Math.Min(wave, waves.Count - 1)];

        Log.Error($"no '{key}' key for vehicle {vehicle}");
        return 1;
    }
}

/// <summary>One wave of one vehicle, for tools that speak of waves one by one.</summary>
[Serializable]
[JsonType("io_mode_config")]
public sealed class IOModeConfig
{
    [JsonProperty("hp")]
    public int Hp { get; set; }

    [JsonProperty("damage")]
    public int Damage { get; set; }
}
