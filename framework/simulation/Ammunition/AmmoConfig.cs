using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>One kind of ammunition of one shooter, shared by everything that is fired with it.</summary>
[JsonType("AmmoConfig")]
public class AmmoConfig
{
    [JsonProperty("config_id")]
    public int ConfigId { get; set; }

    [JsonProperty("damage")]
    public int Damage { get; set; }

    [JsonProperty("damage_type")]
    public byte DamageType { get; set; }

    [JsonProperty("side_offset")]
    public float SideOffset { get; set; }

    [JsonProperty("range")]
    public float Range { get; set; }

    [JsonProperty("speed")]
    public float Speed { get; set; }

    /// <summary>0 for no splash.</summary>
    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; }

    /// <summary>Goes on after it has hit a character.</summary>
    [JsonProperty("is_character_piercing")]
    public bool IsCharacterPiercing { get; set; }

    /// <summary>Does not notice obstacles.</summary>
    [JsonProperty("is_obstacle_piercing")]
    public bool IsObstaclePiercing { get; set; }

    /// <summary>For the game.</summary>
    [JsonProperty("user_data")]
    public string? UserData { get; set; }
}

/// <summary>Ammunition that the game makes and moves by itself.</summary>
[JsonType("CustomAmmoConfig")]
public class CustomAmmoConfig : AmmoConfig
{
    public string? CustomData { get; set; }
}
