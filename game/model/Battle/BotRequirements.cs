using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Model.Battle;

/// <summary>
/// What the bots of one battle are adapted to. All its players share them, so each value is that of the player who needs the easiest bots.
/// </summary>
/// <param name="Difficulty">The bots' difficulty.</param>
/// <param name="VehicleExp">The experience near which the bots' own lies.</param>
/// <param name="TotalTrophies">The trophies that decide which vehicles the bots may drive.</param>
/// <param name="IsEasyMode">Whether a newcomer takes part.</param>
/// <param name="OnlyTeam">The team of all players, which bots may favour; null when there are players in several teams.</param>
public sealed record BotRequirements(Level Difficulty, int VehicleExp, int TotalTrophies, bool IsEasyMode, byte? OnlyTeam)
{
    /// <exception cref="InvalidOperationException">There is no player among the participants.</exception>
    public static BotRequirements Of(IEnumerable<BattleOpponent> participants)
    {
        var players = participants.Where(participant => participant is { IsBot: false, IsNpc: false }).ToList();
        return new BotRequirements(
            players.Min(player => player.BotDifficulty),
            players.Min(player => player.VehicleExp),
            players.Min(player => player.TotalTrophies),
            players.Exists(player => player.IsEasyMode),
            players.TrueForAll(player => player.TeamIndex == players[0].TeamIndex) ? players[0].TeamIndex : null);
    }
}
