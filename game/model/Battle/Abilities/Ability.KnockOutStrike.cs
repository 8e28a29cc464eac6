/*
 * Stores the knock-out duration on the shot itself, so that it can change from victim to victim.
 * OnActivate writes the full duration, and OnHit gives the victim the stored value before writing
 * the reduced one.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>A piercing shot that knocks out every vehicle that it hits, the first one for longest.</summary>
    public sealed class KnockOutStrike(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityKnockOutStrikeConfig config)
        : Base(system, player, config)
    {
        private readonly float _knockOutDuration = config.KnockOutDuration;
        /// <summary>
        /// A fraction of the full duration. With a duration of 4 and a reduction of 0.25, the first
        /// victim gets 4 and all later ones get 3, because the cut isn't compounded.
        /// </summary>
        private readonly float _knockOutDurationReduction = config.KnockOutDurationReduction;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            OnShoot(GetFarthestPoint(vehicle), CurrentAbilityAmmoConfig)?.SetKnockOut(_knockOutDuration);
            OnDeactivate();
        }

        protected override void OnHit(Character victim, Ammo ammo)
        {
            if (!HasVehicle)
                return;

            // Must read the ammo before the next line overwrites its value.
            victim.SetKnockOut(ammo.GetKnockOut());
            ammo.SetKnockOut(_knockOutDuration * (1 - _knockOutDurationReduction));
        }
    }
}
