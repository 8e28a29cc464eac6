using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Ammunition;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

/// <summary>Server-side checks of one owner's requests. A check lasts for the whole battle, across the owner's vehicles.</summary>
public static class AntiCheat
{
    /// <summary>Units by which an aim may exceed its range: the server sees the shooter a little behind where its client does.</summary>
    public const float RangeSlack = 2;

    /// <summary>Units by which two vehicles may be further apart than they were for a dashing client: about half a second of a dash.</summary>
    public const float DashSlack = 7;

    /// <summary>Seconds that a request may take to arrive: 150 ms of round trip, and the first packet is lost.</summary>
    public const float MaxRequestDelay = 0.5f;

    /// <summary>Seconds by which a client may see the others' vehicles late, compared with its own, as the server gets to know both.</summary>
    public const float MaxViewDelay = 0.4f;

    public abstract class Base
    {
        protected Base(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner)
        {
            VehicleConfig = owner.VehicleSlot.GetCurrentLevelConfig(owner.UserCategory);
            gameWorld.AttachHandlers(this);
        }

        /// <summary>The owner's current vehicle, or null.</summary>
        public Vehicle? Vehicle { get; private set; }

        public VehicleConfig VehicleConfig { get; }

        public virtual void OnVehicleCreated(Vehicle vehicle) => Vehicle = vehicle;

        public virtual void OnVehicleDestroyed(Vehicle vehicle) => Vehicle = null;
    }

    /// <summary>Simulates the vehicle's magazine, and accepts only the shots that it has ammunition for.</summary>
    public sealed class Reloading(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        // Seconds by which a shot may arrive before this copy has reloaded: network delay varies, and the client reloads in finer steps.
        private const float TimeImprecision = 0.2f;

        // The same tolerance for the cooldown. The time that an early shot skips is added to the next cooldown, so the mean rate stays
        // capped.
        private const float CooldownImprecision = 0.15f;

        // The fraction of a cooldown that is never carried over: the world's clock runs slightly slower than a client's.
        private const float ClockTolerance = 0.03f;

        private VehicleReloading? _vehicleReloading;

        // Projectiles of the current burst that were requested one by one.
        private int _burstShots;

        // Whether the next projectile is a single shot that was just validated. All others belong to volleys, which take their round in
        // advance.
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

        /// <summary>Whether the vehicle can fire a single projectile now. A burst takes one round when it is complete.</summary>
        public bool Validate() => _isSingleShotDue = CanFireSingle();

        /// <summary>
        /// Whether the vehicle can fire a volley now. As on the client, it takes one round immediately, whatever the weapon.
        /// </summary>
        public bool ValidateGroup(int shots)
        {
            // A volley's projectiles are fired later, or never. More of them than the gun's cascade would be free shots.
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

        /// <summary>Allows a new burst when the first round is loaded into an empty magazine.</summary>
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

    /// <summary>Accepts every position that a client reports.</summary>
    public sealed class Movement(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        public Vector2 Validate(Vector2 newPosition) => newPosition;
    }
}
