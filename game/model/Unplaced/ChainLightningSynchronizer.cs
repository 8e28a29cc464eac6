/*
 * Carries a chain lightning bolt to clients as an entity while it keeps the behaviour of a bullet.
 * The synchronizer is bound to one bolt by Init, after which each UpdateInfo call copies the
 * received properties into that bolt. Init must come first, because UpdateInfo reads and writes
 * the bolt without a check.
 */
using Vek.Simulation.Ammunition;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Unplaced;

/// <summary>A bolt of chain lightning that is replicated as an entity instead of as ammunition.</summary>
public sealed class ChainLightningBolt(short ammoId, BulletConfig config) : Bullet(ammoId, config), IEntity
{
    public short EntityId { get; set; }

    public int EntityConfigId { get; set; }
}

/// <summary>Applies the replicated state of a <see cref="ChainLightningBolt"/> on a client.</summary>
public sealed class ChainLightningSynchronizer() : BulletSynchronizer(null!), IEntitySynchronizer
{
    /// <summary>
    /// These keys identify properties in the entity's replicated data, so the sending side must use
    /// the same number for the same property. Each must stay unique: two properties with one key
    /// would read the same entry.
    /// </summary>
    private const byte OwnerCharacterIdKey = 0;
    private const byte OwnerIdKey = 1;
    private const byte VelocityKey = 2;
    private const byte IsAliveKey = 3;
    private const byte AimPointKey = 4;
    private const byte StartPositionKey = 5;
    private const byte FinishPositionKey = 6;

    // 7 is the ID of the ammunition's config, which the bolt is created with.
    private const byte UserDataKey = 8;
    private const byte ShotIndexKey = 9;
    private const byte IsTargetPredictedKey = 10;
    private const byte IsTargetLockedKey = 11;
    private const byte CreationTimestampKey = 12;
    private const byte HitTimestampKey = 13;
    private const byte TargetCharacterIdKey = 14;
    private const byte TargetObstacleIdKey = 15;

    /// <summary>
    /// Replaces the null bullet that the constructor hands to the base class. The cast throws for
    /// an entity of another type.
    /// </summary>
    public void Init(IEntity entity) => Bullet = (ChainLightningBolt)entity;

    public void UpdateInfo(EntityParam entityParam, long timestamp)
    {
        // Each read passes the bolt's current value as the fallback, so a property that is missing
        // from an update keeps its value.
        Bullet.OwnerCharacterId = entityParam.GetProperty(OwnerCharacterIdKey, Bullet.OwnerCharacterId);
        Bullet.OwnerId = entityParam.GetProperty(OwnerIdKey, Bullet.OwnerId);
        Bullet.Velocity = entityParam.GetProperty(VelocityKey, Bullet.Velocity);
        Bullet.IsAlive = entityParam.GetProperty(IsAliveKey, Bullet.IsAlive);
        Bullet.AimPoint = entityParam.GetProperty(AimPointKey, Bullet.AimPoint);
        Bullet.StartPosition = entityParam.GetProperty(StartPositionKey, Bullet.StartPosition);
        Bullet.FinishPosition = entityParam.GetProperty(FinishPositionKey, Bullet.FinishPosition);
        Bullet.ShotIndex = entityParam.GetProperty(ShotIndexKey, Bullet.ShotIndex);
        Bullet.IsTargetPredicted = entityParam.GetProperty(IsTargetPredictedKey, Bullet.IsTargetPredicted);
        Bullet.IsTargetLocked = entityParam.GetProperty(IsTargetLockedKey, Bullet.IsTargetLocked);
        Bullet.CreationTimestamp = entityParam.GetProperty(CreationTimestampKey, Bullet.CreationTimestamp);
        Bullet.HitTimestamp = entityParam.GetProperty(HitTimestampKey, Bullet.HitTimestamp);
        Bullet.TargetCharacterId = entityParam.GetProperty(TargetCharacterIdKey, Bullet.TargetCharacterId);
        Bullet.TargetObstacleId = entityParam.GetProperty(TargetObstacleIdKey, Bullet.TargetObstacleId);
        // A property can't be passed by ref, so the user data goes through a local variable and is
        // written back.
        var userData = Bullet.UserData;
        entityParam.UpdateProperty(UserDataKey, ref userData);
        Bullet.UserData = userData;
    }
}
