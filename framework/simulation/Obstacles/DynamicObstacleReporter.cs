using Vek.Core.Geometry;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Obstacles;

/// <summary>Builds delta updates of a dynamic obstacle for the clients. Changes of its controlling owner are sent reliably.</summary>
public sealed class DynamicObstacleReporter(DynamicObstacle obstacle)
{
    private Reported<Vector2> _position;
    private Reported<Vector2> _direction;
    private Reported<byte> _controlledOwnerId;

    public DynamicObstacle Obstacle { get; } = obstacle;

    /// <summary>Builds the update. Returns null if <paramref name="onlyChanges"/> is set and nothing changed.</summary>
    public DynamicObstacleInfoParam? GenerateInfo(bool onlyChanges)
    {
        DynamicObstacleInfoParam? param = null;
        if (_position.HasChangedLately(Obstacle.Position, onlyChanges))
            InitParam(ref param).Position.Value = Obstacle.Position;
        if (_direction.HasChangedLately(Obstacle.Direction, onlyChanges))
            InitParam(ref param).Direction.Value = Obstacle.Direction;
        if (_controlledOwnerId.HasChanged(Obstacle.ControlledOwnerId, onlyChanges))
        {
            InitParam(ref param).ControlledOwnerId.Value = Obstacle.ControlledOwnerId;
            param!.NeedReliable = true;
        }

        return param;
    }

    private DynamicObstacleInfoParam InitParam(ref DynamicObstacleInfoParam? param)
    {
        if (param != null)
            return param;

        param = InfoPool.Rent<DynamicObstacleInfoParam>();
        param.ObstacleId.Value = Obstacle.Config.ObstacleId;
        return param;
    }
}
