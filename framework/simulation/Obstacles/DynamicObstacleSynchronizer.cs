using Vek.Core.Geometry;
using Vek.Network;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Obstacles;

/// <summary>A dynamic obstacle in the scene of a client, where vehicles push it.</summary>
public interface IDynamicObstacleBehaviour
{
    short ObstacleId { get; }

    IShape Shape { get; }

    Vector2 Position { get; set; }

    Vector2 Direction { get; set; }

    /// <summary>Whose vehicle moves it in this client's scene; 0 when nobody's does.</summary>
    byte ControlledOwnerId { get; set; }

    /// <summary>Whether that owner is this client's player or one of the bots that it runs.</summary>
    bool IsMyOwner(byte ownerId);
}

/// <summary>
/// Moves an obstacle of a client after the server, or tells the server how this client moves it. While both claim control, the client keeps
/// its own view and reports it.
/// </summary>
public sealed class DynamicObstacleSynchronizer
{
    private const float CatchUpPerSecond = 3;
    private const float MinSqrMove = 0.03f;
    private const float MinTurn = 1;

    private readonly IDynamicObstacleBehaviour _obstacle;

    // The last that was said about the obstacle, by the server or by this client.
    private Latest<Vector2> _position;
    private Latest<Vector2> _direction;
    private byte _controlledOwnerId;

    public DynamicObstacleSynchronizer(IDynamicObstacleBehaviour obstacle)
    {
        _obstacle = obstacle;
        UpdateSentData();
    }

    private bool IsMine => _obstacle.IsMyOwner(_obstacle.ControlledOwnerId);

    /// <summary>Takes over what the server says.</summary>
    /// <param name="timestamp">Server time of the event that brought the info.</param>
    public void UpdateObstacle(DynamicObstacleInfoParam obstacleParam, long timestamp)
    {
        _position.Take(obstacleParam.Position, timestamp);
        if (obstacleParam.Direction.IsInitialized)
            _direction.Take(obstacleParam.Direction.Value, timestamp);
        if (!obstacleParam.ControlledOwnerId.IsInitialized)
            return;

        _controlledOwnerId = obstacleParam.ControlledOwnerId.Value;
        if (!_obstacle.IsMyOwner(_controlledOwnerId) && !IsMine)
            _obstacle.ControlledOwnerId = _controlledOwnerId;
    }

    /// <summary>One frame; returns what the server has to hear, if anything.</summary>
    public DynamicObstacleInfoParam? UpdateChanges(float seconds)
    {
        if (!IsMine)
        {
            _obstacle.Position = Vector2.Lerp(_obstacle.Position, _position.Value, seconds * CatchUpPerSecond);
            _obstacle.Direction = Vector2.Lerp(_obstacle.Direction, _direction.Value, seconds * CatchUpPerSecond);
            if (!_obstacle.IsMyOwner(_controlledOwnerId))
                return null;
        }

        var isNewOwner = _controlledOwnerId != _obstacle.ControlledOwnerId;
        var isMoved = Vector2.SqrDistance(_position.Value, _obstacle.Position) > MinSqrMove;
        var isTurned = Vector2.Angle(_direction.Value, _obstacle.Direction) > MinTurn;
        if (!(isNewOwner || isMoved || isTurned))
            return null;

        var param = NetworkPool.GetParam<DynamicObstacleInfoParam>();
        param.ObstacleId.Value = _obstacle.ObstacleId;
        if (isNewOwner)
            param.ControlledOwnerId.Value = _controlledOwnerId = _obstacle.ControlledOwnerId;
        if (isMoved)
            param.Position.Value = _position.Value = _obstacle.Position;
        if (isTurned)
            param.Direction.Value = _direction.Value = _obstacle.Direction;

        return param;
    }

    /// <summary>Takes the obstacle as it stands for what was said last.</summary>
    public void UpdateSentData()
    {
        _direction.Value = _obstacle.Direction;
        _position.Value = _obstacle.Position;
        _controlledOwnerId = _obstacle.ControlledOwnerId;
    }
}
