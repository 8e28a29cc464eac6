using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Time;

namespace Grimtread.Client.Bots.Characters;

/// <summary>Writes a bot's commands into the same move, aim and shooting inputs that a player's controls use.</summary>
public class BotVehicle : CharacterAdapter
{
    /// <summary>
    /// The fraction of a limited gun's arc within which the bot keeps its target; the rest allows for the hull turning late.
    /// </summary>
    private const float UsedArcShare = 0.7f;

    private const float BlockedSqrSpeed = 2;
    private const long BlockedTimeInMs = 700;
    private const long BreakOffTimeInMs = 1500;

    private readonly Stopwatch _blockedTimer = new();
    private readonly Stopwatch _breakOffTimer = new();
    private Vector2 _moveVector;
    private bool _isAttacking;

    public BotVehicle(VehicleBehaviour vehicle) : base(vehicle)
    {
        Vehicle = vehicle;
        var config = vehicle.VehicleConfig;
        FullAdvantageFactor = config.AdvantageFactor + config.AdvantageFactorByLevel * vehicle.VehicleSlot.Level;
    }

    public VehicleBehaviour Vehicle { get; }

    public bool IsMoving => Vehicle.IsMoving;

    public override float AmmoRatio => (float)Vehicle.Shooting.LoadedAmmoCount / Vehicle.Shooting.MaxAmmoCount;

    public override Vector2 InstantVelocity => Vehicle.Movement.InstantVelocity;

    public override float Range => Vehicle.Shooting.Charging?.Range ?? Vehicle.Aiming.MaxRange;

    public override Range<float>? Standoff => Vehicle.VehicleConfig.Standoff;

    public override int ResourcesInside => Vehicle.Battle is { GameMode: GameMode.ResourceHunting } battle
        ? battle.RoundScoreController.GetCharacterScore(CharacterId)
        : 0;

    public override void Move(Vector2 moveVector)
    {
        _moveVector = moveVector;
        UpdateInputs();
    }

    public override void StartAim(Vector2 targetPosition)
    {
        if (Vehicle.Aiming.AimInput is not BotAimInput input)
            return;

        var delta = targetPosition - Position;
        input.IsAiming = true;
        input.Direction = delta.Normalized;
        input.Amplitude = MathF.Min(1, delta.Length / Range);
        UpdateInputs();
    }

    public override void StopAim() => (Vehicle.Aiming.AimInput as BotAimInput)?.IsAiming = false;

    public override void StartAttack(Vector2 targetPosition)
    {
        _isAttacking = true;
        StartAim(targetPosition);
    }

    public override void StopAttack()
    {
        _isAttacking = false;
        UpdateInputs();
    }

    /// <summary>With a limited gun the bot steers its hull toward the target, and holds fire until the gun can reach it.</summary>
    private void UpdateInputs()
    {
        var (move, isShooting, config) = (_moveVector, _isAttacking, Vehicle.VehicleConfig);
        if (_isAttacking && config.HasAimAngleLimits && Vehicle.Aiming.AimInput is { IsAiming: true, Direction: var aim })
        {
            var arc = config.AimAngleLimit * UsedArcShare;
            var angle = Vector2.SignedAngle(aim, move.IsZero ? Vehicle.Direction2d : move);
            if (!UpdateBreakOff() && MathF.Abs(angle) > arc)
                move = aim.Rotated(MathF.CopySign(arc, angle));

            isShooting = Vector2.Angle(aim, Vehicle.Direction2d) <= config.AimAngleLimit;
        }

        Steer(Vehicle.Movement.BotMoveInputResolver, move);
        (Vehicle.Shooting.ShootingInput as BotShootingInput)?.IsShooting = isShooting;
    }

    /// <summary>Returns true for a while after the bot has run into something. It then drives clear and ignores its target.</summary>
    private bool UpdateBreakOff()
    {
        if (_moveVector.IsZero || InstantVelocity.SqrLength > BlockedSqrSpeed)
            _blockedTimer.Reset();
        else
            _blockedTimer.Start();

        if (_blockedTimer.ElapsedMilliseconds > BlockedTimeInMs)
            _breakOffTimer.Restart();

        return _breakOffTimer.IsRunning && _breakOffTimer.ElapsedMilliseconds < BreakOffTimeInMs;
    }
}
