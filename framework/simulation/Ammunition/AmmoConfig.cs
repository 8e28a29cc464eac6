using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>One kind of ammunition of one shooter, shared by everything that is fired with it.</summary>
[Serializable]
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

    /// <summary>What the server lets a client fire with one request. Clients are not told.</summary>
    [JsonIgnore]
    public int MaxShotsPerRequest { get; set; } = 32;

    /// <summary>What the server lets a character fire within a second.</summary>
    [JsonIgnore]
    public int MaxShotsPerSecond { get; set; } = 64;

    /// <summary>How far from the muzzle the server lets a shot of a volley start.</summary>
    [JsonIgnore]
    public float MaxShotOffset { get; set; } = float.PositiveInfinity;

    /// <summary>How far from the shooter the server lets a grenade be aimed.</summary>
    [JsonIgnore]
    public float MaxAimDistance { get; set; } = float.PositiveInfinity;

    /// <summary>How far beside the middle a barrel fires: shot 0 to the left of the way forward, shot 1 to its right.</summary>
    public Vector2 GetSideOffsetVector(Vector2 forward, byte shotIndex) => shotIndex switch
    {
        0 => forward.Normalized.PerpendicularCounterClockwise() * SideOffset,
        1 => forward.Normalized.PerpendicularClockwise() * SideOffset,
        _ => throw new ArgumentOutOfRangeException(nameof(shotIndex), shotIndex, "a gun has two sides, 0 and 1"),
    };
}

/// <summary>Ammunition that the game makes and moves by itself.</summary>
[Serializable]
[JsonType("CustomAmmoConfig")]
public sealed class CustomAmmoConfig : AmmoConfig
{
    public string? CustomData { get; set; }
}
