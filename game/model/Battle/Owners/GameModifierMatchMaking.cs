namespace Grimtread.Model.Battle.Owners;

/// <summary>
/// Returns the NPCs that join a match because of its game modifier: none, since the modifiers spawn theirs during the battle.
/// </summary>
public static class GameModifierMatchMaking
{
    /// <param name="opponents">The participants already in the group.</param>
    public static List<BattleOpponent> GetBossNpc(IReadOnlyList<BattleOpponent> opponents) => [];

    /// <inheritdoc cref="GetBossNpc"/>
    public static List<BattleOpponent> GetAssistantNpc(IReadOnlyList<BattleOpponent> opponents) => [];
}
