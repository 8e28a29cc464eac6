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
    private const float SpeedCoefChangeSpeed = 10;

    private float _speedCoef = 1;
    private float _targetSpeedCoef = 1;
    private Vector2 _strafePosition = owner.StartPosition;

    public IMovementOwner Owner => owner;

    public Vector2 ServerStartPosition { get; set; }

    public Vector2 ServerFinishPosition { get; set; }

    /// <summary>The length of the server's trajectory.</summary>
    public float TotalDist { get; set; }

    /// <summary>The initial distance between the view and the server's start position.</summary>
    public float StrafeDist { get; set; }

    public MovementResult Calculate(float deltaTime, ref Vector2 velocity, ref Vector2 deltaPosition)
    {
        deltaPosition = Vector2.Zero;
        var flown = Vector2.Distance(owner.Position, owner.StartPosition);
        if (StrafeDist > GameConfig.Synchronization.MinStrafe && TotalDist > 0)
        {
            var strafePosition = Vector2.Lerp(owner.StartPosition, ServerStartPosition, MathF.Sqrt(flown / TotalDist));
            deltaPosition = strafePosition - _strafePosition;
            _strafePosition = strafePosition;
        }

        velocity = (ServerFinishPosition - ServerStartPosition).Normalized * (owner.Speed * GetSpeedCoef(flown, deltaTime));
        return MovementResult.Staying;
    }

    public void OnOwnerDied()
    {
    }

    private float GetSpeedCoef(float flown, float deltaTime)
    {
        if (owner.CreationTimestamp < 1)
            return GameSpeedController.Instance.GameSpeed;

        var elapsed = (TimeInfo.GlobalTimestamp - owner.CreationTimestamp) / 1000f;
        if (flown > 0)
            _targetSpeedCoef = elapsed * owner.Speed / flown;

        return _speedCoef = MathOperations.Lerp(_speedCoef, _targetSpeedCoef, SpeedCoefChangeSpeed * deltaTime);
    }
}
