using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Keeps the aim of a vehicle that this client drives: a direction, or the offset to a target point.</summary>
public sealed class VehicleAiming : VehiclePart
{
    // Long enough for the shot to be read in a physics step and for the player to see where it went.
    private const float PointerFollowDelay = 0.25f;

    private float _lerpAimToFront;
    private float _timeTillAimToFront;
    private float _rangeMovingLerpFactor;
    private float _timeSinceRelease;

    public Vector2 Aim { get; private set; }

    public IVehicleAimInput AimInput { get; private set; } = new EmptyAimInput();

    public float MinRange => Behaviour.AbilityInUse?.MinRange ?? Config.AmmoMinRange;

    public float MaxRange => Behaviour.AbilityInUse?.MaxRange
        ?? MathOperations.Lerp(Config.GetAmmoMaxRange(false), Config.GetAmmoMaxRange(true), _rangeMovingLerpFactor);

    /// <summary>The aim's length between the minimum and the maximum range, as a fraction from 0 to 1.</summary>
    public float RangeRatio => MathOperations.InverseLerp(MinRange, MaxRange, Character.Aim.Length);

    /// <summary>False while an ability is aimed that leaves the turret where it is.</summary>
    public bool NeedFollowAim => Behaviour.AbilityInUse?.AimFollow ?? true;

    private AimType Kind => Behaviour.AbilityInUse?.Aim ?? Config.Aim;

    private bool AimsAtPosition => Kind switch
    {
        AimType.Position or AimType.Multiposition => true,
        AimType.Direction or AimType.Cone or AimType.FrustumCone or AimType.Multidirection or AimType.Dynamic or AimType.Empty => false,
        _ => throw new ArgumentOutOfRangeException(nameof(Kind), Kind, $"{Config.ConfigId} has no valid aim type"),
    };

    private bool FollowsPointer => AimInput is HeroAimInput && Behaviour.Battle.InputController.IsPointerInput;

    public void ForceStop() => AimInput = new EmptyAimInput();

    public void UpdateAim()
    {
        if (!IsDrivenLocally)
            return;

        AimInput.OnUpdate();
        if (Kind == AimType.Empty)
            return;

        if (AimInput.IsAiming)
            SetAim(AimsAtPosition ? AssistedPosition() : AimAssist.CorrectAttackDirection(Limit(AimInput.Direction), Behaviour, MaxRange));
        else if (!NeedFollowAim && !AimsAtPosition && Config.HasAimAngleLimits)
            Aim = Character.Aim;
        else if (NeedFollowAim && !FollowsPointer && (AimsAtPosition || Config.HasAimAngleLimits))
            ReturnToFront();

        Behaviour.IsAiming = AimInput.IsAiming;
    }

    /// <summary>Aims a quick shot at the nearest enemy.</summary>
    public void AutoAim()
    {
        Behaviour.Shooting.Charging?.Reset();
        var movement = Behaviour.Movement;
        var facing = movement.IsForwardMoving ? 1f : -1f;
        SetAim(Behaviour.AbilityInUse is { FriendlyAutoAim: true } ? Behaviour.Direction2d * (facing * MinRange) : LockOnTarget());
        if (NeedFollowAim && Config.HasAimAngleLimits)
            movement.InstantRotate(Aim * facing);
    }

    protected override void OnSetup()
    {
        AimInput = Behaviour.IsHeroOwner ? new HeroAimInput(Behaviour.Battle.InputController) : new BotAimInput();
        if (IsDrivenLocally && Character.Aim.IsZero)
            Character.Aim = Behaviour.Direction2d; // else a quick shot without a target would have no direction

        Aim = Character.Aim;
        Behaviour.IsAiming = false; // an aim that was held through the death must start a new charge
        _lerpAimToFront = _timeTillAimToFront = _rangeMovingLerpFactor = 0f;
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        if (Behaviour.IsHeroOwner)
            Behaviour.IsUsingAbility = Behaviour.Battle.AbilityController.IsAbilityInvolved;

        UpdateAim();
        if (FollowsPointer)
            FollowPointer(deltaTime);

        var change = Config.AmmoRangeChangeFactor * deltaTime;
        _rangeMovingLerpFactor = MathOperations.Clamp01(_rangeMovingLerpFactor + (Behaviour.IsMoving ? change : -change));
    }

    protected override void OnViewLateUpdate(float deltaTime) => UpdateAim();

    private void SetAim(Vector2 aim)
    {
        Aim = aim;
        (_lerpAimToFront, _timeTillAimToFront) = (0f, BattleConfigs.Game.Shooting.TimeTillAimToFront);
        if (NeedFollowAim)
            Character.Aim = aim;
    }

    private Vector2 Limit(Vector2 direction) => NeedFollowAim
        ? direction.LimitAngle(Behaviour.Direction2d, Config.AimAngleLimit)
        : direction;

    private Vector2 WithinRange(Vector2 direction, float distance) => Limit(direction) * MathF.Max(MinRange, MathF.Min(distance, MaxRange));

    private Vector2 AssistedPosition() => AimAssist.CorrectAttackPosition(
        WithinRange(AimInput.Direction, MaxRange * AimInput.Amplitude), Behaviour,
        new Range<float>(MinRange, MaxRange), Config.AimAngleLimit);

    // Not part of UpdateAim: a shot calls that after AutoAim, and must keep the automatic aim.
    private void FollowPointer(float deltaTime)
    {
        _timeSinceRelease = Behaviour.Battle.InputController.AimState == null ? _timeSinceRelease + deltaTime : 0f;
        if (_timeSinceRelease < PointerFollowDelay || Behaviour.IsUsingAbility || !Mouse.IsPresent
            || Camera.Main?.ScreenToGround(Mouse.Position) is not { } point)
            return;

        var offset = point.ToVector2() - Behaviour.Position2d;
        if (!offset.IsZero)
            SetAim(AimsAtPosition ? WithinRange(offset.Normalized, offset.Length) : Limit(offset.Normalized));
    }

    private void ReturnToFront()
    {
        if (_timeTillAimToFront > 0f)
            _timeTillAimToFront -= FrameTime.Delta;
        else
            _lerpAimToFront = MathF.Min(1f, _lerpAimToFront + FrameTime.Delta);

        var (direction, front) = (Character.Aim.Normalized, Behaviour.Direction2d);
        Aim = Character.Aim = Character.Aim.Length * direction.Rotated(Vector2.SignedAngle(direction, front) * _lerpAimToFront);
    }

    private bool CanDrive(Vector2 from, Vector2 to) => !Behaviour.Battle.NavigationController.CheckFunc(from, to);

    private Vector2 LockOnTarget()
    {
        var ability = Behaviour.AbilityInUse;
        var range = new Range<float>(MinRange, ability?.AutoAimRange ?? Config.AutoAimRange);
        var maxAngle = ability != null || Behaviour.Movement.IsStopped ? float.MaxValue : Config.AimAngleLimit;
        var aimsAlongLine = !AimsAtPosition && Kind != AimType.Empty;
        Func<Vector2, Vector2, bool> canReach = ability is { StaysOnGround: true } ? CanDrive : AimAssist.CanShot;
        var aim = AimAssist.LockOnNearestTarget(
            Character.Aim, Behaviour, range, maxAngle, ability != null ? 0f : Config.AmmoSpeed, aimsAlongLine ? canReach : null);
        if (aimsAlongLine)
            return aim.Normalized;

        var maxRange = ability?.MaxRange ?? Config.GetAmmoMaxRange(Behaviour.IsMoving);
        return AimsAtPosition && aim.Length > maxRange ? aim.Normalized * maxRange : aim;
    }
}
