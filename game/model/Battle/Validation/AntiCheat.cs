using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Ammunition;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

/// <summary>
/// What the server makes of the claims of one owner's client. A check lasts for the whole battle and follows the owner from vehicle to
/// vehicle.
/// </summary>
public static class AntiCheat
{
    /// <summary>Units by which an aim may exceed its range: the server sees the shooter a little behind where its client does.</summary>
    public const float RangeSlack = 2;

    public abstract class Base
    {
        protected Base(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner)
        {
            VehicleConfig = owner.VehicleSlot.GetCurrentLevelConfig(owner.UserCategory);
            gameWorld.AttachHandlers(this);
        }

        /// <summary>None while the owner has none.</summary>
        public Vehicle? Vehicle { get; private set; }

        public VehicleConfig VehicleConfig { get; }

        public virtual void OnVehicleCreated(Vehicle vehicle) => Vehicle = vehicle;

        public virtual void OnVehicleDestroyed(Vehicle vehicle) => Vehicle = null;
    }

    /// <summary>Loads a copy of the vehicle's magazine and lets only those shots pass that it holds.</summary>
    public sealed class Reloading(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        // Seconds by which a shot may come before this copy has loaded it: it has been under way, and the client loads in finer steps.
        private const float TimeImprecision = 0.2f;

        // The same for the pause between two shots. What an early shot skips is added to the next pause, so the mean rate stays capped.
        private const float CooldownImprecision = 0.15f;

        // The share of a pause that is never added to the next: the world's clock runs a little slower than a client's.
        private const float ClockTolerance = 0.03f;

        private VehicleReloading? _vehicleReloading;

        // Projectiles of the running burst that came one by one.
        private int _burstShots;

        // The next projectile is a single one that was just allowed. All others belong to volleys, which are paid for in advance.
        private bool _isSingleShotDue;

        private bool IsBurst => VehicleConfig.ShotMode == ShotConfig.Mode.Burst;

        private bool IsBurstComplete => _burstShots == VehicleConfig.AmmoPerCascade;

        /// <summary>A new vehicle comes with a full magazine.</summary>
        public override void OnVehicleCreated(Vehicle vehicle)
        {
            base.OnVehicleCreated(vehicle);
            _vehicleReloading = new VehicleReloading(vehicle, VehicleConfig, onMaxAmmo: null, OnReload);
            _isSingleShotDue = false;
        }

        /// <summary>Whether the vehicle can have fired a single projectile by now. A burst costs one shot, when it is complete.</summary>
        public bool Validate() => _isSingleShotDue = CanFireSingle();

        /// <summary>The same for a volley, which costs one shot at once, whatever the weapon, as it does on the client.</summary>
        public bool ValidateGroup(int shots)
        {
            // What is paid for leaves the gun later, or never. More than the gun can fire at once would be shots for nothing.
            if (shots > VehicleConfig.AmmoPerCascade || !CanShoot())
                return false;

            TakeShot();
            return true;
        }

        [BattleUpdateHandler]
        public void OnBattleUpdate(float dt)
        {
            if (Vehicle != null)
                _vehicleReloading!.Update(dt);
        }

        [VehicleFastReloadHandler]
        public void OnVehicleFastReload(Vehicle vehicle, byte ammoCount)
        {
            if (Vehicle != null)
                _vehicleReloading!.OnFastReloadEvent(vehicle.CharacterId, ammoCount);
        }

        [AmmoCreatedHandler]
        public void OnAmmoCreated(Ammo ammo)
        {
            if (Vehicle == null || ammo.OwnerCharacterId != Vehicle.CharacterId || !ammo.AmmoConfig.IsRegular())
                return;

            var isSingle = _isSingleShotDue;
            _isSingleShotDue = false;
            if (!isSingle || (IsBurst && !IsBurstComplete))
                return;

            TakeShot();
            if (_vehicleReloading!.LoadedAmmoCount > 0)
                _burstShots = 0;
        }

        /// <summary>The first shot that comes into an empty magazine allows a new burst.</summary>
        private void OnReload()
        {
            if (IsBurstComplete && _vehicleReloading!.LoadedAmmoCount == 1)
                _burstShots = 0;
        }

        private bool CanFireSingle()
        {
            var isPossible = CanShoot();
            if (Vehicle == null || !IsBurst || IsBurstComplete)
                return isPossible;

            if (_burstShots == 0 && _vehicleReloading!.LoadedAmmoCount == 0)
                return false;

            _burstShots++; // and the pause between two shots does not matter
            return true;
        }

        private void TakeShot()
        {
            var skipped = Math.Min(_vehicleReloading!.ShootingCooldownLeft, CooldownImprecision);
            _vehicleReloading.ProcessRegularShot();
            _vehicleReloading.ExtendShootingCooldown(Math.Max(0, skipped - VehicleConfig.ShootingCooldown * ClockTolerance));
        }

        private bool CanShoot()
        {
            if (Vehicle == null)
            {
                Log.Info("anti cheat :: reloading check failed because vehicle is null");
                return false;
            }

            _vehicleReloading!.ReloadWithImprecision(TimeImprecision);
            var isCooldownOver = VehicleConfig.ShotMode == ShotConfig.Mode.Auto
                || _vehicleReloading.ShootingCooldownLeft <= CooldownImprecision;
            return _vehicleReloading.CanShoot(isAbility: false, withoutCooldown: isCooldownOver);
        }
    }

    /// <summary>Believes every client where its vehicle is.</summary>
    public sealed class Movement(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        public Vector2 Validate(Vector2 newPosition) => newPosition;
    }
}
