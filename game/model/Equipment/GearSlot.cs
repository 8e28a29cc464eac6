using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Equipment;

/// <summary>One kind of gear that a player holds. Gear never levels up.</summary>
[Serializable]
[JsonType("gear_slot")]
public sealed class GearSlot
{
    [JsonProperty("gear")]
    public GearConfig.Identifier GearConfigId { get; set; }

    [JsonProperty("parts")]
    public int PartsCount { get; set; }

    [JsonProperty("level")]
    public int Level { get; set; }

    public bool IsMaxLevel(UserCategory userCategory) => true;

    public bool IsPreMaxLevel(UserCategory userCategory) => false;
}
