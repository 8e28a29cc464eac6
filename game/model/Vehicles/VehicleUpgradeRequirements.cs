using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

/// <summary>The price of one upgrade step for all vehicles of one rarity.</summary>
[Serializable]
[JsonType("vehicle_upgrade_requirement_config")]
public sealed class VehicleUpgradeRequirements
{
    /// <summary>The cost in soft currency.</summary>
    [JsonProperty("cost")]
    public int Cost { get; set; }

    [JsonProperty("experience")]
    public int Experience { get; set; }
}

public sealed class VehicleUpgradeRequirementsStorage : SyncDictionaryConfigStorage<string, VehicleUpgradeRequirements>
{
    public static string GetConfigKey(VehicleConfig.RarityType rarity, int level) => $"{rarity.GetJsonPropertyName()}_level_{level}";

    public VehicleUpgradeRequirements? GetConfig(VehicleConfig.RarityType rarity, int toLevel) => GetConfig(GetConfigKey(rarity, toLevel));
}
