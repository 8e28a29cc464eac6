using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public sealed class AttackZoneReporter(AttackZone attackZone) : AmmoReporter
{
    private Reported<float> _fillRatio = new(-1); // clients do not take anything for granted

    public override Ammo Ammo => attackZone;

    public override AmmoInfoParam? GenerateInfo(bool onlyChanges)
    {
        var param = base.GenerateInfo(onlyChanges);
        if (_fillRatio.HasChanged(attackZone.FillRatio, onlyChanges))
            InitAmmoParam(ref param).FillRatio.Value = attackZone.FillRatio;
        return param;
    }
}
