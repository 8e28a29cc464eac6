using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Simulates a bullet along a ricochet path that is computed when it is fired. Bounces don't extend its range. An obstacle where the path
/// doesn't bend ends it, such as a pillar or a wall that the muzzle reached through.
/// </summary>
public sealed class RicochetBulletControl : BulletControl
{
    // A shot that was moved to the vehicle's center flies slightly off its computed path.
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
        var fixture = FindOnPath(position, position + _direction * RemainingDistance, out collisionPoint);
        _collisionPoint = collisionPoint;
        return fixture;
    }

    /// <summary>
    /// Whether the bullet passes the fixture. It also passes the one that it just bounced off, because the next segment starts on its
    /// surface.
    /// </summary>
    protected override bool CanPassThrough(Fixture fixture) =>
        base.CanPassThrough(fixture) || (fixture.Owner is Obstacle obstacle && obstacle.Config.ObstacleId == _prevRicochetObstacleId);
}
