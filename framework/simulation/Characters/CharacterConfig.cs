using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Characters;

/// <summary>A character's base stats. Sent to clients with the battle config.</summary>
[Serializable]
[JsonType("CharacterConfig")]
public class CharacterConfig
{
    [JsonProperty("config_id")]
    public int ConfigId { get; set; }

    /// <summary>Speed at full input in units per second, before modifiers.</summary>
    [JsonProperty("speed")]
    public float Speed { get; set; }

    /// <summary>The body's width (x) and length (y).</summary>
    [JsonProperty("size")]
    public Vector2 Size { get; set; }

    /// <summary>The distance from the weapon pivot to the muzzle, along the aim.</summary>
    [JsonProperty("shoot_offset")]
    public float ShootOffset { get; set; }

    /// <summary>The distance from the body's center to the weapon pivot, along its facing.</summary>
    [JsonProperty("weapon_pivot")]
    public float WeaponPivot { get; set; }

    [JsonProperty("max_health")]
    public int MaxHealth { get; set; }

    /// <summary>Game-specific data.</summary>
    [JsonProperty("user_data")]
    public string? UserData { get; set; }

    [JsonProperty("skin")]
    public byte Skin { get; set; }

    [JsonProperty("can_pickup_collectables")]
    public bool CanPickupCollectables { get; set; } = true;
}
