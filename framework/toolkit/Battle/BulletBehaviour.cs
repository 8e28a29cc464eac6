using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Simulation.World;

namespace Vek.Toolkit.Battle;

/// <summary>View of a bullet. Starts at the visible muzzle and converges on the server's trajectory.</summary>
public class BulletBehaviour : FlyingAmmoBehaviour
{
    private readonly TimingUpdate _update;
    private Bullet _bullet = null!; // set in Setup

    public BulletBehaviour() => _update = new TimingUpdate(OnTick, instantStart: false);

    public override Ammo Ammo => _bullet;

    protected override int TargetCharacterId => _bullet.IsTargetPredicted ? _bullet.TargetCharacterId : 0;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        _bullet = (Bullet)ammo;
        var shooter = (CharacterBehaviour)owner;
        var muzzle = GetClientStartPosition(shooter);
        var start = muzzle.ToVector2();
        var strafe = Vector2.Distance(start, _bullet.StartPosition);
        if (strafe >= GameConfig.Synchronization.MaxStrafe)
            start = Vector2.Lerp(_bullet.StartPosition, start, GameConfig.Synchronization.MaxStrafe / strafe);

        Launch(shooter, start, muzzle.y);
        AimAt(_bullet.FinishPosition, _bullet.IsTargetLocked && _bullet.IsTargetPredicted && _bullet.IsCharacterTargetToHit);
        new AmmoBehaviourEvent(AmmoBehaviourEvent.ObjectStatus.Setted, this).Launch();
    }

    protected virtual Vector3 GetClientStartPosition(CharacterBehaviour owner) => owner.GetShootPosition(_bullet);

    protected override IMovement GetMovement(IMovementOwner movementOwner) => new StrafeSyncMovement(movementOwner)
    {
        ServerStartPosition = _bullet.StartPosition,
        ServerFinishPosition = _bullet.FinishPosition,
        TotalDist = Vector2.Distance(_bullet.StartPosition, _bullet.FinishPosition),
        StrafeDist = Vector2.Distance(movementOwner.StartPosition, _bullet.StartPosition),
    };

    protected override void OnEnabled()
    {
        _update.Start();
        new AmmoBehaviourEvent(AmmoBehaviourEvent.ObjectStatus.Enabled, this).Launch();
    }

    protected override void OnDisabled()
    {
        _update.Stop();
        new AmmoBehaviourEvent(AmmoBehaviourEvent.ObjectStatus.Disabled, this).Launch();
    }

    private void OnTick(int elapsedMs)
    {
        if (!_update.IsRunning || _bullet == null)
            return;

        Fly(elapsedMs / 1000f);
        if (!_bullet.IsCharacterTargetToHit && RemainingRange <= 0)
            Die(_bullet.IsObstacleTargetToHit);
        else if ((_bullet.IsCharacterTargetToHit || _bullet.IsObstacleTargetToHit) && !_bullet.IsAlive)
            Die(true);
    }
}
