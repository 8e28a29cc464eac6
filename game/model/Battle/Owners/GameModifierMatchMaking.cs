namespace Grimtread.Model.Battle.Owners;

/// <summary>
/// Who joins a battle because of its game modifier. Nobody does: what the modifiers bring appears in the battle itself.
/// </summary>
public static class GameModifierMatchMaking
{
    /// <param name="opponents">Who is in the group already.</param>
    public static List<BattleOpponent> GetBossNpc(IReadOnlyList<BattleOpponent> opponents) => [];

    /// <inheritdoc cref="GetBossNpc"/>
    public static List<BattleOpponent> GetAssistantNpc(IReadOnlyList<BattleOpponent> opponents) => [];
}
