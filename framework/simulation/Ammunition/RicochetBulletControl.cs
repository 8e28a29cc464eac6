using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>Flies along a broken line that is known from the shot on. Bounces do not lengthen the way.</summary>
public sealed class RicochetBulletControl : BulletControl
{
    private readonly RicochetBullet _ricochetBullet;
    private readonly List<Vector2> _path;
    private Vector2 _direction;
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
        if (_currentPathSegmentIndex > _path.Count - 2)
        {
            base.ProcessHitObstacle();
            return;
        }

        _prevRicochetObstacleId = _ricochetBullet.TargetObstacleId;
        SearchAgain();
        var corner = _path[_currentPathSegmentIndex];
        _direction = (_path[_currentPathSegmentIndex + 1] - corner).Normalized;
        _ricochetBullet.Position = corner;
        _ricochetBullet.Velocity = _direction * _ricochetBullet.AmmoConfig.Speed;
    }

    protected override Fixture? CheckCollision(out Vector2 collisionPoint)
    {
        var position = _ricochetBullet.Position;
        return FindOnWay(position, position + _direction * RemainingDistance, out collisionPoint);
    }

    /// <summary>It also starts anew on the surface of the obstacle off which it has just bounced.</summary>
    protected override bool CanPassThrough(Fixture fixture) =>
        base.CanPassThrough(fixture) || (fixture.Owner is Obstacle obstacle && obstacle.Config.ObstacleId == _prevRicochetObstacleId);
}
