using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

public sealed class AttackZoneReporter(AttackZone attackZone) : AmmoReporter
{
    private Reported<float> _fillRatio = new(-1); // an impossible value, so the first update includes it

    public override Ammo Ammo => attackZone;

    public override AmmoInfoParam? GenerateInfo(bool onlyChanges)
    {
        var param = base.GenerateInfo(onlyChanges);
        if (_fillRatio.HasChanged(attackZone.FillRatio, onlyChanges))
            InitAmmoParam(ref param).FillRatio.Value = attackZone.FillRatio;
        return param;
    }
}
