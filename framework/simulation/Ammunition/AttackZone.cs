using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Config of a stationary damage area: a circle around the aim point, or a rectangle from the start toward it.</summary>
[Serializable]
[JsonType("AttackZoneConfig")]
public sealed class AttackZoneConfig : AmmoConfig
{
    /// <summary>Seconds between damage ticks.</summary>
    public float DamageInterval { get; set; }

    /// <summary>The zone's duration in seconds.</summary>
    public float Lifetime { get; set; }

    /// <summary>Seconds until the first damage, and again from then until the periodic damage starts.</summary>
    public float FirstDamageDelay { get; set; }

    public int FirstDamage { get; set; }

    /// <summary>
    /// A value above 0 makes the zone a circle. Its actual radius is <see cref="AmmoConfig.ExplosionRadius"/>, so set both to the same
    /// value.
    /// </summary>
    public float Radius { get; set; }

    /// <summary>The rectangle's length (x) and width (y).</summary>
    public Vector2 Size { get; set; }

    /// <summary>When true, each victim has its own damage timer, which starts when it enters the zone.</summary>
    public bool DamageOverTimePersonal { get; set; }
}

public sealed class AttackZone(short ammoId, AttackZoneConfig config) : Ammo(ammoId, config)
{
    /// <summary>The fraction of the rectangle's length that is not cut off by an obstacle.</summary>
    public float FillRatio { get; set; } = 1;

    public AttackZoneConfig AttackZoneConfig { get; } = config;
}
