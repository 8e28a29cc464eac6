using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>One ammo type of one shooter, shared by all shots fired with it.</summary>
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

    /// <summary>The splash damage radius, or 0 for none.</summary>
    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; }

    /// <summary>Whether the shot continues after hitting a character.</summary>
    [JsonProperty("is_character_piercing")]
    public bool IsCharacterPiercing { get; set; }

    /// <summary>Whether the shot passes through obstacles.</summary>
    [JsonProperty("is_obstacle_piercing")]
    public bool IsObstaclePiercing { get; set; }

    /// <summary>Game-specific data.</summary>
    [JsonProperty("user_data")]
    public string? UserData { get; set; }

    /// <summary>Server-side limit on the shots in one request. Not sent to clients.</summary>
    [JsonIgnore]
    public int MaxShotsPerRequest { get; set; } = 32;

    /// <summary>Server-side limit on the shots that a character can fire per second.</summary>
    [JsonIgnore]
    public float MaxShotsPerSecond { get; set; } = 64;

    /// <summary>Volley pattern that the server applies. With null, the delays, offsets and aim points of the client count.</summary>
    [JsonIgnore]
    public VolleyPattern? Volley { get; set; }

    /// <summary>Server-side limits on the distance from the shooter to a grenade's aim point.</summary>
    [JsonIgnore]
    public float MinAimDistance { get; set; }

    /// <inheritdoc cref="MinAimDistance"/>
    [JsonIgnore]
    public float MaxAimDistance { get; set; } = float.PositiveInfinity;

    /// <summary>Returns a barrel's sideways offset: shot 0 is left of the forward direction, and shot 1 is right of it.</summary>
    public Vector2 GetSideOffsetVector(Vector2 forward, byte shotIndex) => shotIndex switch
    {
        0 => forward.Normalized.PerpendicularCounterClockwise() * SideOffset,
        1 => forward.Normalized.PerpendicularClockwise() * SideOffset,
        _ => throw new ArgumentOutOfRangeException(nameof(shotIndex), shotIndex, "a gun has two sides, 0 and 1"),
    };
}

/// <summary>Config of ammo that the game creates and simulates itself.</summary>
[Serializable]
[JsonType("CustomAmmoConfig")]
public sealed class CustomAmmoConfig : AmmoConfig
{
    public string? CustomData { get; set; }
}
