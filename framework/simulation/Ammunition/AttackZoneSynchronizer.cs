using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public sealed class AttackZoneSynchronizer(AttackZone attackZone) : AmmoSynchronizer
{
    public override Ammo Ammo => attackZone;

    public override void UpdateInfo(AmmoInfoParam infoParam)
    {
        base.UpdateInfo(infoParam);
        attackZone.FillRatio = infoParam.FillRatio.ValueOr(attackZone.FillRatio);
    }
}
