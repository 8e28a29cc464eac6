using Grimtread.Model.Equipment;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Unplaced;

/// <summary>The increments that one upgrade step adds to the two base improvements of a gear.</summary>
[Serializable]
[JsonType("gear_upgrade_config")]
public sealed class GearUpgradeConfig
{
    [JsonProperty("primary")]
    public float Primary { get; set; }

    [JsonProperty("secondary")]
    public float Secondary { get; set; }
}

/// <summary>The price of one upgrade step.</summary>
[Serializable]
[JsonType("gear_upgrade_requirement_config")]
public sealed class GearUpgradeRequirements
{
    [JsonProperty("cost")]
    public int Cost { get; set; }

    [JsonProperty("parts")]
    public int PartsCount { get; set; }
}

public static class GearUpgradeConfigExtentions
{
    public static void Upgrade(this GearUpgradeConfig? upgrade, GearConfig? gear)
    {
        if (upgrade == null || gear == null)
            return;

        gear.PrimaryBaseImprovement?.Value += upgrade.Primary;
        gear.SecondaryBaseImprovement?.Value += upgrade.Secondary;
    }
}

public static class GearConfigExtensions
{
    /// <summary>Returns the localization key of a slot's name; empty for an unknown slot.</summary>
    public static string GetGearSlotLabel(this GearConfig.SlotType slot) => slot switch
    {
        GearConfig.SlotType.Body => "[ui_lobby_select_gear_window_item_body]",
        GearConfig.SlotType.Cannon => "[ui_lobby_select_gear_window_item_canon]",
        GearConfig.SlotType.Engine => "[ui_lobby_select_gear_window_item_engine]",
        _ => string.Empty,
    };
}
