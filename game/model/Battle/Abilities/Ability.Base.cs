using System.Diagnostics.CodeAnalysis;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Abilities;

/// <summary>The server-side logic of the abilities, one class per ability.</summary>
public static partial class Ability
{
    /// <summary>
    /// One vehicle's ability: its power, its configs and its shots. Subclasses implement the effect. <para>A subclass marks public methods
    /// as world event handlers. They are called until the battle ends, even after the vehicle is destroyed and <see cref="Vehicle"/> is
    /// null, since its shots may still be in flight.</para>
    /// </summary>
    public class Base
    {
        private readonly AbilitySystem _abilitySystem;
        private readonly float _powerMultiplier;
        private float _abilityPower;

        /// <param name="abilityConfig">The config with the vehicle's talents applied; it is never modified.</param>
        public Base(AbilitySystem abilitySystem, BattleInfoSystem.PlayerInfo playerInfo, AbilityConfig abilityConfig)
        {
            _abilitySystem = abilitySystem;
            PlayerInfo = playerInfo;
            BaseAbilityConfig = abilityConfig;
            SetupBaseConfig();
            _powerMultiplier = playerInfo.VehicleSlot.GetCurrentLevelConfig(playerInfo.UserCategory).AbilityPowerMultiplier;
            World.AttachHandlers(this);
            _abilitySystem.OnDamage += Charge;
        }

        /// <summary>The vehicle, or null once it is destroyed.</summary>
        public Vehicle? Vehicle { get; private set; }

        [MemberNotNullWhen(true, nameof(Vehicle))]
        public bool HasVehicle => Vehicle != null;

        public int CharacterId { get; private set; }

        public byte OwnerId => PlayerInfo.OwnerId;

        public byte TeamIndex => PlayerInfo.TeamIndex;

        /// <summary>Whether the ability has been activated and has not ended yet.</summary>
        public bool Active { get; private set; }

        /// <summary>Whether activating the ability costs no power.</summary>
        public bool IsInfinite { get; set; }

        public AbilityConfig BaseAbilityConfig { get; }

        /// <summary>A copy of <see cref="BaseAbilityConfig"/> with the battle's power-ups applied.</summary>
        public AbilityConfig CurrentAbilityConfig { get; private set; }

        /// <summary>Config of the ammunition that this ability fires, or null.</summary>
        public AmmoConfig? CurrentAbilityAmmoConfig { get; private set; }

        /// <summary>Config of the secondary ammunition that its shots leave behind, such as smoke or fragments, or null.</summary>
        public AmmoConfig? CurrentAbilitySpecialAmmoConfig { get; private set; }

        /// <summary>Config of the turret or mine that this ability spawns, or null.</summary>
        public CharacterConfig? CurrentAbilityCharacterConfig { get; private set; }

        public float MaxAbilityPower => CurrentAbilityConfig.PowerRequired;

        /// <summary>The charge, capped at <see cref="MaxAbilityPower"/>. It is replicated to all clients through the vehicle.</summary>
        public float AbilityPower
        {
            get => _abilityPower;
            set
            {
                _abilityPower = Math.Min(value, MaxAbilityPower);
                Vehicle?.SetAbilityPowerLoadRatio(AbilityPowerLoadRatio);
            }
        }

        /// <summary>The charge as a fraction; 1 when full, or when talents make the ability free.</summary>
        public float AbilityPowerLoadRatio => MaxAbilityPower > 0 ? _abilityPower / MaxAbilityPower : 1;

        /// <summary>
        /// The aim at activation: the offset from the vehicle to the target for an ability that lands on a point, else a direction.
        /// </summary>
        public Vector2 Aim { get; private set; }

        protected GameWorld World => _abilitySystem.GameWorld;

        protected BattleInfoSystem.PlayerInfo PlayerInfo { get; }

        /// <summary>Activates the ability and spends its power.</summary>
        public void Activate(Vector2 aim)
        {
            if (Vehicle is not { } vehicle)
            {
                Log.Error("OnAbilityAmmoInstantiate : Character is null");
                return;
            }

            Active = true;
            AbilityPower = IsInfinite ? _abilityPower : 0;
            Aim = aim;
            OnActivate(vehicle, aim);
        }

        /// <summary>Raises the ability's damage for the rest of the vehicle's life.</summary>
        /// <param name="count">The vehicle's total number of power-ups.</param>
        public void PowerUp(int count)
        {
            var mode = GameConfigStorage.ConfigModel.GetPowerUpMode(World.GetGameMode());
            var damage = BaseAbilityConfig.Damage;
            CurrentAbilityConfig.Damage = mode == null ? damage : (int)mode.ImproveAbility(damage, count);
            ConfigureAmmo();
        }

        public virtual void OnVehicleCreated(Vehicle vehicle)
        {
            Vehicle = vehicle;
            CharacterId = vehicle.CharacterId;
            AbilityPower = _abilityPower;
        }

        /// <summary>Ends the ability and detaches it when its vehicle leaves the world.</summary>
        public void Destroy()
        {
            _abilitySystem.OnDamage -= Charge;
            try
            {
                SetupBaseConfig();
                OnDeactivate();
            }
            finally
            {
                Vehicle = null;
            }
        }

        /// <summary>Ends the ability. Subclasses undo their changes to the vehicle here.</summary>
        public virtual void OnDeactivate() => Active = false;

        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            if (info.Ammo != null && IsMyShot(info.Ammo) && World.DamageSystem.CanHarm(TeamIndex, info.Victim))
                OnHit(info.Victim, info.Ammo);
        }

        /// <summary>Starts the ability's effect.</summary>
        protected virtual void OnActivate(Vehicle vehicle, Vector2 aim)
        {
        }

        /// <summary>
        /// Called when one of this ability's shots damages a character. If the vehicle has been destroyed since, the ability of the owner's
        /// next vehicle is called too.
        /// </summary>
        protected virtual void OnHit(Character victim, Ammo ammo)
        {
        }

        /// <summary>Whether a shot was fired by this ability, or by that of the owner's earlier vehicle.</summary>
        protected bool IsMyShot(Ammo ammo) => ammo.AmmoConfig.ConfigId == CurrentAbilityAmmoConfig?.ConfigId;

        /// <summary>Returns where something thrown at the aim lands, moved out of obstacles.</summary>
        /// <param name="radius">The clearance that it needs.</param>
        /// <param name="validateWithRadar">Whether bases count as obstacles too.</param>
        protected Vector2 GetLandingPoint(Vehicle vehicle, Vector2 aim, float radius, bool validateWithRadar = false) =>
            World.GetSystem<MapSystem>()!.ValidatePointWithImpassables(
                vehicle.Position + aim, vehicle.Position, radius, CurrentAbilityConfig.MaxRange, validateWithRadar);

        /// <summary>Returns the point at maximum range in the aim direction.</summary>
        protected Vector2 GetFarthestPoint(Vehicle vehicle) => vehicle.Position + Aim.Normalized * CurrentAbilityConfig.MaxRange;

        /// <summary>Returns all characters of other teams that overlap a circle.</summary>
        protected List<Character> FindEnemies(Vector2 center, float radius)
        {
            List<Character> enemies = [];
            World.FixtureSystem.Scan(new Circle(center, radius), Fixture.Type.Character, fixture =>
            {
                var character = (Character)fixture.Owner;
                if (DamageSystem.IsEnemy(TeamIndex, character))
                    enemies.Add(character);

                return FixtureSystem.Result.Continue;
            });
            return enemies;
        }

        /// <summary>
        /// Fires a shot from the vehicle's muzzle. Logs an error and returns null if the config or the vehicle is missing.
        /// </summary>
        /// <param name="config">The ability's main or special ammunition.</param>
        protected Ammo? OnShoot(Vector2 aimPoint, AmmoConfig? config, DataTable? extendedData = null, byte shotIndex = 0)
        {
            if (config == null || Vehicle is not { } vehicle)
            {
                Log.Error("OnShoot : config == null " + PlayerInfo.VehicleSlot.VehicleConfigId);
                return null;
            }

            // For a point target the aim is not normalized, and only its direction turns the gun.
            var origin = vehicle.Position
                + vehicle.MoveInput * (vehicle.MaxSpeed * GameConfigStorage.ConfigModel.Shooting.MovementFactor)
                + Aim.Normalized * vehicle.Config.ShootOffset
                + vehicle.Direction * vehicle.Config.WeaponPivot;
            return World.AmmoSystem.CreateAmmo(vehicle, origin, aimPoint, config, null, extendedData, shotIndex);
        }

        /// <summary>Resets the current config to the base one, dropping power-ups.</summary>
        [MemberNotNull(nameof(CurrentAbilityConfig))]
        private void SetupBaseConfig()
        {
            CurrentAbilityConfig = ObjectCopier.Clone(BaseAbilityConfig);
            ConfigureAmmo();
        }

        private void ConfigureAmmo()
        {
            var orvane = new OrvaneData(World.OwnerSystem.GetOwner(OwnerId)?.GetUserId() ?? 0);
            CurrentAbilityAmmoConfig = orvane.GetAbilityAmmoConfig(CurrentAbilityConfig);
            CurrentAbilitySpecialAmmoConfig = orvane.GetAbilitySpecialAmmoConfig(CurrentAbilityConfig);
            CurrentAbilityCharacterConfig = orvane.GetAbilityCharacterConfig(CurrentAbilityConfig);
        }

        /// <summary>Adds power for damage that the owner has dealt.</summary>
        private void Charge(DamageSystem.DamageInfo info)
        {
            if (info.DamagerOwnerId != OwnerId || info.Damage <= 0 || !PlayConfigStorage.PlayConfig.Mode.AbilityDamageLoad)
                return;

            if (info.Victim.Config.IsChestBooster() || info.Victim.Config.IsChestPoints())
                return;

            var config = GameConfigStorage.ConfigModel;
            var load = config.AbilityLoad;
            var (perPoint, perHit, perKill) = info.DamageType switch
            {
                DamageType.Regular => (load.DamageMultiplayerFactor, load.DamageIndependentFactor, load.KillingIndependentFactor),
                DamageType.Collision => (
                    load.DamageMultiplayerFactorCollision,
                    load.DamageIndependentFactorCollision,
                    load.KillingIndependentFactorCollision),
                DamageType.Ability => (
                    load.DamageMultiplayerFactorAbility, load.DamageIndependentFactorAbility, load.KillingIndependentFactorAbility),
                _ => default,
            };
            var gain = _powerMultiplier * ((info.IsDeadly ? perKill : 0) + (perHit + perPoint * info.Damage));
            if (info.DamageType == DamageType.Ability)
                gain *= BaseAbilityConfig.PowerMultiplier;

            var isWave = World.GetGameMode() is GameMode.BattleIO or GameMode.BattleIOTutorial;
            if (isWave && World.OwnerSystem.GetOwner(OwnerId)?.GetOpponent()?.IsBot == true)
                gain *= config.BattleIO.BotsAbilityLoadFactor;

            AbilityPower += gain;
        }
    }
}
