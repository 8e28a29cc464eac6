namespace Vek.Simulation.Ammunition;

/// <summary>A shot that knows what it is going to hit, and when.</summary>
public abstract class TargetedAmmo(short ammoId, AmmoConfig config) : Ammo(ammoId, config)
{
    /// <summary>0 when it is no character.</summary>
    public int TargetCharacterId { get; set; }

    /// <summary>0 when it is no obstacle.</summary>
    public short TargetObstacleId { get; set; }

    /// <summary>Server time in milliseconds; 0 when nothing is in the way.</summary>
    public long HitTimestamp { get; set; }

    public bool IsCharacterTargetToHit => TargetCharacterId != 0;

    public bool IsObstacleTargetToHit => TargetObstacleId != 0;
}
