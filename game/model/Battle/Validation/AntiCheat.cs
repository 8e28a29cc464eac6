using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

/// <summary>Server-side checks of one owner's requests. A check lasts for the whole battle, across the owner's vehicles.</summary>
public static partial class AntiCheat
{
    /// <summary>Units by which an aim may exceed its range: the server sees the shooter a little behind where its client does.</summary>
    public const float RangeSlack = 2;

    /// <summary>Units by which two vehicles may be further apart than they were for a dashing client: half a second of a dash.</summary>
    public const float DashSlack = 7;

    /// <summary>Seconds that a request may take to arrive: 150 ms of round trip, and the first packet is lost.</summary>
    public const float MaxRequestDelay = 0.5f;

    /// <summary>Seconds by which a client may see the others' vehicles late, compared with its own, as the server knows both.</summary>
    public const float MaxViewDelay = 0.4f;

    public abstract class Base
    {
        protected Base(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner)
        {
            World = gameWorld;
            VehicleConfig = owner.VehicleSlot.GetCurrentLevelConfig(owner.UserCategory);
            gameWorld.AttachHandlers(this);
        }

        /// <summary>The owner's current vehicle, or null.</summary>
        public Vehicle? Vehicle { get; private set; }

        public VehicleConfig VehicleConfig { get; }

        protected GameWorld World { get; }

        public virtual void OnVehicleCreated(Vehicle vehicle) => Vehicle = vehicle;

        public virtual void OnVehicleDestroyed(Vehicle vehicle)
        {
            if (vehicle == Vehicle)
                Vehicle = null;
        }
    }

    /// <summary>
    /// Simulates the vehicle's gun, and accepts only the shots that it can fire. A shot that arrives early advances the simulation, which
    /// then waits for the clock. So a client loses no shot to a delayed packet, and none fires faster in the long run.
    /// </summary>
    public sealed class Reloading(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        // Milliseconds. Also the time until the client knows about a stun, and the shots that it fired before have arrived.
        private const long TimeImprecision = AmmoComponent.TimeImprecision;

        private VehicleReloading? _vehicleReloading;

        // Local timestamps in milliseconds: up to which the gun has been simulated, its last shot in that time, and the last stun's start.
        private long _gunTime;
        private long _lastShotTime;
        private long _stunTime;

        // The server timestamp at which the stun ends.
        private long _stunEnd;

        private static long Now => TimeInfo.LocalTimestamp;

        /// <summary>A new vehicle comes with a full magazine.</summary>
        public override void OnVehicleCreated(Vehicle vehicle)
        {
            base.OnVehicleCreated(vehicle);
            _vehicleReloading = new VehicleReloading(vehicle, VehicleConfig, onMaxAmmo: null, onReload: null);
            _gunTime = _lastShotTime = Now;
            _stunEnd = 0;
        }

        /// <summary>Takes a round from the gun, even for one projectile of a volley. Returns false if the gun can't fire now.</summary>
        public bool Validate()
        {
            if (!CanAct())
                return false;

            Simulate(Now);
            var early = _vehicleReloading!.AdvanceToNextShot((Now + TimeImprecision - _gunTime) / 1000f);
            _gunTime += early * VehicleReloading.StepMilliseconds;
            if (!_vehicleReloading.CanShoot(isAbility: false, withoutCooldown: false) || !CanActAt(_gunTime))
                return false;

            _vehicleReloading.ProcessRegularShot();
            _lastShotTime = _gunTime;
            return true;
        }

        /// <summary>Takes a round from the gun for a volley. Returns false if the gun can't fire it now.</summary>
        public bool ValidateGroup(int shots) => shots <= VehicleConfig.AmmoPerCascade && Validate();

        /// <summary>
        /// Returns after how many milliseconds the gun can fire a shot that has just been refused, or null if the vehicle can't act.
        /// </summary>
        public long? FindTimeToShot() => CanAct()
            ? Math.Max(0, _gunTime + TimeInfo.ToMilliseconds(_vehicleReloading!.SecondsToNextShot) - Now - TimeImprecision)
                + VehicleReloading.StepMilliseconds
            : null;

        /// <summary>Whether the vehicle can use its gun and its ability. A stun counts only once the client knows about it.</summary>
        public bool CanAct() => CanActAt(Now);

        /// <summary>
        /// Reduces the charge that a client claims for its next shot to what the gun can have gained since the last one. Returns false if a
        /// charging gun comes without one.
        /// </summary>
        public bool LimitCharge(DataTable? claim)
        {
            if (Vehicle == null || !VehicleConfig.AmmoCharging)
                return true;

            if (claim?.GetValueOrDefault(AmmoExtentions.UserDataKey.Ammo.Range) is not float range
                || claim.GetValueOrDefault(AmmoExtentions.UserDataKey.Ammo.Damage) is not float damage)
            {
                return false;
            }

            var config = VehicleConfig;
            var minRange = config.GetAmmoMaxRange(isMoving: false);
            var charge = minRange == config.AmmoMaxRangeCharged // then only the damage shows it
                ? MathOperations.InverseLerp(1, config.AmmoDamageCharged, damage / Vehicle.DamageDealingMultiplier)
                : MathOperations.InverseLerp(minRange, config.AmmoMaxRangeCharged, range);
            var duration = TimeInfo.ToMilliseconds(charge * config.AmmoTimeToMaxRange);
            Simulate(Math.Min(_lastShotTime + duration, Now + TimeImprecision));
            if (_gunTime - _lastShotTime < duration)
                charge *= (float)(_gunTime - _lastShotTime) / duration;

            var limited = AmmoExtentions.ConfigureAmmoChargingExtendedUserData(
                MathOperations.Lerp(minRange, config.AmmoMaxRangeCharged, charge),
                MathOperations.Lerp(config.AimConeAngle, config.AimConeAngleMax, charge),
                MathOperations.Lerp(config.CutRatio, config.CutRatioMax, charge),
                MathOperations.Lerp(1, config.AmmoDamageCharged, charge) * Vehicle.DamageDealingMultiplier);
            foreach (var (key, value) in limited)
                claim[key] = value;

            return true;
        }

        [BattleUpdateHandler]
        public void OnBattleUpdate(float dt)
        {
            if (Vehicle == null)
                return;

            Simulate(Now);
            CheckStun(Vehicle);
        }

        [VehicleFastReloadHandler]
        public void OnVehicleFastReload(Vehicle vehicle, byte ammoCount)
        {
            if (Vehicle != null)
                _vehicleReloading!.OnFastReloadEvent(vehicle.CharacterId, ammoCount);
        }

        /// <summary>
        /// Returns whether the vehicle is stunned, blinded or in the air. A client doesn't know at once that a stun follows another.
        /// </summary>
        private bool CheckStun(Vehicle vehicle)
        {
            var end = vehicle.IsLeapActive() ? long.MaxValue : vehicle.GetStunEnd();
            if (end > _stunEnd)
                _stunTime = Now;

            _stunEnd = end;
            return end > 0;
        }

        private bool CanActAt(long timestamp)
        {
            if (Vehicle == null)
            {
                Log.Info("anti cheat :: reloading check failed because vehicle is null");
                return false;
            }

            return !CheckStun(Vehicle) || timestamp - _stunTime <= TimeImprecision;
        }

        private void Simulate(long timestamp)
        {
            for (; _gunTime < timestamp; _gunTime += VehicleReloading.StepMilliseconds)
                _vehicleReloading!.Update(VehicleReloading.StepMilliseconds / 1000f);
        }
    }
}
