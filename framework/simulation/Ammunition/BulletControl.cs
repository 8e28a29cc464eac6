using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Predicts a bullet's target on every tick, until impact is close enough to lock it. A character that first enters its path within the
/// lock time is passed through, except right after firing or piercing.
/// </summary>
public class BulletControl : TargetedAmmoControl
{
    private readonly Bullet _bullet;
    private readonly VictimContainer _late = new(); // the characters that came in the way too late to be hit
    private bool _isBulletJustCreated = true;
    private bool _needNewTarget;
    private float _damageFactor = 1;

    public BulletControl(GameWorld world, Bullet bullet)
        : base(world, bullet)
    {
        _bullet = bullet;
        bullet.CreationTimestamp = Now;
    }

    public override void Update(float dt)
    {
        dt = LimitToFlight(dt);
        var isHitDue = _bullet.IsTargetLocked && Now >= _bullet.HitTimestamp;
        if (isHitDue)
        {
            ProcessLockedHit();
            dt = LimitToFlight(dt);
        }

        // After a hit, too: a wall may stand right behind a pierced victim.
        var isSearching = !_bullet.IsTargetLocked;
        if (isSearching)
            PredictHit(dt);

        var isHitPending = (isSearching || !isHitDue) && _bullet.IsTargetLocked && _bullet.IsTargetPredicted;
        if (_bullet.IsAlive)
            _bullet.Position += _bullet.Velocity * (isHitPending ? LimitToHit(dt) : dt);

        _isBulletJustCreated = false;
        if (!isHitPending) // the last step before a hit may end beyond the range
            EndAtRange();
    }

    /// <summary>Finds the first fixture in the bullet's path. A wide bullet also casts along both edges.</summary>
    protected virtual Fixture? CheckCollision(out Vector2 collisionPoint)
    {
        var position = _bullet.Position;
        var width = _bullet.BulletConfig.Width;
        if (width <= 0)
            return FindOnPath(position, FinishPosition, out collisionPoint);

        var side = (FinishPosition - position).Normalized.PerpendicularClockwise() * (0.5f * width);
        var nearest = float.MaxValue;
        Fixture? first = null;
        collisionPoint = Vector2.Zero;
        for (var edge = 1; edge >= -1; edge--)
        {
            var offset = side * edge;
            if (FindOnPath(position + offset, FinishPosition + offset, out var point) is not { } fixture)
                continue;

            var distance = Vector2.Distance(position + offset, point);
            if (distance >= nearest)
                continue;

            (first, nearest, collisionPoint) = (fixture, distance, point);
        }

        return first;
    }

    protected override bool CanPassThrough(Fixture fixture) => base.CanPassThrough(fixture) || _late.Contains(fixture);

    protected override void Hurt(Character victim) =>
        World.DamageSystem.ProcessDamage(victim, OwnerCharacter, (int)(_damageFactor * _bullet.Damage), _bullet);

    protected override void OnPierced()
    {
        if (MathF.Abs(_damageFactor - 1) <= 1e-5f)
            _damageFactor -= MathF.Max(0, _bullet.BulletConfig.DamageDecreaseFactor);

        SearchAgain();
    }

    /// <summary>Clears the target, so that the next tick finds a new one however close it is.</summary>
    protected void SearchAgain()
    {
        _late.Clear();
        _bullet.HitTimestamp = 0;
        _bullet.IsTargetLocked = false;
        _bullet.IsTargetPredicted = false;
        _needNewTarget = true;
    }

    private void ProcessLockedHit()
    {
        if (_bullet.IsTargetPredicted)
            HitTarget();
        else
            _bullet.IsTargetLocked = false;
    }

    /// <summary>Shortens a late tick, which began long before the shot or before its latest hit has sent it elsewhere.</summary>
    private float LimitToFlight(float dt) => IsLate(dt) ? MathF.Min(dt, (Now - _bullet.CreationTimestamp) / 1000f) : dt;

    /// <summary>Ends the step at the target, so that neither the splash nor the search for a next target starts behind it.</summary>
    private float LimitToHit(float dt)
    {
        var timeLeft = (_bullet.HitTimestamp - Now) / 1000f;
        return Math.Clamp(IsLate(dt) ? dt + timeLeft : timeLeft, 0, dt);
    }

    private bool IsLate(float dt) => dt > _bullet.BulletConfig.LockTime;

    private void PredictHit(float dt)
    {
        if (CheckCollision(out var point) is not { } fixture)
        {
            _bullet.IsTargetPredicted = false;
            _bullet.HitTimestamp = 0;
            _bullet.TargetCharacterId = 0;
            _bullet.TargetObstacleId = 0;
            return;
        }

        var flightTime = GetFlightTime(point);
        var isWithinLockTime = flightTime <= _bullet.BulletConfig.LockTime;
        if (isWithinLockTime && !_isBulletJustCreated && !_needNewTarget && fixture.Owner is Character late
            && late.CharacterId != _bullet.TargetCharacterId)
        {
            _late.Add(late.CharacterId);
            PredictHit(dt);
            return;
        }

        var timeLeft = IsLate(dt) ? flightTime - dt : flightTime; // in a late tick the bullet is still where it was that long ago
        _bullet.IsTargetLocked = timeLeft <= _bullet.BulletConfig.LockTime;
        _bullet.HitTimestamp = Now + TimeInfo.ToMilliseconds(timeLeft);
        _needNewTarget = false;
        _bullet.IsTargetPredicted = true;
        SetTarget(fixture);
    }
}
