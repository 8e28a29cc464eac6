using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.World;

namespace Vek.Toolkit.Battle;

/// <summary>
/// Movement that converges on the server's trajectory. It eases out the sideways offset of the visible muzzle, and adjusts its speed to
/// match the position of the server's bullet.
/// </summary>
public sealed class StrafeSyncMovement(IMovementOwner owner) : IMovement
{
    // The fraction of its distance to the server's bullet that the view makes up per second.
    private const float CatchUpRate = 10;

    // A view that is farther behind skips ahead. Even with the largest sideways offset it is then less than 3 units off.
    private const float MaxDelayDistance = 2;

    private Vector2 _easedOffset;

    public IMovementOwner Owner => owner;

    public Vector2 ServerStartPosition { get; private set; }

    public Vector2 ServerFinishPosition { get; private set; }

    /// <summary>The length of the server's trajectory.</summary>
    public float TotalDist { get; private set; }

    /// <summary>The initial distance between the view and the server's start position.</summary>
    public float StrafeDist { get; private set; }

    /// <summary>Starts converging on a trajectory, from the owner's start position.</summary>
    public void Follow(Vector2 serverStart, Vector2 serverFinish)
    {
        (ServerStartPosition, ServerFinishPosition) = (serverStart, serverFinish);
        TotalDist = Vector2.Distance(serverStart, serverFinish);
        StrafeDist = Vector2.Distance(owner.StartPosition, serverStart);
        _easedOffset = Vector2.Zero;
    }

    public MovementResult Calculate(float deltaTime, ref Vector2 velocity, ref Vector2 deltaPosition)
    {
        var direction = (ServerFinishPosition - ServerStartPosition).Normalized;
        var flown = Vector2.Dot(owner.Position - ServerStartPosition, direction);
        deltaPosition = Vector2.Zero;
        if (StrafeDist > GameConfig.Synchronization.MinStrafe && TotalDist > 0)
        {
            var offset = ServerStartPosition - owner.StartPosition;
            offset -= direction * Vector2.Dot(offset, direction);
            var easedOffset = offset * MathF.Sqrt(MathOperations.Clamp01(flown / TotalDist));
            deltaPosition = easedOffset - _easedOffset;
            _easedOffset = easedOffset;
        }

        var behind = GetDistanceBehind(flown, deltaTime);
        var skipped = MathF.Max(0, behind - MaxDelayDistance);
        deltaPosition += direction * skipped;
        velocity = direction * GetSpeed(behind - skipped, deltaTime);
        return MovementResult.Staying;
    }

    public void OnOwnerDied()
    {
    }

    /// <summary>Returns the distance to the server's bullet at the start of the frame.</summary>
    private float GetDistanceBehind(float flown, float deltaTime) => owner.CreationTimestamp < 1
        ? 0
        : owner.Speed * ((TimeInfo.GlobalTimestamp - owner.CreationTimestamp) / 1000f - deltaTime) - flown;

    private float GetSpeed(float behind, float deltaTime)
    {
        if (owner.CreationTimestamp < 1 || deltaTime <= 0)
            return owner.Speed * GameSpeedController.Instance.GameSpeed;

        return MathF.Max(0, owner.Speed + behind * MathF.Min(CatchUpRate, 1 / deltaTime)); // never past the server's bullet
    }
}
