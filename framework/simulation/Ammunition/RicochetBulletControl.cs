using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Flies along a broken line that is known from the shot on. Bounces do not lengthen the way. What stands in the way where the line does not
/// bend ends it: a pillar, or a wall through which the muzzle reached.
/// </summary>
public sealed class RicochetBulletControl : BulletControl
{
    // A shot that had to start at the vehicle's centre flies a little beside its line.
    private const float MaxDeviation = 1;

    private readonly RicochetBullet _ricochetBullet;
    private readonly List<Vector2> _path;
    private Vector2 _direction;
    private Vector2 _collisionPoint;
    private float _passedDistance;
    private int _currentPathSegmentIndex;
    private short _prevRicochetObstacleId = short.MinValue;

    public RicochetBulletControl(GameWorld world, RicochetBullet bullet)
        : base(world, bullet)
    {
        _ricochetBullet = bullet;
        _direction = bullet.Velocity.Normalized;
        _path = RicochetPathEvaluator.GetPath(StartPosition, _direction, Range, world.FixtureSystem);
    }

    public override bool IsOverTheRange => RemainingDistance <= 0 || _ricochetBullet.Velocity.IsZero;

    private float RemainingDistance => Range - _passedDistance;

    public override void Update(float dt)
    {
        base.Update(dt);
        _passedDistance += _ricochetBullet.AmmoConfig.Speed * dt;
    }

    public override void ProcessHitObstacle()
    {
        _currentPathSegmentIndex++;
        var corner = _path[_currentPathSegmentIndex];
        if (_currentPathSegmentIndex == _path.Count - 1 || Vector2.Distance(corner, _collisionPoint) > MaxDeviation)
        {
            base.ProcessHitObstacle();
            return;
        }

        _prevRicochetObstacleId = _ricochetBullet.TargetObstacleId;
        SearchAgain();
        _direction = (_path[_currentPathSegmentIndex + 1] - corner).Normalized;
        _ricochetBullet.Position = corner;
        _ricochetBullet.Velocity = _direction * _ricochetBullet.AmmoConfig.Speed;
    }

    protected override Fixture? CheckCollision(out Vector2 collisionPoint)
    {
        var position = _ricochetBullet.Position;
        var fixture = FindOnWay(position, position + _direction * RemainingDistance, out collisionPoint);
        _collisionPoint = collisionPoint;
        return fixture;
    }

    /// <summary>It also starts anew on the surface of the obstacle off which it has just bounced.</summary>
    protected override bool CanPassThrough(Fixture fixture) =>
        base.CanPassThrough(fixture) || (fixture.Owner is Obstacle obstacle && obstacle.Config.ObstacleId == _prevRicochetObstacleId);
}
