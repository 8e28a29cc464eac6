using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public class BulletSynchronizer(Bullet bullet) : AmmoSynchronizer
{
    public override Ammo Ammo => Bullet;

    protected Bullet Bullet { get; set; } = bullet;

    public override void UpdateInfo(AmmoInfoParam infoParam)
    {
        base.UpdateInfo(infoParam);
        Bullet.IsTargetLocked = infoParam.IsTargetLocked.ValueOr(Bullet.IsTargetLocked);
        Bullet.CreationTimestamp = infoParam.CreationTimestamp.ValueOr(Bullet.CreationTimestamp);
        if (!infoParam.IsTargetPredicted.IsInitialized)
            return;

        Bullet.IsTargetPredicted = infoParam.IsTargetPredicted.Value;
        SetTarget(Bullet, infoParam, Bullet.IsTargetPredicted);
    }
}
