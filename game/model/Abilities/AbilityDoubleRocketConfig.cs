/*
 * Describes a shot in two stages. CreateAmmoConfig turns the rocket's settings into a bullet, and
 * CreateSpecialAmmoConfig turns most of the fragment settings into the grenade that the shot
 * leaves behind. The two share only MaxRange; speed, explosion radius and damage are set
 * separately for each stage.
 */
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>Double rocket: explodes to the left and right of its end point.</summary>
[Serializable]
[JsonType("perk_double_rocket_config")]
public sealed class AbilityDoubleRocketConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    [JsonProperty("bullet_width")]
    public float BulletWidth { get; set; }

    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; }

    [JsonProperty("fragments_speed")]
    public float FragmentsSpeed { get; set; }

    /// <summary>
    /// Neither ammo config carries the count, so code that needs it has to read it from here.
    /// </summary>
    [JsonProperty("fragments_count")]
    public int FragmentsCount { get; set; }

    /// <summary>
    /// Not the blast size of a fragment, which is FragmentsExplosionRadius.
    /// </summary>
    [JsonProperty("fragments_radius")]
    public float FragmentsRadius { get; set; }

    [JsonProperty("fragments_damage")]
    public int FragmentsDamage { get; set; }

    [JsonProperty("fragments_explosion_radius")]
    public float FragmentsExplosionRadius { get; set; }

    /// <summary>Seconds before a fragment explodes.</summary>
    [JsonProperty("fragments_explosion_delay")]
    public float FragmentsExplosionDelay { get; set; }

    // The ability, not the bullet, deals the damage at the end point.
    internal override AmmoConfig CreateAmmoConfig() => new BulletConfig
    {
        Range = MaxRange,
        Speed = Speed,
        Width = BulletWidth,
        ExplosionRadius = ExplosionRadius,
        LockTime = LockTime,
    };

    /// <summary>
    /// Range is the ability's MaxRange rather than FragmentsRadius, so a longer shot also raises
    /// the range given to the fragments. Damage comes from FragmentsDamage, which leaves the
    /// inherited Damage out of this stage.
    /// </summary>
    internal override AmmoConfig CreateSpecialAmmoConfig() => new GrenadeConfig
    {
        Range = MaxRange,
        Damage = FragmentsDamage,
        Speed = FragmentsSpeed,
        ExplosionRadius = FragmentsExplosionRadius,
        ExplosionDelay = FragmentsExplosionDelay,
    };
}
