using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Flies straight on until it meets an enemy or an obstacle.</summary>
[Serializable]
[JsonType("BulletConfig")]
public class BulletConfig : AmmoConfig
{
    /// <summary>Seconds before a hit from which on the target can no longer get out of the way.</summary>
    public float LockTime { get; set; }

    /// <summary>0 for a bullet as thin as a line.</summary>
    public float Width { get; set; }

    /// <summary>The part of the damage that a piercing bullet loses in its first victim. Further victims cost it nothing.</summary>
    public float DamageDecreaseFactor { get; set; }
}

/// <summary>Bounces off obstacles.</summary>
[Serializable]
[JsonType("RicochetBulletConfig")]
public sealed class RicochetBulletConfig : BulletConfig
{
    public const int MaxRicochetTimes = 2;
}

/// <summary>Knows ahead what it will hit and when, so that its picture on every client ends in the same place.</summary>
public class Bullet(short ammoId, BulletConfig config) : TargetedAmmo(ammoId, config)
{
    /// <summary>Something is in the way; the targets say what.</summary>
    public bool IsTargetPredicted { get; set; }

    /// <summary>The hit is so near that it will come, whatever moves in the meantime.</summary>
    public bool IsTargetLocked { get; set; }

    public BulletConfig BulletConfig { get; } = config;
}

public sealed class RicochetBullet(short ammoId, RicochetBulletConfig config) : Bullet(ammoId, config);
