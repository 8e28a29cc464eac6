/*
 * Implements gear effects as objects that listen to battle events and change shots, damage, speed
 * or health for one owner. Constructing an effect is enough to start it, because the base
 * constructor attaches its handlers; the numbers are set afterwards through properties. Handlers
 * get events for the whole world, so they first check that the event concerns their owner. Several
 * effects work in two steps: they mark a shot when it is created and react to that mark when the
 * shot deals damage. Timed effects compare millisecond timestamps with settings in seconds,
 * converted by TimeInfo.ToMilliseconds.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Gear;

/// <summary>
/// The battle effects of a player's gear. An effect lasts as long as its world, across all lives of its owner. Durations and cooldowns are
/// in seconds.
/// </summary>
public static class GearEffect
{
    public abstract class Base
    {
        protected Base(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner)
        {
            GameWorld = gameWorld;
            Owner = owner;
            // Runs before the creator can set a derived class's properties, which still have their
            // defaults here. Field initializers of derived classes have already run, as C# runs
            // them before the base constructor.
            gameWorld.AttachHandlers(this);
        }

        public GameWorld GameWorld { get; }

        public BattleInfoSystem.PlayerInfo Owner { get; }

        protected static long Now => TimeInfo.GlobalTimestamp;

        protected bool IsMine(Character character) => character.OwnerId == Owner.OwnerId;

        /// <summary>
        /// Ammo whose config isn't regular gets no bonus, even when the owner fired it.
        /// </summary>
        protected bool IsMyRegularShot(Ammo ammo) => ammo.OwnerId == Owner.OwnerId && ammo.AmmoConfig.IsRegular();
    }

    /// <summary>Adds rounds to the magazine on each use of the ability.</summary>
    public sealed class AddAmmoAfterAbility(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        public byte AmmoCount { get; set; }

        [AbilityUsedHandler]
        public void OnAbilityUsedHandler(AbilityConfig abilityConfig, Vehicle vehicle)
        {
            if (IsMine(vehicle))
                GameWorld.GetSystem<VehicleSystem>()!.InvokeVehicleFastReload(vehicle, AmmoCount);
        }
    }

    /// <summary>Makes hits deal splash damage to enemies near the victim.</summary>
    public sealed class AmmoExplosion(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        public const float Radius = 3;

        /// <summary>
        /// A flat amount per victim of the splash, not a fraction of the shot's damage.
        /// </summary>
        public int ExtraDamage { get; set; }

        [AmmoCreatedHandler]
        public void OnAmmoCreated(Ammo ammo)
        {
            if (IsMyRegularShot(ammo))
                ammo.SetGearEffect_Explosion_Radius(Radius);
        }

        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            if (info.Ammo == null || !IsMyRegularShot(info.Ammo))
                return;

            // The circle is centred on the ammo's position at the time of the hit, not on the
            // victim. The fixture filter is what makes the cast to Character valid.
            GameWorld.FixtureSystem.Scan(new Circle(info.Ammo.Position, Radius), Fixture.Type.Character, fixture =>
            {
                // No ammo is passed, so that the splash doesn't trigger another one.
                var character = (Character)fixture.Owner;
                // The direct victim is skipped because the hit itself has already been dealt to
                // it.
                if (character != info.Victim && DamageSystem.IsEnemy(Owner.TeamIndex, character))
                    GameWorld.DamageSystem.ProcessDamage(character, info.Damager, ExtraDamage, DamageType.Regular);

                return FixtureSystem.Result.Continue;
            });
        }
    }

    /// <summary>Gives each shot a chance to stun.</summary>
    public sealed class AmmoStun(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        /// <summary>Chance per shot, 0 to 1.</summary>
        public float StunProbability { get; set; }

        public float StunDuration { get; set; }

        [AmmoCreatedHandler]
        public void OnAmmoCreated(Ammo ammo)
        {
            // The roll is made once per shot, not per hit, so a shot that strikes several
            // characters stuns all those it may harm or none. With a probability of 0.25, a roll
            // of 0.2 marks the shot and 0.3 doesn't.
            if (IsMyRegularShot(ammo) && Random.Instance.Range(0f, 1f) < StunProbability)
                ammo.SetGearEffect_Stun(StunDuration);
        }

        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            // Ownership alone is enough here, because OnAmmoCreated puts the mark only on regular
            // shots. CanHarm keeps the stun off characters that this team can't damage.
            if (info.Ammo != null
                && info.DamagerOwnerId == Owner.OwnerId
                && info.Ammo.HasGearEffect_Stun()
                && GameWorld.DamageSystem.CanHarm(Owner.TeamIndex, info.Victim))
            {
                info.Victim.SetGearEffectStun(info.Ammo.GetGearEffect_Stun());
            }
        }
    }

    /// <summary>More damage for a while after each use of the ability.</summary>
    public sealed class IncreasedDamageAfterAbility(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        private long _lastTimeActivated;

        /// <summary>The bonus, as a fraction of the damage.</summary>
        public float IncreaseFactor { get; set; }

        public float Duration { get; set; }

        [AbilityUsedHandler]
        public void OnAbilityUsedHandler(AbilityConfig abilityConfig, Vehicle vehicle)
        {
            if (IsMine(vehicle))
                _lastTimeActivated = Now;
        }

        [AmmoCreatedHandler]
        public void OnAmmoCreated(Ammo ammo)
        {
            // The moment of creation counts, not the hit: with a use at 10000 ms and a duration of
            // 3 s, a shot at 12999 gets the bonus and one at 13000 doesn't.
            if (!IsMyRegularShot(ammo) || Now >= _lastTimeActivated + TimeInfo.ToMilliseconds(Duration))
                return;

            // The cast drops decimals: a factor of 0.25 on 90 damage adds 22. The bonus is also
            // stored on the ammo, so that OnDamage can recognise the shot.
            var bonus = (int)(IncreaseFactor * ammo.Damage);
            ammo.DamageAdder += bonus;
            ammo.SetGearEffect_IncreasedDamageAfterAbility(bonus);
        }

        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            // A bonus cut down to 0 doesn't mark the victim, and damage without ammo fails the
            // comparison because null > 0 is false.
            if (info.DamagerOwnerId == Owner.OwnerId && info.Ammo?.GetGearEffect_IncreasedDamageAfterAbility() > 0)
                info.Victim.SetGearEffectIncreasedDamageAfterAbility(Duration);
        }
    }

    /// <summary>More damage for the first shot of a full magazine.</summary>
    public sealed class IncreasedFirstAmmoDamage(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        private bool _isAmmoFull = true;
        private long _lastTimeActivated;

        /// <summary>The bonus, as a fraction of the damage.</summary>
        public float IncreaseFactor { get; set; }

        public float Cooldown { get; set; }

        /// <summary>
        /// The flag can only be raised here. Other statuses and other owners leave it as it is, so
        /// a status change that comes before the shot's creation can't cost the shot its bonus.
        /// </summary>
        [AmmoStatusChangedHandler]
        public void OnAmmoStatusChanged(int ownerId, AmmoStatus status) =>
            _isAmmoFull |= ownerId == Owner.OwnerId && status == AmmoStatus.Filled;

        [AmmoCreatedHandler]
        public void OnAmmoCreated(Ammo ammo)
        {
            if (!IsMyRegularShot(ammo))
                return;

            // The cooldown starts only when a bonus is given, and must be exceeded, not just
            // reached.
            if (_isAmmoFull && _lastTimeActivated + TimeInfo.ToMilliseconds(Cooldown) < Now)
            {
                ammo.DamageAdder += (int)(IncreaseFactor * ammo.Damage);
                _lastTimeActivated = Now;
            }

            // Cleared even if the cooldown denied the bonus; otherwise a later shot from the same
            // magazine could get it once the cooldown ends.
            _isAmmoFull = false;
        }
    }

    /// <summary>More speed for a while after each use of the ability.</summary>
    public sealed class IncreasedSpeedAfterAbility(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        public float IncreaseSpeedFactor { get; set; }

        public float Duration { get; set; }

        [AbilityUsedHandler]
        public void OnAbilityUsedHandler(AbilityConfig abilityConfig, Vehicle vehicle)
        {
            if (IsMine(vehicle))
                vehicle.SetGearEffectIncreasedSpeedAfterAbility(Duration, IncreaseSpeedFactor);
        }
    }

    /// <summary>More speed for a while when little health is left.</summary>
    public sealed class IncreasedSpeedLowHealth(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        /// <summary>The fraction of maximum health below which the effect triggers.</summary>
        public float TriggerHealthValue { get; set; }

        public float IncreaseSpeedFactor { get; set; }

        public float Duration { get; set; }

        public float Cooldown { get; set; }

        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            var victim = info.Victim;
            // The cooldown is asked of the victim, unlike the other effects here, which keep their
            // own timestamp. With a trigger of 0.3 and a maximum health of 1000, 299 triggers and
            // 300 doesn't.
            if (IsMine(victim)
                && victim.Health < TriggerHealthValue * victim.MaxHealth
                && victim.IsCooldownPassed_GearEffectIncreasedSpeedLowHealth(Cooldown))
            {
                victim.SetGearEffectIncreasedSpeedLowHealth(Duration, IncreaseSpeedFactor);
            }
        }
    }

    /// <summary>Restores some health when the magazine runs empty.</summary>
    public sealed class NoAmmoHpRestore(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        private long _lastRestoreTimestamp;

        /// <summary>The amount healed, as a fraction of the current health.</summary>
        public float RestoreFactor { get; set; }

        public float Cooldown { get; set; }

        [AmmoStatusChangedHandler]
        public void OnAmmoStatusChanged(int ownerId, AmmoStatus status)
        {
            if (ownerId != Owner.OwnerId || status != AmmoStatus.Empty || Now < _lastRestoreTimestamp + TimeInfo.ToMilliseconds(Cooldown))
                return;

            // Returning here leaves the cooldown untouched, so an owner without a vehicle doesn't
            // use up the effect.
            if (GameWorld.GetSystem<VehicleSystem>()!.GetVehicleByOwner(ownerId) is not { } vehicle)
                return;

            // Based on current health, so a badly damaged vehicle gets less: a factor of 0.25
            // restores 112 at 450 health and 25 at 100.
            GameWorld.HealthSystem.ProcessHeal(vehicle, (int)(RestoreFactor * vehicle.Health));
            _lastRestoreTimestamp = Now;
        }
    }
}
