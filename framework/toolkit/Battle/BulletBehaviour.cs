using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Simulation.World;

namespace Vek.Toolkit.Battle;

/// <summary>View of a bullet. Starts at the visible muzzle and converges on the server's trajectory.</summary>
public class BulletBehaviour : FlyingAmmoBehaviour
{
    // From the target's center. The view may touch a corner of a large target long before the server's bullet hits it.
    private const float MaxHitDistance = 2.5f;

    private readonly EventObserver<CharacterDamageEvent> _damageObserver = new();
    private readonly TimingUpdate _update;
    private readonly int _wallLayers = PhysicsLayers.MaskOf("ObstacleCollider", "DynamicObstacleCollider");
    private Bullet _bullet = null!; // set in Setup

    // Distances from the server's start position.
    private float _wallDistance;
    private float _endDistance;

    private bool _hasLostTarget;

    public BulletBehaviour() => _update = new TimingUpdate(OnTick, instantStart: false);

    public override Ammo Ammo => _bullet;

    protected override int TargetCharacterId => _bullet.IsTargetPredicted ? _bullet.TargetCharacterId : 0;

    /// <summary>The distance at which a piercing bullet ends if it hits nothing beyond its current target.</summary>
    protected virtual float EndBehindTarget => MathF.Min(_wallDistance, _bullet.AmmoConfig.Range);

    /// <summary>
    /// The distance of the predicted hit, or infinity if there is none. It may be too far by one server tick, because the server predicts
    /// the hit from the position of its last tick.
    /// </summary>
    protected float HitDistance => _bullet.HitTimestamp == 0
        ? float.PositiveInfinity
        : _bullet.AmmoConfig.Speed * Math.Max(0, _bullet.HitTimestamp - _bullet.CreationTimestamp) / 1000f;

    protected Vector2 ServerDirection => (_bullet.FinishPosition - _bullet.StartPosition).Normalized;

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
        AimAt(_bullet.FinishPosition, isHitCertain: _bullet.IsTargetLocked && TargetCharacterId != 0);
        FindWall();
        _endDistance = HitDistance;
        _hasLostTarget = false;
        if (ammo.AmmoConfig.IsCharacterPiercing)
            _damageObserver.Subscribe(OnDamage);

        Advance(0); // a bullet that was announced late is already on its way
        new AmmoBehaviourEvent(AmmoBehaviourEvent.ObjectStatus.Setted, this).Launch();
    }

    // Until the hit is locked, the target can dodge.
    public override bool IsCollisionPossible(ICharacterBehaviour character) =>
        _bullet.IsTargetLocked && base.IsCollisionPossible(character)
        && Vector2.Distance(Position2d, character.Position2d) <= MaxHitDistance;

    /// <summary>
    /// Finds the wall on the server's trajectory, with the same rays as the server. Call it again when the trajectory has changed.
    /// </summary>
    protected void FindWall()
    {
        _wallDistance = float.PositiveInfinity;
        var direction = ServerDirection;
        var side = direction.PerpendicularClockwise() * _bullet.BulletConfig.Width;
        foreach (var edge in side.IsZero ? (ReadOnlySpan<float>)[0] : [-0.5f, 0, 0.5f])
        {
            var start = (_bullet.StartPosition + side * edge).ToVector3() with { y = Transform.Position.y };
            if (PhysicsSpace.RayCast(start, direction.ToVector3(), out var hit, _wallLayers, _bullet.AmmoConfig.Range))
                _wallDistance = MathF.Min(_wallDistance, hit.Distance);
        }
    }

    protected virtual Vector3 GetClientStartPosition(CharacterBehaviour owner) => owner.GetShootPosition(_bullet);

    protected override IMovement GetMovement(IMovementOwner movementOwner)
    {
        var movement = new StrafeSyncMovement(movementOwner);
        movement.Follow(_bullet.StartPosition, _bullet.FinishPosition);
        return movement;
    }

    /// <summary>Called for each character that a piercing bullet hurts, whether or not the view touches it.</summary>
    protected virtual void OnPierced(CharacterBehaviour victim)
    {
    }

    // On its way from the muzzle to the server's trajectory the view may brush walls that the bullet passes.
    protected override void HandleHitWithObstacle(SceneObject obstacle)
    {
    }

    protected override void OnEnabled()
    {
        _update.Start();
        new AmmoBehaviourEvent(AmmoBehaviourEvent.ObjectStatus.Enabled, this).Launch();
    }

    protected override void OnDisabled()
    {
        _update.Stop();
        _damageObserver.Unsubscribe();
        new AmmoBehaviourEvent(AmmoBehaviourEvent.ObjectStatus.Disabled, this).Launch();
    }

    private void OnDamage(CharacterDamageEvent e)
    {
        var characters = CharacterManager.Instance;
        if (e.Ammo == _bullet && characters.GetCharacterBehaviour(e.VictimCharacter.CharacterId) is CharacterBehaviour victim)
            OnPierced(victim);
    }

    private void OnTick(int elapsedMs)
    {
        if (!_update.IsRunning || _bullet == null)
            return;

        if (!Advance(elapsedMs / 1000f))
            return;

        if (CharacterManager.Instance.GetCharacterBehaviour(TargetCharacterId) is CharacterBehaviour target)
            HandleHitWithCharacter(target.Object); // a long frame has carried the view past it without a contact
        if (IsOn)
            Die((_bullet.IsCharacterTargetToHit && !_hasLostTarget) || _bullet.IsObstacleTargetToHit);
    }

    /// <summary>Moves the view, but not beyond the bullet's end. Returns whether it has reached that.</summary>
    private bool Advance(float deltaTime)
    {
        Fly(deltaTime);
        _endDistance = FindEnd();
        var direction = ServerDirection;
        var excess = Vector2.Dot(Position2d - _bullet.StartPosition, direction) - _endDistance;
        if (excess < 0)
            return false;

        Position2d -= direction * excess;
        return true;
    }

    /// <summary>Returns the distance at which the bullet ends, or infinity if that isn't certain yet.</summary>
    private float FindEnd()
    {
        var range = _bullet.AmmoConfig.Range;
        if (_bullet.IsObstacleTargetToHit)
        {
            // The view's ray can pass the very corner that has stopped the server's bullet.
            return MathF.Min(range, _bullet.IsAlive ? _wallDistance : MathF.Min(_wallDistance, HitDistance));
        }

        if (!_bullet.IsCharacterTargetToHit)
            return range;

        if (_bullet.AmmoConfig.IsCharacterPiercing)
            return EndBehindTarget;

        if (!_bullet.IsTargetLocked)
            return _bullet.IsAlive ? float.PositiveInfinity : MathF.Min(range, HitDistance); // it has ended during a stall

        if (CharacterManager.Instance.GetCharacterBehaviour(TargetCharacterId) is { } target)
        {
            var distance = Vector2.Dot(target.Position2d - _bullet.StartPosition, ServerDirection);
            return _bullet.IsAlive ? distance : MathF.Min(distance, _endDistance); // a target that was hit may drive on
        }

        // Another shot has destroyed the target, unless this one did. The server's bullet then flies through everything.
        _hasLostTarget |= _bullet.IsAlive;
        if (_hasLostTarget)
            return range;

        return float.IsFinite(_endDistance) ? _endDistance : MathF.Min(range, HitDistance);
    }
}
