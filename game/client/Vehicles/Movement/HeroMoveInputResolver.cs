/*
 * Turns the hero's stick state into a move vector, a stop flag and a choice between forward and
 * reverse. DrivingModel.Simulate calls UpdateInput first in each step and only then reads the
 * results, with GetMoveDir giving the direction to steer toward. Angles are measured from the
 * direction of travel, so a change of gear changes them too.
 */
using Grimtread.Client.Battle.Input;
using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>
/// The hero's move input. Forward or reverse is chosen when the stick leaves its rest position and kept while it stays deflected.
/// </summary>
public sealed class HeroMoveInputResolver(VehicleBehaviour vehicle, IInputController inputController) : BaseMoveInputResolver(vehicle)
{
    private const float ReverseAngle = 90f;
    private const float JerkingZoneAmplitude = 0.7f;
    private const float ChangeDirAmplitude = 0.45f;
    private const int FreezeSteeringSteps = 3;
    private const float FrozenSteeringDamping = 0.5f;

    private float _jerkingZoneTimer;
    private int _freezeSteeringCounter;
    private float _previousAngle;
    private bool _needChooseDirection = true;

    public override IInputController InputController => inputController;

    private bool MustFollowAim => vehicle.VehicleConfig.HasAimAngleLimits && vehicle.Aiming.NeedFollowAim;

    private float DirectionSign => IsForwardMoving ? 1f : -1f;

    private float InputAngle => Vector2.SignedAngle(MoveInput, vehicle.Direction2d * DirectionSign);

    public override void UpdateInput(float deltaTime)
    {
        base.UpdateInput(deltaTime);
        var raw = !IsForceStop && inputController.MoveState is { InDeathZone: false } state
            ? state.Direction * state.AbsoluteAmplitude
            : Vector2.Zero;
        IsStopped = raw.IsZero;
        // Stays set at rest, so the first deflected step chooses. Below 0.45 it is set again on
        // each step, and the choice stays open.
        _needChooseDirection |= raw.SqrLength < ChangeDirAmplitude * ChangeDirAmplitude;
        // The choice uses the bare stick, because the aim limit itself depends on the current
        // gear.
        MoveInput = _needChooseDirection ? raw : AvoidObstacles(KeepAimWithinLimit(raw));
        if (IsStopped)
        {
            _previousAngle = 0f;
            // RotateToDirection negates its target in reverse. The sign here cancels that, so the
            // front turns toward the aim.
            if (MustFollowAim && vehicle.IsAiming && inputController.AimState is { } aim)
                LastMoveInput = aim.Direction * DirectionSign;

            return;
        }

        LastMoveInput = MoveInput;
        _jerkingZoneTimer = MoveInput.SqrLength < JerkingZoneAmplitude * JerkingZoneAmplitude ? _jerkingZoneTimer + deltaTime : 0f;
        var angle = InputAngle;
        // Keeps the angle continuous across the rear: after 170, a reading of -175 becomes 185
        // instead of jumping sides.
        if (angle * _previousAngle < 0f && MathF.Abs(_previousAngle) > ReverseAngle)
            angle -= PlaneMath.Sign(angle) * 360f;

        if (_needChooseDirection && ChooseDirection(angle))
        {
            // The heading has flipped, so 170 is now -10.
            angle = InputAngle;
            // Lowered at the end of this same call, so GetMoveDir sees 2, then 1, then 0: two
            // damped steps.
            _freezeSteeringCounter = FreezeSteeringSteps;
        }

        _needChooseDirection = false;
        _previousAngle = angle;
        _freezeSteeringCounter = Math.Max(0, _freezeSteeringCounter - 1);
    }

    public override Vector2 GetMoveDir(Vector2 forwardDir)
    {
        if (_jerkingZoneTimer <= 0f)
            return MoveInput;

        // Blending toward the heading weakens the steering while the stick is below 0.7.
        var damping = AnimationCurveFactory.Instance.JerkingZoneLerp.Evaluate(_jerkingZoneTimer);
        return Vector2.Lerp(MoveInput, forwardDir, damping + (_freezeSteeringCounter > 0 ? FrozenSteeringDamping : 0f));
    }

    public override void RefreshMoveDirection() => ChooseDirection(InputAngle);

    /// <summary>Switches between forward and reverse when the input points behind the heading. Returns whether it did.</summary>
    private bool ChooseDirection(float inputAngle)
    {
        // Exactly 90 degrees keeps the current gear.
        if (vehicle.VehicleConfig.IsOnlyForwardMoving || MathF.Abs(inputAngle) <= ReverseAngle)
            return false;

        IsForwardMoving = !IsForwardMoving;
        return true;
    }

    /// <summary>Limits the move input of a vehicle with a limited turret, so that its front stays near its aim.</summary>
    private Vector2 KeepAimWithinLimit(Vector2 input) => MustFollowAim && inputController.AimState is { InDeathZone: false } aim
        ? input.LimitAngle(aim.Direction * DirectionSign, vehicle.VehicleConfig.AimAngleLimit)
        : input;
}
