/*
 * Activation deploys a single mine with its own health through the inherited Deploy, and the
 * mine's destruction damages the enemies found within the explosion radius of where it stood.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Deploys a mine on tracks. It explodes when it is destroyed, but not when the next one replaces it.</summary>
    public sealed class TrackedMine(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityTrackedMineConfig config)
        : Deployment(system, player, config)
    {
        private readonly AbilityTrackedMineConfig _config = config;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim) =>
            Deploy(vehicle, aim, _config.AimRadius, _config.Health, maxObjects: 1);

        protected override void OnDestroyed(Character character)
        {
            // The mine itself is passed as the damager, and the damage comes from the config
            // current at its destruction, not the one at deployment.
            foreach (var enemy in FindEnemies(character.Position, _config.ExplosionRadius))
                World.DamageSystem.ProcessDamage(enemy, character, CurrentAbilityConfig.Damage, DamageType.Ability);
        }
    }
}
