using Grimtread.Client.Art.Effects;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Battle;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>
/// The exit points of a vehicle's gun and ability, and their flashes. A local shot flashes when its ammunition arrives or after a short
/// delay, whichever comes first, so that the gun feels responsive at any ping.
/// </summary>
public class VehicleMuzzle : VehiclePart
{
    /// <summary>The gun's exit points, by shot index; there is at least one.</summary>
    public Transform[] RegularMuzzles = [];

    public Transform[] AbilityMuzzles = [];
    public ParticleGroup[] RegularFlashes = [];
    public ParticleGroup[] AbilityFlashes = [];

    /// <summary>Colours the beams or the jet that the muzzle draws in place of a projectile; null for other guns.</summary>
    public AmmoTeamColorizer? Colorizer;

    private (byte ShotIndex, AmmoConfig Config, double DueTime)?[] _pendingFlashes = [];

    public Vector3 GetRegularShootPosition(int ammoIndex) => RegularMuzzles[ammoIndex % RegularMuzzles.Length].Position;

    public Vector3 GetAbilityShootPosition(int ammoIndex) =>
        AbilityMuzzles.Length > 0 ? AbilityMuzzles[ammoIndex % AbilityMuzzles.Length].Position : Vector3.Zero;

    /// <summary>Schedules the flash of a local shot at the moment it is requested.</summary>
    public void OnRegularShootDelay(byte shotIndex, AmmoConfig ammoConfig)
    {
        if (_pendingFlashes.Length > 0)
        {
            _pendingFlashes[shotIndex % _pendingFlashes.Length] ??=
                (shotIndex, ammoConfig, FrameTime.Elapsed + BattleConfigs.Game.Shooting.MaxEffectDelay);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pendingFlashes = new (byte, AmmoConfig, double)?[RegularFlashes.Length];
        Behaviour.OnRegularShoot += OnRegularAmmoArrived;
        Behaviour.OnAbilityShoot += view => OnAbilityShoot(view.Ammo.ShotIndex, view.Ammo.AmmoConfig);
    }

    protected override void OnSetup()
    {
        Array.Clear(_pendingFlashes);
        Colorizer?.Setup(Behaviour);
    }

    // After the turret has turned to the shot's aim.
    protected override void OnViewLateUpdate(float deltaTime)
    {
        for (var slot = 0; slot < _pendingFlashes.Length; slot++)
        {
            if (FrameTime.Elapsed >= _pendingFlashes[slot]?.DueTime)
                PlayPendingFlash(slot);
        }
    }

    /// <param name="ammo">Null for a shot that this client has fired.</param>
    protected virtual void OnRegularShoot(byte shotIndex, AmmoConfig ammoConfig, Ammo? ammo) => Flash(RegularFlashes, shotIndex);

    protected virtual void OnAbilityShoot(byte shotIndex, AmmoConfig ammoConfig)
    {
        if (!ammoConfig.IsSpecial()) // fragments and smoke start far from the vehicle
            Flash(AbilityFlashes, shotIndex);
    }

    private static void Flash(ParticleGroup[] flashes, int shotIndex)
    {
        if (flashes.Length > 0)
            flashes[shotIndex % flashes.Length].Play();
    }

    private void OnRegularAmmoArrived(AmmoBehaviour view)
    {
        if (RegularFlashes.Length == 0)
            return;

        if (IsDrivenLocally)
            PlayPendingFlash(view.Ammo.ShotIndex % _pendingFlashes.Length);
        else
            OnRegularShoot(view.Ammo.ShotIndex, view.Ammo.AmmoConfig, view.Ammo);
    }

    private void PlayPendingFlash(int slot)
    {
        if (_pendingFlashes[slot] is not { } flash)
            return;

        _pendingFlashes[slot] = null;
        OnRegularShoot(flash.ShotIndex, flash.Config, null);
    }
}
