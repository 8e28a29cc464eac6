namespace Vek.Simulation.Ammunition;

/// <summary>A shot that knows its target and time of impact in advance.</summary>
public abstract class TargetedAmmo(short ammoId, AmmoConfig config) : Ammo(ammoId, config)
{
    /// <summary>The ID of the target character, or 0 if the target is not a character.</summary>
    public int TargetCharacterId { get; set; }

    /// <summary>The ID of the target obstacle, or 0 if the target is not an obstacle.</summary>
    public short TargetObstacleId { get; set; }

    /// <summary>Time of impact as a server timestamp in milliseconds, or 0 if there is no target.</summary>
    public long HitTimestamp { get; set; }

    public bool IsCharacterTargetToHit => TargetCharacterId != 0;

    public bool IsObstacleTargetToHit => TargetObstacleId != 0;
}
