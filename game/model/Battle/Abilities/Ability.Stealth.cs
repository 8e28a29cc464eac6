using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Damage;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Hides the vehicle until it fires or takes damage. A shot from stealth deals extra damage.</summary>
    public sealed class Stealth(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityStealthConfig config)
        : Base(system, player, config)
    {
        private readonly float _lifetime = config.Lifetime;
        private float _leftTime;

        [BattleUpdateHandler]
        public void OnBattleUpdate(float dt)
        {
            if (!Active)
                return;

            _leftTime -= dt;
            if (_leftTime <= 0)
                OnDeactivate();
        }

        /// <summary>Damage to any of the owner's characters reveals the vehicle.</summary>
        [DamageHandler]
        public void OnOwnerDamaged(DamageSystem.DamageInfo info)
        {
            if (Active && info.Victim.OwnerId == OwnerId)
                OnDeactivate();
        }

        /// <summary>
        /// Marks a shot from stealth as ability damage, and the next one as regular again. The damage type is read on hit from the config
        /// that all the owner's shots share, so this keeps running after the vehicle is destroyed.
        /// </summary>
        [AmmoCreatedHandler]
        public void OnAmmoCreated(Ammo ammo)
        {
            if (ammo.OwnerId != OwnerId || !ammo.AmmoConfig.IsRegular())
                return;

            ammo.AmmoConfig.DamageType = Active ? DamageType.Ability : DamageType.Regular;
            if (!Active)
                return;

            ammo.DamageAdder += CurrentAbilityConfig.Damage;
            ammo.SetStealthDamage(CurrentAbilityConfig.Damage);
            OnDeactivate();
        }

        public override void OnDeactivate()
        {
            base.OnDeactivate();
            Vehicle?.DeactivateAbilityStealth();
        }

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            vehicle.ActivateAbilityStealth(_lifetime);
            _leftTime = _lifetime;
        }
    }
}
