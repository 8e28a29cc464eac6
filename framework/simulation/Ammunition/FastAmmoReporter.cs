using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Adds a fast shot's target to its updates. The target may be sent unreliably, because the shot's end is always sent reliably.
/// </summary>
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
