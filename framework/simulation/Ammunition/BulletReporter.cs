using Vek.Simulation.Messages;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Adds a bullet's target to its updates. All target fields are sent together and only when the target changes, because the predicted hit
/// time jitters on every tick and would bloat every message.
/// </summary>
public class BulletReporter(Bullet bullet) : AmmoReporter
{
    private Reported<(bool IsPredicted, int CharacterId, short ObstacleId)> _target;
    private Reported<bool> _isTargetLocked;
    private Reported<long> _creationTimestamp;

    public override Ammo Ammo => bullet;

    public override AmmoInfoParam? GenerateInfo(bool onlyChanges)
    {
        var param = base.GenerateInfo(onlyChanges);
        if (_creationTimestamp.HasChanged(bullet.CreationTimestamp, onlyChanges))
            Reliable(ref param).CreationTimestamp.Value = bullet.CreationTimestamp;
        if (_isTargetLocked.HasChanged(bullet.IsTargetLocked, onlyChanges))
            Reliable(ref param).IsTargetLocked.Value = bullet.IsTargetLocked;

        var target = (bullet.IsTargetPredicted, bullet.TargetCharacterId, bullet.TargetObstacleId);
        if (!_target.HasChanged(target, onlyChanges))
            return param;

        Reliable(ref param).IsTargetPredicted.Value = bullet.IsTargetPredicted;
        if (bullet.IsTargetPredicted)
            SetTarget(param!, bullet);

        return param;
    }
}
