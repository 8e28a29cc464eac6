using System.Runtime.Serialization;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Trophies;

/// <summary>One level of the trophy road and what it gives.</summary>
[Serializable]
[JsonType("trophy_road_config")]
public sealed class TrophyRoadConfig
{
    [JsonConverter(typeof(EnumNameConverter))]
    public enum RewardType
    {
        [EnumMember(Value = "gold")]
        Gold = 0,

        [EnumMember(Value = "vehicle")]
        Vehicle = 1,

        [EnumMember(Value = "skin")]
        Skin = 2,

        [EnumMember(Value = "game_mode")]
        GameMode = 3,
    }

    /// <summary>Trophies at which the level is reached.</summary>
    [JsonProperty("required")]
    public int Required { get; set; }

    [JsonProperty("reward_type")]
    public RewardType Type { get; set; }

    [JsonProperty("gold")]
    public int Gold { get; set; }

    [JsonProperty("skin_index")]
    public byte SkinIndex { get; set; }

    /// <summary>The vehicle given, or the one that the skin is for.</summary>
    [JsonProperty("vehicle_id")]
    public VehicleConfig.Identifier VehicleId { get; set; }

    [JsonProperty("game_mode")]
    public GameMode GameMode { get; set; }
}
