using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Config of a bullet, which flies straight until it hits an enemy or an obstacle.</summary>
[Serializable]
[JsonType("BulletConfig")]
public class BulletConfig : AmmoConfig
{
    /// <summary>Seconds before impact at which the hit is locked and the target can no longer dodge.</summary>
    public float LockTime { get; set; }

    /// <summary>The bullet's collision width, or 0 for a single ray.</summary>
    public float Width { get; set; }

    /// <summary>The fraction of damage that a piercing bullet loses on its first victim. Later victims don't reduce it further.</summary>
    public float DamageDecreaseFactor { get; set; }
}

/// <summary>Config of a bullet that bounces off obstacles.</summary>
[Serializable]
[JsonType("RicochetBulletConfig")]
public sealed class RicochetBulletConfig : BulletConfig
{
    public const int MaxRicochetTimes = 2;
}

/// <summary>A bullet that predicts its target and time of impact, so that its view ends in the same place on every client.</summary>
public class Bullet(short ammoId, BulletConfig config) : TargetedAmmo(ammoId, config)
{
    /// <summary>True if a hit is predicted. The target IDs identify what will be hit.</summary>
    public bool IsTargetPredicted { get; set; }

    /// <summary>True once the hit is close enough to be certain, even if the target moves.</summary>
    public bool IsTargetLocked { get; set; }

    public BulletConfig BulletConfig { get; } = config;
}

public sealed class RicochetBullet(short ammoId, RicochetBulletConfig config) : Bullet(ammoId, config);
