/*
 * Supplies the two parts in which this grenade differs from other throws: the data attached to the
 * ammo and the effect on a victim. Throwing itself is inherited from Throw.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Collections;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>A grenade that blinds and slows its victims for the same duration.</summary>
    public sealed class Flashbang(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityFlashBangConfig config)
        : Throw(system, player, config)
    {
        private readonly AbilityFlashBangConfig _config = config;

        /// <summary>
        /// BlindnessTime fills both arguments, matching OnHit, where it sets the length of both
        /// effects.
        /// </summary>
        protected override DataTable ExtendedData =>
            AmmoExtentions.ConfigurateFlashBangExtendedUserData(_config.BlindnessTime, _config.BlindnessTime);

        protected override void OnHit(Character victim, Ammo ammo)
        {
            // A time of zero or less also turns off the slowdown, even if SlowdownFactor is set.
            if (_config.BlindnessTime <= 0)
                return;

            victim.SetFlashBangSlowDown(_config.BlindnessTime, _config.SlowdownFactor);
            victim.SetFlashBangBlindness(_config.BlindnessTime);
        }
    }
}
