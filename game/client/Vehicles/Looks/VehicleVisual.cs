using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Movement;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Play;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Turns the turret, fades the vehicle, and shows its damage, protection, healing, dash, leap and gear effects.</summary>
public sealed class VehicleVisual : VehiclePart
{
    private const float TowerSnapAngle = 60f;
    private const float TowerLerpSpeed = 16f;
    private const float HealingPeriodsWhenFull = 0.7f;
    private const float HealingPeriods = 1.5f;

    /// <summary>Everything that disappears with the vehicle.</summary>
    public Renderer[] Renderers = [];

    public Renderer Underlay = null!;
    public VehicleSkin Skin = null!;
    public Transform Tower = null!;
    public VehicleMuzzle VehicleMuzzle = null!;
    public VehicleRunningGear RunningGear = null!;
    public ParticleGroup DamageSparks = null!;
    public ParticleGroup DamageSmoke = null!;
    public ParticleGroup DamageFire = null!;
    public ParticleGroup Healing = null!;
    public ParticleGroup Empowered = null!;
    public ParticleGroup DashFront = null!;
    public ParticleGroup DashBack = null!;
    public Renderer Immune = null!;
    public Animator LeapAnimator = null!;

    private readonly List<(AutoDestroyable Effect, double EndTime)> _gearEffects = [];
    private VehicleFade _fade = null!;
    private KnockOutStrikeDestroyedTracks? _destroyedTracks;
    private Vector2 _previousAim;
    private float _towerHoldTime;
    private float _healingTime;
    private float _protectionTime;

    /// <summary>Whether the vehicle is drawn. A hidden ally still is, half transparent.</summary>
    public bool IsVisible => _fade.IsVisible;

    /// <summary>Makes a remote vehicle's turret follow the replicated aim without smoothing for the given time in seconds.</summary>
    public void AimDuringPeriod(float duration) => _towerHoldTime = duration;

    public void SetTowerRotation(Quaternion rotation) => Tower.Rotation = rotation;

    public void OnHealing()
    {
        if (!Behaviour.IsHeroOwner)
            return;

        _healingTime = PlayConfigStorage.PlayConfig.RegenerationPeriod * (Behaviour.IsFullHealth ? HealingPeriodsWhenFull : HealingPeriods);
        Healing.IsEmitting = Behaviour.IsHealing = true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _fade = new VehicleFade(Renderers);
        var view = Behaviour;
        view.OnDie += OnDie;
        view.OnChangeVisibility += UpdateTransparency;
        view.OnChangeLeaping += () => LeapAnimator.SetTrigger(view.IsLeaping ? "StartJump" : "EndJump");
        view.OnChangeKnockedOutState += OnChangeKnockedOutState;
        view.OnChangeStunState += () =>
            Report(view.IsStunned ? VehicleWeaknessEvent.CauseType.StunEnabled : VehicleWeaknessEvent.CauseType.StunDisabled);
        view.OnChangeBlindState += () =>
            Report(view.IsBlinded ? VehicleWeaknessEvent.CauseType.BlindEnabled : VehicleWeaknessEvent.CauseType.BlindDisabled);
        view.OnGearEffectAmmoStun += duration => AddGearEffect(GearEffect.AmmoStun, duration);
        view.OnGearEffectIncreaseSpeedLowHealth += duration => AddGearEffect(GearEffect.IncreaseSpeedLowHealth, duration);
        view.OnGearEffectIncreaseSpeedAfterAbility += duration => AddGearEffect(GearEffect.IncreaseSpeedAfterAbility, duration);
        view.OnGearEffectIncreasedDamageAfterAbility += duration => AddGearEffect(GearEffect.IncreasedDamageAfterAbility, duration);
    }

    protected override void OnSetup()
    {
        var color = Underlay.Material!.Color = UnderlayColors.Of(Behaviour);
        Immune.Material!.Color = Color.Lerp(color, Color.White, 0.4f).WithAlpha(0.85f);
        Skin.PaintSide(Behaviour);
        Tower.LocalRotation = Quaternion.Identity;
        _fade.Reset();

        var protection = (Character.ImmortalTillTimestamp - TimeInfo.GlobalTimestamp) / 1000f;
        var isProtected = Behaviour.Battle.RoundState == RoundState.Battle
            && protection > 0f && protection < 2f * BattleConfigs.Game.Gameplay.ImmortalTime;
        _protectionTime = isProtected ? protection : 0f;
    }

    // Fades and timers go on after the round has ended, when the view's own updates have stopped.
    protected override void OnUpdate()
    {
        var deltaTime = FrameTime.Delta;
        _fade.Update(deltaTime);
        _protectionTime -= deltaTime;
        Immune.Object.SetActive(_protectionTime > 0f && IsVisible);
        if (Behaviour.IsHealing && (_healingTime -= deltaTime) <= 0f)
            Healing.IsEmitting = Behaviour.IsHealing = false;

        RemoveGearEffects(FrameTime.Elapsed);
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        // No event announces that the camera has changed its vehicle, or that a reused view has spawned hidden.
        if (!Behaviour.IsVisible)
            UpdateTransparency();

        UpdateAiming(deltaTime);
        var thresholds = BattleConfigs.Game.Vehicle;
        var health = Character.Health / (float)Character.MaxHealth;
        DamageSparks.IsEmitting = IsVisible && health < thresholds.HealthPercentForSparks;
        DamageSmoke.IsEmitting = IsVisible && health < thresholds.HealthPercentForSmoke;
        DamageFire.IsEmitting = IsVisible && health < thresholds.HealthPercentForFire;
        Empowered.IsEmitting = IsVisible && Character.IsAbilityStealthActive();
        DashFront.IsEmitting = Behaviour.IsDashing && Behaviour.Movement.IsForwardMoving;
        DashBack.IsEmitting = Behaviour.IsDashing && !Behaviour.Movement.IsForwardMoving;
    }

    protected override void OnViewLateUpdate(float deltaTime)
    {
        _towerHoldTime -= deltaTime;
        Underlay.Transform.LocalPosition = Vector3.Up * -Transform.Position.y; // stays on the ground during a leap
        UpdateAiming(deltaTime);
    }

    protected override void StopUpdate() => DashFront.IsEmitting = DashBack.IsEmitting = false;

    private void UpdateAiming(float deltaTime)
    {
        if (Character.Aim.IsZero)
            return;

        // A remote vehicle's driver has already limited the aim, around a hull that may stand differently here.
        var aim = IsDrivenLocally ? Character.Aim.LimitAngle(Behaviour.Direction2d, Config.AimAngleLimit) : Character.Aim;
        var rotation = aim.ToRotation();
        if (!IsDrivenLocally && _towerHoldTime <= 0f && aim != _previousAim)
        {
            _previousAim = aim;
            if (Vector2.Angle(Tower.Forward.ToVector2(), aim) <= TowerSnapAngle)
                rotation = Quaternion.Lerp(Tower.Rotation, rotation, TowerLerpSpeed * deltaTime);
        }

        SetTowerRotation(rotation);
    }

    private void UpdateTransparency()
    {
        var hiding = BattleConfigs.Game.HidingArea;
        var vanishes = Behaviour.IsEnemy && CameraBehaviour.Instance?.TrackingVehicle != Behaviour;
        var target = Behaviour.IsVisible ? 1f : vanishes ? 0f : hiding.HidingUnitTransparency;
        if (target != _fade.Target)
            _fade.Start(target, hiding.VisibilityDelay);
    }

    private void OnChangeKnockedOutState()
    {
        var isKnockedOut = Behaviour.IsKnockedOut;
        Report(isKnockedOut ? VehicleWeaknessEvent.CauseType.KnockedOutEnabled : VehicleWeaknessEvent.CauseType.KnockedOutDisabled);
        RunningGear.ShowTracks(!isKnockedOut);
        DropDestroyedTracks();
        if (!isKnockedOut)
            return;

        _destroyedTracks = Behaviour.Battle.ObjectFactory.SpawnKnockOutStrikeDestroyedTracks(Transform);
        _destroyedTracks?.Activate();
    }

    private void DropDestroyedTracks()
    {
        if (_destroyedTracks.Exists())
        {
            _destroyedTracks.Transform.SetParent(null);
            _destroyedTracks.Deactivate();
        }

        _destroyedTracks = null;
    }

    private void Report(VehicleWeaknessEvent.CauseType cause) => new VehicleWeaknessEvent(cause, Behaviour).Launch();

    private void AddGearEffect(GearEffect gearEffect, float duration)
    {
        if (Behaviour.Battle.ObjectFactory.SpawnGearEffectVehicle(Transform, gearEffect) is not { } effect)
            return;

        effect.Get<IVehicleEffect>()?.Configurate(Behaviour);
        _gearEffects.Add((effect, FrameTime.Elapsed + duration));
    }

    private void RemoveGearEffects(double endedBefore)
    {
        for (var i = _gearEffects.Count - 1; i >= 0; i--)
        {
            var (effect, endTime) = _gearEffects[i];
            if (endTime > endedBefore)
                continue;

            _gearEffects.RemoveAt(i);
            effect.ProcessDestroy();
        }
    }

    private void OnDie()
    {
        _protectionTime = _healingTime = 0f;
        RemoveGearEffects(float.PositiveInfinity);
        DropDestroyedTracks();
    }
}
