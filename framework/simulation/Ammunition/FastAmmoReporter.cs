using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

/// <summary>Adds what the shot is going to hit, told whole. It may get lost on the way: the end of the shot is told for certain.</summary>
public sealed class FastAmmoReporter(FastAmmo fastAmmo) : AmmoReporter
{
    private Reported<(bool IsDefined, int CharacterId, short ObstacleId)> _target;

    public override Ammo Ammo => fastAmmo;

    public override AmmoInfoParam? GenerateInfo(bool onlyChanges)
    {
        var param = base.GenerateInfo(onlyChanges);
        var target = (fastAmmo.IsTargetDefined, fastAmmo.TargetCharacterId, fastAmmo.TargetObstacleId);
        if (!_target.HasChanged(target, onlyChanges))
            return param;

        InitAmmoParam(ref param).IsTargetDefined.Value = fastAmmo.IsTargetDefined;
        if (fastAmmo.IsTargetDefined)
            SetTarget(param!, fastAmmo);

        return param;
    }
}
