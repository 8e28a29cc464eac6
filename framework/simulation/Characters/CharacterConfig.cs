using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Characters;

/// <summary>What a character is built from. Clients get it with the battle's configuration.</summary>
[Serializable]
[JsonType("CharacterConfig")]
public class CharacterConfig
{
    [JsonProperty("config_id")]
    public int ConfigId { get; set; }

    /// <summary>Units a second at full input, before multipliers.</summary>
    [JsonProperty("speed")]
    public float Speed { get; set; }

    /// <summary>Width and length of the body.</summary>
    [JsonProperty("size")]
    public Vector2 Size { get; set; }

    /// <summary>From the weapon's pivot along the aim to where shots start.</summary>
    [JsonProperty("shoot_offset")]
    public float ShootOffset { get; set; }

    /// <summary>From the centre along the body to the weapon's pivot.</summary>
    [JsonProperty("weapon_pivot")]
    public float WeaponPivot { get; set; }

    [JsonProperty("max_health")]
    public int MaxHealth { get; set; }

    /// <summary>For the game.</summary>
    [JsonProperty("user_data")]
    public string? UserData { get; set; }

    [JsonProperty("skin")]
    public byte Skin { get; set; }

    [JsonProperty("can_pickup_collectables")]
    public bool CanPickupCollectables { get; set; } = true;
}
