using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Stays where it is and hurts the enemies in a circle around its aim point, or in a rectangle from its start toward it.</summary>
[Serializable]
[JsonType("AttackZoneConfig")]
public sealed class AttackZoneConfig : AmmoConfig
{
    /// <summary>Seconds between two damages.</summary>
    public float DamageInterval { get; set; }

    /// <summary>Seconds.</summary>
    public float Lifetime { get; set; }

    /// <summary>Seconds until the first damage, and from then until the regular ones begin.</summary>
    public float FirstDamageDelay { get; set; }

    public int FirstDamage { get; set; }

    /// <summary>
    /// Above 0 for a circle. Its size on the ground is <see cref="AmmoConfig.ExplosionRadius"/>: give both the same value.
    /// </summary>
    public float Radius { get; set; }

    /// <summary>Length and width of the rectangle.</summary>
    public Vector2 Size { get; set; }

    /// <summary>The interval runs for each victim from when it came in, not for all at once.</summary>
    public bool DamageOverTimePersonal { get; set; }
}

public sealed class AttackZone(short ammoId, AttackZoneConfig config) : Ammo(ammoId, config)
{
    /// <summary>The part of the rectangle's length that no obstacle cuts off.</summary>
    public float FillRatio { get; set; } = 1;

    public AttackZoneConfig AttackZoneConfig { get; } = config;
}
