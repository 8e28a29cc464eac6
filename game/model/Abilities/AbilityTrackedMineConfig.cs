/*
 * Describes the tracked mine as read from JSON and builds the character that represents it in the
 * world. Speed, size and health go into that character; the remaining settings are read from this
 * config.
 */
using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Abilities;

/// <summary>A mobile mine on tracks, controlled by its owner's client, that explodes when it is destroyed.</summary>
[Serializable]
[JsonType("perk_tracked_mine_config")]
public sealed class AbilityTrackedMineConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; } = 5;

    [JsonProperty("braking")]
    public float Braking { get; set; } = 15;

    [JsonProperty("acceleration")]
    public float Acceleration { get; set; } = 20;

    /// <summary>
    /// An upgrade's second bonus is added here, truncated to an integer: 99.9 adds 99.
    /// </summary>
    [JsonProperty("health")]
    public int Health { get; set; }

    [JsonProperty("size")]
    public Vector2 Size { get; set; }

    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; } = 3;

    [JsonProperty("activation_radius")]
    public float ActivationRadius { get; set; } = 2.7f;

    [JsonProperty("start_delay")]
    public float StartDelay { get; set; } = 1.2f;

    /// <summary>
    /// Copies the current values, so a later upgrade of Health doesn't reach a character config
    /// that was already created.
    /// </summary>
    internal override CharacterConfig CreateCharacterConfig() => new() { Speed = Speed, Size = Size, MaxHealth = Health };
}
