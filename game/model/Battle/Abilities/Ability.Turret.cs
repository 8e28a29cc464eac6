using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Deploys turrets that fire for their owner.</summary>
    public sealed class Turret(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityTurretConfig config)
        : Deployment(system, player, config)
    {
        private const float LandingRadius = 0.8f;

        private readonly AbilityTurretConfig _config = config;

        /// <summary>Adds the power-up bonus to the turrets' shots, which the owner's client fires with the base config.</summary>
        [AmmoCreatedHandler]
        public void OnAmmoCreated(Ammo ammo)
        {
            if (Active && IsMyShot(ammo))
                ammo.DamageAdder += CurrentAbilityConfig.Damage - BaseAbilityConfig.Damage;
        }

        protected override void OnActivate(Vehicle vehicle, Vector2 aim) =>
            Deploy(vehicle, aim, LandingRadius, _config.Health, _config.MaxObjects);
    }
}
