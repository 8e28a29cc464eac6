using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Builds reliable delta updates of a shot for the clients. The current position is not sent, because clients derive it from the launch
/// parameters. Derived reporters add their own fields.
/// </summary>
public abstract class AmmoReporter
{
    private Reported<int> _ownerCharacterId;
    private Reported<byte> _ownerId;
    private Reported<Vector2> _velocity;
    private Reported<bool> _isAlive;
    private Reported<Vector2> _aimPoint;
    private Reported<Vector2> _startPosition;
    private Reported<Vector2> _finishPosition;
    private Reported<int> _ammoConfigId;
    private Reported<string?> _userData;
    private Reported<byte> _shotIndex;
    private DataTable _extendedUserData = [];

    public abstract Ammo Ammo { get; }

    /// <summary>Builds the update. Returns null if <paramref name="onlyChanges"/> is set and nothing changed.</summary>
    public virtual AmmoInfoParam? GenerateInfo(bool onlyChanges)
    {
        AmmoInfoParam? param = null;
        if (_ownerCharacterId.HasChanged(Ammo.OwnerCharacterId, onlyChanges))
            Reliable(ref param).OwnerCharacterId.Value = Ammo.OwnerCharacterId;
        if (_ownerId.HasChanged(Ammo.OwnerId, onlyChanges))
            Reliable(ref param).OwnerId.Value = Ammo.OwnerId;
        if (_velocity.HasChanged(Ammo.Velocity, onlyChanges))
            Reliable(ref param).Velocity.Value = Ammo.Velocity;
        if (_isAlive.HasChanged(Ammo.IsAlive, onlyChanges))
            Reliable(ref param).IsAlive.Value = Ammo.IsAlive;
        if (_aimPoint.HasChanged(Ammo.AimPoint, onlyChanges))
            Reliable(ref param).AimPoint.Value = Ammo.AimPoint;
        if (_startPosition.HasChanged(Ammo.StartPosition, onlyChanges))
            Reliable(ref param).StartPosition.Value = Ammo.StartPosition;
        if (_finishPosition.HasChanged(Ammo.FinishPosition, onlyChanges))
            Reliable(ref param).FinishPosition.Value = Ammo.FinishPosition;
        if (_ammoConfigId.HasChanged(Ammo.AmmoConfig.ConfigId, onlyChanges))
            Reliable(ref param).AmmoConfigId.Value = Ammo.AmmoConfig.ConfigId;
        if (_userData.HasChanged(Ammo.UserData, onlyChanges))
            Reliable(ref param).UserData.Value = Ammo.UserData;
        if (_shotIndex.HasChanged(Ammo.ShotIndex, onlyChanges))
            Reliable(ref param).ShotIndex.Value = Ammo.ShotIndex;
        if (Ammo.ExtendedUserData is { } table && (!onlyChanges || !DataTable.Equals(_extendedUserData, table)))
        {
            _extendedUserData = table.Clone();
            Reliable(ref param).ExtendedUserData.Value = table;
        }

        return param;
    }

    /// <summary>Returns the update being built, creating it on first use.</summary>
    protected AmmoInfoParam InitAmmoParam(ref AmmoInfoParam? param)
    {
        if (param != null)
            return param;

        param = InfoPool.Rent<AmmoInfoParam>();
        param.AmmoId.Value = Ammo.AmmoId;
        return param;
    }

    /// <summary>Returns the update being built, and marks it for reliable delivery.</summary>
    protected AmmoInfoParam Reliable(ref AmmoInfoParam? param)
    {
        InitAmmoParam(ref param).NeedReliable = true;
        return param!;
    }

    protected static void SetTarget(AmmoInfoParam param, TargetedAmmo ammo)
    {
        param.HitTimestamp.Value = ammo.HitTimestamp;
        param.TargetCharacterId.Value = ammo.TargetCharacterId;
        param.TargetObstacleId.Value = ammo.TargetObstacleId;
    }
}
