using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public sealed class FastAmmoSynchronizer(FastAmmo fastAmmo) : AmmoSynchronizer
{
    public override Ammo Ammo => fastAmmo;

    public override void UpdateInfo(AmmoInfoParam infoParam)
    {
        base.UpdateInfo(infoParam);
        if (!infoParam.IsTargetDefined.IsInitialized)
            return;

        fastAmmo.IsTargetDefined = infoParam.IsTargetDefined.Value;
        SetTarget(fastAmmo, infoParam, fastAmmo.IsTargetDefined);
    }
}
