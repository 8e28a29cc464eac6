using System.Collections;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Routines;
using Vek.Network.Client;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>Turns the shooting input into shots, cascades and ability activations, and keeps the magazine.</summary>
public sealed class VehicleShooting : VehiclePart
{
    private VehicleReloading? _reloading;
    private NetworkEventObserver<FastReloadEvent>? _fastReloadObserver;
    private Routine? _cascadeRoutine;
    private bool _isReversed;

    /// <summary>Forwards <see cref="VehicleCharging.OnChangeCharged"/> of whichever charge the view has in its current life.</summary>
    public event Action? OnChangeCharged;

    public IVehicleShootingInput ShootingInput { get; private set; } = new EmptyShootingInput();

    /// <summary>The gun's charge, or null for a gun that doesn't charge.</summary>
    public VehicleCharging? Charging { get; private set; }

    public int LoadedAmmoCount => _reloading?.LoadedAmmoCount ?? MaxAmmoCount;

    public int MaxAmmoCount => Config.MaxAmmo;

    /// <summary>The loading progress of the next shot, 0 to 1.</summary>
    public float AmmoReloadProgress => _reloading?.AmmoReloadProgress ?? 0f;

    private VehicleMuzzle Muzzle => Behaviour.Visual.VehicleMuzzle;

    public bool CanShoot(bool isAbility, bool withoutCooldown) =>
        Behaviour is { IsBlinded: false, IsStunned: false, IsLeaping: false } && _reloading?.CanShoot(isAbility, withoutCooldown) == true;

    public void ProcessShot(bool isAbility, Vector2 aim)
    {
        Behaviour.Control.SendVehicleData(0f, instantly: true);
        if (!isAbility)
        {
            ProcessRegularShot(aim);
        }
        else
        {
            Behaviour.Battle.AbilityController.OnAbilityUsed(); // also when it is refused: the stick has been released
            if (AbilityManager.Activate(aim, Behaviour, useValidation: true))
                _reloading!.ProcessAbilityShot();
        }
    }

    public void ProcessCantShot(bool isAbility)
    {
        if (!Behaviour.IsHeroOwner)
            return;

        if (isAbility) // the stick has been released; otherwise the turret would stay with the ability until the next shot
            Behaviour.Battle.AbilityController.ToggleAbility(false);

        var reason = Behaviour.IsBlinded ? HeroCantShotEvent.ReasonType.Blind
            : !isAbility && LoadedAmmoCount == 0 ? HeroCantShotEvent.ReasonType.NoAmmo
            : HeroCantShotEvent.ReasonType.Undefined;
        new HeroCantShotEvent(reason, Behaviour).Launch();
    }

    public void StopCascadeShot() => _cascadeRoutine?.Stop();

    public void ForceStop() => ShootingInput = new EmptyShootingInput();

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnChangeAimingGun += () => Charging?.OnChangeAimingState();
    }

    protected override void OnDisabled()
    {
        _fastReloadObserver?.Unsubscribe();
        (_fastReloadObserver, _reloading) = (null, null);
    }

    protected override void OnSetup()
    {
        var isHero = Behaviour.IsHeroOwner;
        _reloading = new VehicleReloading(
            Character, Config, isHero ? () => new SendAmmoStatusTask(AmmoStatus.Filled).Launch() : null, null);
        ShootingInput = isHero ? CreateHeroInput() : new BotShootingInput();
        if (isHero)
            _fastReloadObserver ??= new NetworkEventObserver<FastReloadEvent>(OnFastReload);

        Charging = Config.AmmoCharging ? new VehicleCharging(Behaviour) : null;
        Charging?.OnChangeCharged += () => OnChangeCharged?.Invoke();
    }

    protected override void StopUpdate() => StopCascadeShot();

    protected override void OnViewFixedUpdate(float deltaTime)
    {
        ShootingInput.OnUpdate(deltaTime);
        if (ShootingInput.IsShooting)
            PullTrigger(ShootingInput.IsAbilityActive);

        _reloading!.Update(deltaTime);
        Charging?.OnUpdate();
    }

    private IVehicleShootingInput CreateHeroInput()
    {
        var battle = Behaviour.Battle;
        return Config.ShotMode switch
        {
            ShotConfig.Mode.Single or ShotConfig.Mode.Burst =>
                new HeroSingleShootingInput(battle.InputController, battle.AbilityController),
            ShotConfig.Mode.Auto => new HeroAutoShootingInput(battle.InputController, battle.AbilityController),
            _ => throw new ArgumentOutOfRangeException(
                nameof(Config.ShotMode), Config.ShotMode, $"{Config.ConfigId} has no valid shot mode"),
        };
    }

    private void OnFastReload(FastReloadEvent e) => _reloading?.OnFastReloadEvent(e.CharacterId.Value, e.AmmoCount.Value);

    private void PullTrigger(bool isAbility)
    {
        if (!CanShoot(isAbility, withoutCooldown: false))
        {
            ProcessCantShot(isAbility);
            return;
        }

        if (ShootingInput.UseAutoAim)
            Behaviour.Aiming.AutoAim();

        if (!isAbility)
            Behaviour.Aiming.UpdateAim();

        ProcessShot(isAbility, Behaviour.Aiming.Aim);
    }

    private void ProcessRegularShot(Vector2 aim)
    {
        _reloading!.ProcessRegularShot();
        var ammo = Behaviour.Owner!.GetOpponent()!.OrvaneAmmoConfig!;
        var data = Charging is { } charge
            ? AmmoExtentions.ConfigureAmmoChargingExtendedUserData(charge.Range, charge.Angle, charge.CutRatio, charge.Damage)
            : null;
        Charging?.Discharge();
        if (Config.AmmoPerCascade <= 1)
        {
            ShootingManager.SendShotRequest(ammo, aim, Behaviour, data);
            Muzzle.OnRegularShootDelay(0, ammo);
        }
        else
        {
            ProcessCascadeShot(ammo, aim, data);
        }

        if (Behaviour.IsHeroOwner && LoadedAmmoCount == 0)
            new SendAmmoStatusTask(AmmoStatus.Empty).Launch();
    }

    private void ProcessCascadeShot(AmmoConfig ammo, Vector2 aim, IDataTable? data)
    {
        var count = Config.AmmoPerCascade;
        var across = aim.PerpendicularClockwise().Normalized * Config.GetVolleyWidth(ammo.Range);
        var (indexes, offsets, delays) = (new byte[count], new Vector2[count], new float[count]);
        for (var i = 0; i < count; i++)
        {
            indexes[i] = (byte)(_isReversed ? count - 1 - i : i);
            offsets[i] = across * (indexes[i] / (count - 1f) - 0.5f);
            delays[i] = Config.CascadeInterval * i;
        }

        _isReversed ^= Config.CascadeReversive;
        ShootingManager.SendShotGroupRequest(ammo, aim, Behaviour, offsets, indexes, delays, data);
        StopCascadeShot();
        _cascadeRoutine = StartRoutine(PlayCascadeFlashes(ammo, indexes));
    }

    private IEnumerator PlayCascadeFlashes(AmmoConfig ammo, byte[] indexes)
    {
        foreach (var index in indexes)
        {
            Muzzle.OnRegularShootDelay(index, ammo);
            yield return Wait.Seconds(Config.CascadeInterval);
        }
    }
}
