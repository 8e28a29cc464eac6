/*
 * Holds the hit logic that napalm and pollution grenades share, on top of the throwing inherited
 * from Throw. Lingering reads the config and decides when the effects apply, while the subclasses
 * supply, through CreateExtendedData and SlowDown, the calls specific to their kind. The same
 * slowdown duration goes into the ammo's data, the slowdown and the weakening.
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
    /// <summary>A grenade that deals damage over time. Each hit slows and weakens its victim anew.</summary>
    public abstract class Lingering(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityLingeringConfig config)
        : Throw(system, player, config)
    {
        private readonly AbilityLingeringConfig _config = config;

        protected override DataTable ExtendedData => CreateExtendedData(_config.SlowdownDuration);

        protected abstract DataTable CreateExtendedData(float slowDownLength);

        /// <summary>
        /// Called from OnHit only with a time above zero.
        /// </summary>
        protected abstract void SlowDown(Character victim, float time, float factor);

        protected override void OnHit(Character victim, Ammo ammo)
        {
            // A duration of zero or less turns off the weakening as well, whatever WeakingFactor
            // says.
            if (_config.SlowdownDuration <= 0)
                return;

            SlowDown(victim, _config.SlowdownDuration, _config.SlowdownFactor);
            // Needs a WeakeningSystem in the world; without one this line throws at the first hit
            // that has an effect.
            World.GetSystem<WeakeningSystem>()!.SetCharacterWeaking(
                victim, _config.ConfigId, _config.SlowdownDuration, _config.WeakingFactor);
        }
    }

    /// <summary>
    /// Adds no hit rules of its own, so a change to when or how long napalm works belongs in
    /// Lingering.
    /// </summary>
    public sealed class Napalm(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityNapalmConfig config)
        : Lingering(system, player, config)
    {
        protected override DataTable CreateExtendedData(float slowDownLength) =>
            AmmoExtentions.ConfigurateNapalmExtendedUserData(slowDownLength);

        protected override void SlowDown(Character victim, float time, float factor) => victim.SetNapalmSlowDown(time, factor);
    }

    /// <summary>
    /// Differs from Napalm only in the two calls that it forwards to, so both kinds must be kept in
    /// mind when Lingering changes.
    /// </summary>
    public sealed class Pollution(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityPollutionConfig config)
        : Lingering(system, player, config)
    {
        protected override DataTable CreateExtendedData(float slowDownLength) =>
            AmmoExtentions.ConfiguratePollutionExtendedUserData(slowDownLength);

        protected override void SlowDown(Character victim, float time, float factor) => victim.SetPollutionSlowDown(time, factor);
    }
}
