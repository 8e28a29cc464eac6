using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Client.Vehicles.Audio;
using Grimtread.Client.Vehicles.Looks;
using Grimtread.Client.Vehicles.Movement;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles;

/// <summary>The root of a vehicle in battle: it looks up the configuration and connects the parts, which do the work.</summary>
public sealed class VehicleBehaviour : StandardCharacterBehaviour, ITeamBody
{
    private const float AimHoldSeconds = 0.15f;

    public VehicleControl Control = null!;
    public VehicleVisual Visual = null!;
    public VehicleShooting Shooting = null!;
    public VehicleMovement Movement = null!;
    public VehicleAiming Aiming = null!;
    public VehicleHealth Health = null!;
    public VehicleAnimator Animator = null!;
    public VehicleAimContainer AimContainer = null!;
    public VehicleAudio Audio = null!;

    public event Action? OnChangeAbilityUsing;

    public event Action? OnAbilityActivated;

    public event Action<AudioClipInfo>? OnEmojiCalled;

    /// <summary>
    /// Raised when <see cref="IsAimingGun"/> may have changed: the aim was taken, released, or moved to the other weapon.
    /// </summary>
    public event Action? OnChangeAimingGun;

    /// <summary>The configuration with the owner's level and talents applied.</summary>
    public VehicleConfig VehicleConfig { get; private set; } = null!;

    /// <summary>The ability with the owner's talents applied, or null. Still null while the parts are being set up.</summary>
    public AbilityConfig? AbilityConfig01 { get; private set; }

    public int VehicleId => Character.CharacterId;

    public Collider[] CollisionColliders => Control.CollisionColliders;

    public override Type CharacterType => Type.Vehicle;

    public override Vector2 Velocity => Movement.SmoothVelocity;

    public override float ViewRadius => VehicleConfig.ViewRadius;

    public float AbilityPowerLoadRatio => Character.GetAbilityPowerLoadRatio();

    public bool CanUseAbility => Character.GetCanUseAbility();

    public VehicleSlot VehicleSlot => SlotOf(Character);

    public bool IsFullHealth => Character.Health >= Character.MaxHealth;

    /// <summary>True while the vehicle aims or fires its ability instead of its gun.</summary>
    public bool IsUsingAbility
    {
        get => field && AbilityConfig01 != null;
        set
        {
            if (field == value)
                return;

            field = value;
            OnChangeAbilityUsing?.Invoke();
        }
    }

    public bool IsAimingGun => IsAiming && !IsUsingAbility;

    /// <summary>The ability's configuration while <see cref="IsUsingAbility"/>, else null.</summary>
    public AbilityConfig? AbilityInUse => IsUsingAbility ? AbilityConfig01 : null;

    public override void Setup(Character character)
    {
        VehicleConfig = SlotOf(character).GetCurrentLevelConfig(LocalPlayer.Current.Category);
        AimContainer.Transform.LocalPosition = new Vector3(0f, 0f, VehicleConfig.TowerOffset);
        AbilityConfig01 = null;
        IsUsingAbility = false;
        base.Setup(character);
        SetupAbility();
    }

    /// <summary>Reads the ability from the owner's vehicle slot and announces it.</summary>
    public void SetupAbility()
    {
        AbilityConfig01 = VehicleSlot.GetAbilityConfig(-1);
        SetupAbility(AbilityConfig01);
        new CharacterAbilitySetupEvent(this, AbilityConfig01).Launch();
    }

    public void NotifyAbilityActivated() => OnAbilityActivated?.Invoke();

    public void SetEmojiSound(AudioClipInfo info) => OnEmojiCalled?.Invoke(info);

    public override Vector3 GetShootPosition(Ammo ammo)
    {
        if (ammo.AmmoConfig.IsAbility())
            return Visual.VehicleMuzzle.GetAbilityShootPosition(ammo.ShotIndex);

        return ammo.AmmoConfig.IsSpecial()
            ? ammo.StartPosition.ToVector3()
            : Visual.VehicleMuzzle.GetRegularShootPosition(ammo.ShotIndex);
    }

    public AbilityIndicatorState GetAbilityIndicator()
    {
        if (!CanUseAbility)
            return AbilityIndicatorState.NotActive;

        if (Battle.RoundState != RoundState.Battle)
            return AbilityIndicatorState.Undefined;

        return IsHeroOwner && Battle.AbilityController.IsAbilityInvolved ? AbilityIndicatorState.InUse : AbilityIndicatorState.Active;
    }

    public override void AimDuringPeriod(Vector2 direction)
    {
        if (VehicleConfig.ConfigId is not (VehicleConfig.Identifier.TankFire or VehicleConfig.Identifier.TankAcid))
            Visual.AimDuringPeriod(AimHoldSeconds);
    }

    public override void Die()
    {
        var velocity = Control.PhysicsBody.Velocity; // the base death stops the body
        base.Die();
        var factory = Battle.ObjectFactory;
        factory.SpawnVehicleExplosion(Transform.Position);
        factory.SpawnVehicleCorpse(Transform, this, velocity);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        OnSetup += MakeValid;
        OnChangeAimingState += () => OnChangeAimingGun?.Invoke();
        OnChangeAbilityUsing += () => OnChangeAimingGun?.Invoke();
    }

    protected override void SubSetup()
    {
        if (IsHeroOwner)
            new HeroVehicleEvent(this, HeroVehicleEvent.StatusType.Created).Launch();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (HasCharacter && IsHeroOwner)
            new HeroVehicleEvent(this, HeroVehicleEvent.StatusType.Destroyed).Launch();
    }

    private static VehicleSlot SlotOf(Character character) =>
        OwnerManager.Instance.GetOwner(character.OwnerId)?.GetOpponent()?.VehicleSlot
        ?? throw new InvalidOperationException($"Vehicle {character.CharacterId} has no opponent record, owner id = {character.OwnerId}");
}
