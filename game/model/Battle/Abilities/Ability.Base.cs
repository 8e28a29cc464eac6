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

/// <summary>The abilities at work, one class for each kind.</summary>
public static partial class Ability
{
    /// <summary>
    /// The ability of one vehicle, from its creation to its end: the power that it collects and spends, and its shots. By itself it does
    /// nothing with them; that is for the kinds.
    /// <para>
    /// A kind marks public methods for the events of the world. They are called to the end of the battle, also when the vehicle is gone and
    /// <see cref="Vehicle"/> is none: its shots may still be in the air.
    /// </para>
    /// </summary>
    public class Base
    {
        private readonly AbilitySystem _abilitySystem;
        private readonly float _powerMultiplier;
        private float _abilityPower;

        /// <param name="abilityConfig">With the talents of the vehicle; never changed.</param>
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

        /// <summary>None once the vehicle is destroyed.</summary>
        public Vehicle? Vehicle { get; private set; }

        [MemberNotNullWhen(true, nameof(Vehicle))]
        public bool HasVehicle => Vehicle != null;

        public int CharacterId { get; private set; }

        public byte OwnerId => PlayerInfo.OwnerId;

        public byte TeamIndex => PlayerInfo.TeamIndex;

        /// <summary>It was used and has not come to its end yet.</summary>
        public bool Active { get; private set; }

        /// <summary>Using it costs no power.</summary>
        public bool IsInfinite { get; set; }

        public AbilityConfig BaseAbilityConfig { get; }

        /// <summary>The same with what the battle has made of it.</summary>
        public AbilityConfig CurrentAbilityConfig { get; private set; }

        /// <summary>What it fires. None for the kinds that fire nothing, like the two below.</summary>
        public AmmoConfig? CurrentAbilityAmmoConfig { get; private set; }

        /// <summary>What its shots leave behind.</summary>
        public AmmoConfig? CurrentAbilitySpecialAmmoConfig { get; private set; }

        /// <summary>What it puts up.</summary>
        public CharacterConfig? CurrentAbilityCharacterConfig { get; private set; }

        public float MaxAbilityPower => CurrentAbilityConfig.PowerRequired;

        /// <summary>Never more than the ability takes. The vehicle shows it to everybody.</summary>
        public float AbilityPower
        {
            get => _abilityPower;
            set
            {
                _abilityPower = Math.Min(value, MaxAbilityPower);
                Vehicle?.SetAbilityPowerLoadRatio(AbilityPowerLoadRatio);
            }
        }

        /// <summary>1 when the ability is charged. Talents can make it free.</summary>
        public float AbilityPowerLoadRatio => MaxAbilityPower > 0 ? _abilityPower / MaxAbilityPower : 1;

        protected GameWorld World => _abilitySystem.GameWorld;

        protected BattleInfoSystem.PlayerInfo PlayerInfo { get; }

        /// <summary>
        /// Where the vehicle aimed when it used the ability: from the vehicle to the target for an ability that lands on a point, else a
        /// direction.
        /// </summary>
        protected Vector2 Aim { get; private set; }

        /// <summary>Uses the ability, and its power.</summary>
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

        /// <summary>Makes the ability stronger for as long as the vehicle lives.</summary>
        /// <param name="count">All power-ups that the vehicle has.</param>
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

        /// <summary>The vehicle leaves the world: whatever the ability is doing to it ends here.</summary>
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

        /// <summary>Ends the ability. A kind undoes here what it did to the vehicle, if it did anything.</summary>
        public virtual void OnDeactivate() => Active = false;

        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            if (info.Ammo != null && IsMyShot(info.Ammo) && !info.Victim.IsImmortal)
                OnHit(info.Victim, info.Ammo);
        }

        /// <summary>What the kind does with the vehicle.</summary>
        protected virtual void OnActivate(Vehicle vehicle, Vector2 aim)
        {
        }

        /// <summary>
        /// A shot of the ability has hurt somebody. The vehicle may be gone; then the ability of the owner's next vehicle hears of it, too.
        /// </summary>
        protected virtual void OnHit(Character victim, Ammo ammo)
        {
        }

        /// <summary>Fired by this ability, or by the one that the same owner had before.</summary>
        protected bool IsMyShot(Ammo ammo) => ammo.AmmoConfig.ConfigId == CurrentAbilityAmmoConfig?.ConfigId;

        /// <summary>Where something comes down that is thrown from the vehicle at the aim: not in a wall.</summary>
        /// <param name="radius">How much room it needs.</param>
        /// <param name="validateWithRadar">Nor in a base.</param>
        protected Vector2 GetLandingPoint(Vehicle vehicle, Vector2 aim, float radius, bool validateWithRadar = false) =>
            World.GetSystem<MapSystem>()!.ValidatePointWithImpassables(
                vehicle.Position + aim, vehicle.Position, radius, CurrentAbilityConfig.MaxRange, validateWithRadar);

        /// <summary>As far as the ability reaches in the direction of the aim.</summary>
        protected Vector2 GetFarthestPoint(Vehicle vehicle) => vehicle.Position + Aim.Normalized * CurrentAbilityConfig.MaxRange;

        /// <summary>Everybody of another team whom the circle touches.</summary>
        protected List<Character> FindEnemies(Vector2 center, float radius)
        {
            List<Character> enemies = [];
            World.FixtureSystem.Scan(new Circle(center, radius), Fixture.Type.Character, fixture =>
            {
                var character = (Character)fixture.Owner;
                if (character.TeamIndex != TeamIndex)
                    enemies.Add(character);

                return FixtureSystem.Result.Continue;
            });
            return enemies;
        }

        /// <summary>Fires from the vehicle's muzzle. None when the ability has no such ammunition.</summary>
        /// <param name="config">One of the ability's two.</param>
        protected Ammo? OnShoot(Vector2 aimPoint, AmmoConfig? config, DataTable? extendedData = null, byte shotIndex = 0)
        {
            if (config == null || Vehicle is not { } vehicle)
            {
                Log.Error("OnShoot : config == null " + PlayerInfo.VehicleSlot.VehicleConfigId);
                return null;
            }

            // The aim at a point is as long as the way there: only its direction turns the gun.
            var origin = vehicle.Position
                + vehicle.MoveInput * (vehicle.MaxSpeed * GameConfigStorage.ConfigModel.Shooting.MovementFactor)
                + Aim.Normalized * vehicle.Config.ShootOffset
                + vehicle.Direction * vehicle.Config.WeaponPivot;
            return World.AmmoSystem.CreateAmmo(vehicle, origin, aimPoint, config, userData: null, extendedData, shotIndex);
        }

        /// <summary>Back to what the vehicle brought into the battle.</summary>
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

        /// <summary>Whoever hurts others gets power for it.</summary>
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
