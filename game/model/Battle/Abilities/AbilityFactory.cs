using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Lifecycle;

namespace Grimtread.Model.Battle.Abilities;

/// <summary>Makes the kind of ability that a configuration describes.</summary>
internal static class AbilityFactory
{
    /// <summary>The room itself runs the dash; all that the ability does for it is to hold the power.</summary>
    public static Ability.Base Create(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityConfig config) =>
        config.ConfigId switch
        {
            _ => new Ability.Base(system, player, config),
        };
}
