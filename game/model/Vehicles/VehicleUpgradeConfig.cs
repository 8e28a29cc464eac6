/*
 * Holds the stat bonuses of vehicle levels, looked up by a text key made of vehicle and target
 * level. When configs load, the storage counts each vehicle's consecutive levels and keeps the
 * results in a map guarded by a lock. Callers such as VehicleSlot fetch one bonus and add it to a
 * vehicle config through the Upgrade extension.
 */
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Model.Vehicles;

/// <summary>The bonus of one vehicle level. Bonuses are not cumulative: each level holds its total.</summary>
[Serializable]
[JsonType("vehicle_upgrade_config")]
public sealed class VehicleUpgradeConfig
{
    [DictionaryKey]
    public string? ConfigId { get; set; }

    [JsonProperty("hp")]
    public int Health { get; set; }

    [JsonProperty("damage")]
    public int Damage { get; set; }

    [JsonProperty("speed")]
    public float Speed { get; set; }

    [JsonProperty("range")]
    public float Range { get; set; }

    [JsonProperty("weight_capacity")]
    public int WeightCapacity { get; set; }
}

public static class VehicleUpgradeConfigExtentions
{
    /// <summary>
    /// Changes the given config in place, so pass a copy of the base config and apply one bonus
    /// only; a second call would add on top. A null upgrade leaves the vehicle as it is, which is
    /// what VehicleSlot.GetNextLevelConfig gets at the maximum level.
    /// </summary>
    public static void Upgrade(this VehicleUpgradeConfig? upgrade, VehicleConfig? vehicle)
    {
        if (upgrade == null || vehicle == null)
            return;

        vehicle.AmmoDamage += upgrade.Damage;
        vehicle.AimingMaxSpeed += upgrade.Speed;
        vehicle.ForwardMaxSpeed += upgrade.Speed;
        vehicle.RearMaxSpeed += upgrade.Speed;
        vehicle.WeightCapacity += upgrade.WeightCapacity;
        vehicle.AmmoMaxRangeMoving += upgrade.Range;
        vehicle.AmmoMaxRangeStanding += upgrade.Range;
        vehicle.Health += upgrade.Health;
    }
}

/// <summary>The upgrade steps of all vehicles, which also define their maximum levels.</summary>
public sealed class VehicleUpgradeConfigStorage : SyncDictionaryConfigStorage<string, VehicleUpgradeConfig>
{
    private readonly Lock _maxLevelsLock = new();
    private readonly Dictionary<VehicleConfig.Identifier, int> _maxLevels = [];

    /// <summary>
    /// The level is the one reached: a vehicle at level 2 looks up the key ending in "_level_3".
    /// </summary>
    public static string GetConfigKey(VehicleConfig.Identifier vehicleId, int level) => $"{vehicleId.GetJsonPropertyName()}_level_{level}";

    public VehicleUpgradeConfig? GetConfig(VehicleConfig.Identifier vehicleId, int toLevel) => GetConfig(GetConfigKey(vehicleId, toLevel));

    /// <summary>Returns the last level in the unbroken run of upgrades from level 1.</summary>
    public int GetMaxLevel(VehicleConfig.Identifier vehicleId)
    {
        lock (_maxLevelsLock)
        {
            if (_maxLevels.TryGetValue(vehicleId, out var maxLevel))
                return maxLevel;
        }

        Log.Error("Cannot find max level for vehicleId " + vehicleId);
        return 0;
    }

    protected override void OnConfigsInited(CollectionModel<string, VehicleUpgradeConfig> configCollection)
    {
        base.OnConfigsInited(configCollection);
        // Held for the whole rebuild, so that GetMaxLevel can't see a cleared or half-filled map.
        lock (_maxLevelsLock)
        {
            _maxLevels.Clear();
            foreach (var vehicleId in Enum.GetValues<VehicleConfig.Identifier>())
            {
                var level = 0;
                // Stops at the first gap: with steps 1, 2 and 4 the maximum is 2. Without step 1
                // it is 0, which GetMaxLevel returns without logging an error.
                while (GetConfig(vehicleId, level + 1) != null)
                    level++;

                _maxLevels[vehicleId] = level;
            }
        }
    }
}
