using Vek.Core.Geometry;
using Vek.Network;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Obstacles;

/// <summary>The client-side view of a pushable obstacle.</summary>
public interface IDynamicObstacleBehaviour
{
    short ObstacleId { get; }

    IShape Shape { get; }

    Vector2 Position { get; set; }

    Vector2 Direction { get; set; }

    /// <summary>The ID of the owner whose vehicle is pushing the obstacle on this client, or 0.</summary>
    byte ControlledOwnerId { get; set; }

    /// <summary>Checks whether an owner is the local player or a bot that this client controls.</summary>
    bool IsMyOwner(byte ownerId);
}

/// <summary>
/// Moves a client's obstacle toward the server's state, or reports its movement while this client controls it. If both sides claim control,
/// the client keeps and reports its own state.
/// </summary>
public sealed class DynamicObstacleSynchronizer
{
    private const float CatchUpPerSecond = 3;
    private const float MinSqrMove = 0.03f;
    private const float MinTurn = 1;

    private readonly IDynamicObstacleBehaviour _obstacle;

    // The last state received from or sent to the server.
    private Latest<Vector2> _position;
    private Latest<Vector2> _direction;
    private byte _controlledOwnerId;

    public DynamicObstacleSynchronizer(IDynamicObstacleBehaviour obstacle)
    {
        _obstacle = obstacle;
        UpdateSentData();
    }

    private bool IsMine => _obstacle.IsMyOwner(_obstacle.ControlledOwnerId);

    /// <summary>Applies a server update.</summary>
    /// <param name="timestamp">The server timestamp of the event that contained the update.</param>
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

    /// <summary>Updates the obstacle for one frame. Returns the changes to send to the server, or null.</summary>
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

    /// <summary>Records the obstacle's current state as the last one sent.</summary>
    public void UpdateSentData()
    {
        _direction.Value = _obstacle.Direction;
        _position.Value = _obstacle.Position;
        _controlledOwnerId = _obstacle.ControlledOwnerId;
    }
}
