using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

/// <summary>Applies server updates to a client's copy of a shot. A new copy starts with the defaults that the reporter assumes.</summary>
public abstract class AmmoSynchronizer
{
    public abstract Ammo Ammo { get; }

    /// <summary>Applies the fields that are present in an update. Overrides add their own fields.</summary>
    public virtual void UpdateInfo(AmmoInfoParam infoParam)
    {
        Ammo.OwnerCharacterId = infoParam.OwnerCharacterId.ValueOr(Ammo.OwnerCharacterId);
        Ammo.OwnerId = infoParam.OwnerId.ValueOr(Ammo.OwnerId);
        Ammo.AimPoint = infoParam.AimPoint.ValueOr(Ammo.AimPoint);
        Ammo.StartPosition = infoParam.StartPosition.ValueOr(Ammo.StartPosition);
        Ammo.FinishPosition = infoParam.FinishPosition.ValueOr(Ammo.FinishPosition);
        Ammo.Velocity = infoParam.Velocity.ValueOr(Ammo.Velocity);
        Ammo.IsAlive = infoParam.IsAlive.ValueOr(Ammo.IsAlive);
        Ammo.UserData = infoParam.UserData.IsInitialized ? infoParam.UserData.Value : Ammo.UserData;
        Ammo.ExtendedUserData = infoParam.ExtendedUserData.IsInitialized ? infoParam.ExtendedUserData.Value : Ammo.ExtendedUserData;
        Ammo.ShotIndex = infoParam.ShotIndex.ValueOr(Ammo.ShotIndex);
    }

    /// <summary>Sets all target fields together. Missing ones become 0.</summary>
    protected static void SetTarget(TargetedAmmo ammo, AmmoInfoParam infoParam, bool hasTarget)
    {
        ammo.HitTimestamp = hasTarget ? infoParam.HitTimestamp.ValueOrDefault : 0;
        ammo.TargetCharacterId = hasTarget ? infoParam.TargetCharacterId.ValueOrDefault : 0;
        ammo.TargetObstacleId = hasTarget ? infoParam.TargetObstacleId.ValueOrDefault : (short)0;
    }
}
