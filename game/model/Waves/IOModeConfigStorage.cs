using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Model.Waves;

/// <summary>The strength of each vehicle in the wave mode: "health" and "damage" list a number for every wave, from wave 0 on.</summary>
public sealed class IOModeConfigStorage : SyncDictionaryConfigStorage<VehicleConfig.Identifier, Dictionary<string, List<int>>>
{
    public int GetHealth(VehicleConfig.Identifier vehicle, int wave) => Get("health", vehicle, wave);

    public int GetDamage(VehicleConfig.Identifier vehicle, int wave) => Get("damage", vehicle, wave);

    /// <summary>
    /// Returns a stat for a wave; waves past the end of the list use its last value. Logs an error and returns 1 if the vehicle has no
    /// list.
    /// </summary>
    public int Get(string key, VehicleConfig.Identifier vehicle, int wave)
    {
        if (GetConfig(vehicle)?.GetValueOrDefault(key) is { Count: > 0 } waves)
            return waves[Math.Min(wave, waves.Count - 1)];

        Log.Error($"no '{key}' key for vehicle {vehicle}");
        return 1;
    }
}

/// <summary>One vehicle's stats in one wave, for tools.</summary>
[Serializable]
[JsonType("io_mode_config")]
public sealed class IOModeConfig
{
    [JsonProperty("hp")]
    public int Hp { get; set; }

    [JsonProperty("damage")]
    public int Damage { get; set; }
}
