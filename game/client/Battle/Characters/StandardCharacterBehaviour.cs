using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.Characters;

/// <summary>The base of every character view. Turns the replicated character into flags and events for the view's parts.</summary>
public abstract class StandardCharacterBehaviour : CharacterBehaviour
{
    private readonly EventObserver<CharacterDamageEvent> _damageObserver = new();
    private readonly EventObserver<RoundEvent> _roundObserver = new();
    private SceneObject? _lightningShockWave;
    private int _userDataVersion;

    public enum Type
    {
        Vehicle = 0,
        Turret = 1,
        Radar = 2,
        TrackedMine = 3,
        Container = 4,
    }

    public event Action? OnChangeVisibility;

    public event Action? OnChangeHidingArea;

    public event Action? OnChangeAimingState;

    public event Action? OnChangeMoveState;

    public event Action? OnChangeHealingState;

    public event Action? OnChangeStunState;

    public event Action? OnChangeKnockedOutState;

    public event Action? OnChangeBlindState;

    public event Action? OnChangeMoveZone;

    public event Action? OnChangeDashing;

    public event Action? OnChangeLeaping;

    /// <summary>Raised every frame while the view is valid, with the frame time in seconds.</summary>
    public event Action<float>? OnFrameUpdate;

    /// <summary>Raised after all frame updates while the view is valid.</summary>
    public event Action<float>? OnLateFrameUpdate;

    /// <summary>Raised every physics step while the view is valid.</summary>
    public event Action<float>? OnFixedUpdate;

    public event Action? OnSetup;

    public event Action<AbilityConfig?>? OnAbilitySetup;

    public event Action? OnValid;

    /// <summary>Raised at death. A pooled view is disabled by one of the subscribers, while later ones are still to run.</summary>
    public event Action? OnDie;

    public event Action<AmmoBehaviour>? OnRegularShoot;

    public event Action<AmmoBehaviour>? OnAbilityShoot;

    /// <summary>Raised with the damage and the direction of the ammunition that hit.</summary>
    public event Action<int, Vector2>? OnHit;

    /// <summary>Raised with the damage and the direction from the character that rammed this one.</summary>
    public event Action<int, Vector2>? OnHitCollision;

    public event Action? OnBattleTerminated;

    public event Action? OnBattleEnded;

    public event Action? OnUserDataChanged;

    /// <summary>
    /// Raised with the stun's duration in seconds whenever the user data changes while it is active. The other gear events work alike.
    /// </summary>
    public event Action<float>? OnGearEffectAmmoStun;

    public event Action<float>? OnGearEffectIncreaseSpeedLowHealth;

    public event Action<float>? OnGearEffectIncreaseSpeedAfterAbility;

    public event Action<float>? OnGearEffectIncreasedDamageAfterAbility;

    /// <summary>The battle in which the character lives; set before <see cref="Setup"/>.</summary>
    public BattleSession Battle { get; internal set; } = null!;

    public abstract Type CharacterType { get; }

    public abstract Vector2 Velocity { get; }

    /// <summary>The distance within which this character spots enemies in the same forest.</summary>
    public abstract float ViewRadius { get; }

    /// <summary>False while a new view waits for its first <see cref="Setup"/>; it is already enabled then.</summary>
    public bool HasCharacter => Character != null;

    /// <summary>
    /// Whether the view raises its per-frame events: true from <see cref="MakeValid"/> until the death or the end of the round.
    /// </summary>
    public bool IsValid { get; private set; }

    /// <summary>True when the character is not in the local player's team.</summary>
    public bool IsEnemy => Character.TeamIndex != LocalPlayer.Current.TeamIndex;

    public bool IsAlly => !IsEnemy;

    /// <summary>True when the owner is a bot that this client drives.</summary>
    public bool IsMyBot => BotManager.Instance.IsMyBot(Character.OwnerId);

    /// <summary>Whether the other team can see the character. Cannot be set to true during stealth.</summary>
    public bool IsVisible
    {
        get;
        set
        {
            if (value != field && !(value && Character.IsAbilityStealthActive()))
                SetFlag(ref field, value, OnChangeVisibility);
        }
    } = true;

    public bool IsInHidingArea { get; set => SetFlag(ref field, value, OnChangeHidingArea); }

    public bool IsAiming { get; set => SetFlag(ref field, value, OnChangeAimingState); }

    public bool IsMoving { get; set => SetFlag(ref field, value, OnChangeMoveState); }

    public bool IsHealing { get; set => SetFlag(ref field, value, OnChangeHealingState); }

    public bool IsStunned { get; set => SetFlag(ref field, value, OnChangeStunState); }

    public bool IsKnockedOut { get; set => SetFlag(ref field, value, OnChangeKnockedOutState); }

    public bool IsBlinded { get; set => SetFlag(ref field, value, OnChangeBlindState); }

    public bool IsInMoveZone { get; set => SetFlag(ref field, value, OnChangeMoveZone); }

    public bool IsDashing { get; set => SetFlag(ref field, value, OnChangeDashing); }

    public bool IsLeaping { get; set => SetFlag(ref field, value, OnChangeLeaping); }

    public override void Setup(Character character)
    {
        base.Setup(character);
        _userDataVersion = 0;
        SubSetup();
        OnSetup?.Invoke();
        _roundObserver.Subscribe(OnBattleEvent);
    }

    public void MakeValid()
    {
        IsValid = true;
        new CharacterBehaviourEvent(CharacterBehaviourEvent.ObjectStatus.Setted, this).Launch();
        OnValid?.Invoke();
    }

    public void SetupAbility(AbilityConfig? ability) => OnAbilitySetup?.Invoke(ability);

    public override void Shoot(AmmoBehaviour ammo)
    {
        var config = ammo.Ammo.AmmoConfig;
        (config.IsAbility() || config.IsSpecial() ? OnAbilityShoot : OnRegularShoot)?.Invoke(ammo);
        new CharacterShootingEvent(CharacterShootingEvent.ShotOrigin.MyShoot, this, -Character.Aim.Normalized).Launch();
    }

    public override void Die()
    {
        IsValid = false;
        Character.ResetDashStun();
        Character.ResetShotgunStun();
        Character.ResetGearEffectStun();
        Character.ResetFlashBangBlindness();
        Character.ResetLeapBlindness();
        base.Die();
        if (_lightningShockWave.Exists())
            _lightningShockWave.Transform.SetParent(null);
        _lightningShockWave = null;
        OnDie?.Invoke();
        CharacterObjectManager.Instance.DestroyCharacter(this);
    }

    /// <summary>Runs during <see cref="Setup"/>, after the character is bound and before <see cref="OnSetup"/>.</summary>
    protected virtual void SubSetup()
    {
    }

    protected override void OnEnabled()
    {
        new CharacterBehaviourEvent(CharacterBehaviourEvent.ObjectStatus.Enabled, this).Launch();
        _damageObserver.Subscribe(OnDamage);
        _roundObserver.Subscribe(OnBattleEvent);
    }

    protected override void OnDisabled()
    {
        new CharacterBehaviourEvent(CharacterBehaviourEvent.ObjectStatus.Disabled, this).Launch();
        _damageObserver.Unsubscribe();
        _roundObserver.Unsubscribe();
    }

    protected override void OnFixedStep()
    {
        if (IsValid)
            OnFixedUpdate?.Invoke(FrameTime.FixedDelta);
    }

    protected override void OnLateUpdate()
    {
        if (IsValid)
            OnLateFrameUpdate?.Invoke(FrameTime.Delta);
    }

    protected override void OnUpdate()
    {
        if (!IsValid)
            return;

        OnFrameUpdate?.Invoke(FrameTime.Delta);
        var character = Character;
        IsStunned = character.IsStunned();
        IsBlinded = character.IsBlinded();
        IsKnockedOut = character.IsKnockOutActive();
        if (character.IsAbilityStealthActive())
            IsVisible = false;
        if (!IsHeroOwner && !IsMyBot)
            IsAiming = character.IsAiming;
        if (character.UserDataVersion == _userDataVersion)
            return;

        OnUserDataChanged?.Invoke();
        RaiseGearEffects(character);
        _userDataVersion = character.UserDataVersion;
    }

    private static void SetFlag(ref bool flag, bool value, Action? changed)
    {
        if (flag == value)
            return;

        flag = value;
        changed?.Invoke();
    }

    private void RaiseGearEffects(Character character)
    {
        if (character.IsGearEffectStunActive())
            OnGearEffectAmmoStun?.Invoke(character.GetGearEffectStunDuration());
        if (character.IsGearEffectIncreasedSpeedLowHealthActive())
            OnGearEffectIncreaseSpeedLowHealth?.Invoke(character.GetDuration_GearEffectIncreasedSpeedLowHealth());
        if (character.IsGearEffectIncreasedSpeedAfterAbilityActive())
            OnGearEffectIncreaseSpeedAfterAbility?.Invoke(character.GetDuration_GearEffectIncreasedSpeedAfterAbility());
        if (character.IsGearEffectIncreasedDamageAfterAbilityActive())
            OnGearEffectIncreasedDamageAfterAbility?.Invoke(character.GetGearEffectIncreasedDamageAfterAbilityDuration());
    }

    private void OnDamage(CharacterDamageEvent e)
    {
        if (!HasCharacter || e.VictimCharacter.CharacterId != Character.CharacterId)
            return;

        if (e.Ammo is { } ammo)
        {
            if (IsAlive && e.DamageType != DamageType.Ability && IsFromElectricVehicle(ammo))
                ShowLightningShockWave();
            OnHit?.Invoke(e.Damage, ammo.Velocity.Normalized);
        }
        else if (e.DamagerCharacter is { } damager)
        {
            OnHitCollision?.Invoke(e.Damage, (Character.Position - damager.Position).Normalized);
        }
    }

    private static bool IsFromElectricVehicle(Ammo ammo) =>
        CharacterObjectManager.Instance.GetCharacter(ammo.OwnerCharacterId) is VehicleBehaviour shooter
        && shooter.VehicleConfig.ConfigId == VehicleConfig.Identifier.Electric;

    private void ShowLightningShockWave()
    {
        if (!_lightningShockWave.Exists())
        {
            _lightningShockWave = Battle.ObjectFactory.SpawnLightningShockWave(Transform);
            return;
        }

        _lightningShockWave.SetActive(false);
        _lightningShockWave.SetActive(true);
    }

    private void OnBattleEvent(RoundEvent e)
    {
        if (e.RoundState < RoundState.Results)
            return;

        (e.RoundState == RoundState.Terminated ? OnBattleTerminated : OnBattleEnded)?.Invoke();
        IsValid = false;
    }
}
