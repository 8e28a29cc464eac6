using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public class BulletSynchronizer(Bullet bullet) : AmmoSynchronizer
{
    public override Ammo Ammo => bullet;

    public override void UpdateInfo(AmmoInfoParam infoParam)
    {
        base.UpdateInfo(infoParam);
        bullet.IsTargetLocked = infoParam.IsTargetLocked.ValueOr(bullet.IsTargetLocked);
        bullet.CreationTimestamp = infoParam.CreationTimestamp.ValueOr(bullet.CreationTimestamp);
        if (!infoParam.IsTargetPredicted.IsInitialized)
            return;

        bullet.IsTargetPredicted = infoParam.IsTargetPredicted.Value;
        SetTarget(bullet, infoParam, bullet.IsTargetPredicted);
    }
}
