using Grimtread.Model.Play;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Model.Battle;

/// <summary>
/// What the bots of one battle are adapted to: to the newcomer who needs the easiest bots, or without newcomers to the first player.
/// </summary>
/// <param name="Difficulty">The bots' difficulty.</param>
/// <param name="VehicleExp">The experience near which the bots' own lies.</param>
/// <param name="TotalTrophies">The trophies that decide which vehicles the bots may drive.</param>
/// <param name="IsEasyMode">Whether the bots' damage favours players.</param>
/// <param name="OnlyTeam">The team of all players, which bots may favour; null when there are players in several teams.</param>
public sealed record BotRequirements(Level Difficulty, int VehicleExp, int TotalTrophies, bool IsEasyMode, byte? OnlyTeam)
{
    /// <exception cref="ArgumentException">There is no player among the participants.</exception>
    public static BotRequirements Of(IEnumerable<BattleOpponent> participants)
    {
        var players = participants.Where(participant => participant is { IsBot: false, IsNpc: false }).ToList();
        var newcomers = players.FindAll(player => player.GameModeGameIndex < PlayConfigStorage.PlayConfig.Bots.EasyModeGamesCount);
        var served = newcomers.Count > 0 ? newcomers : players[..1];
        return new BotRequirements(
            served.Min(player => player.BotDifficulty),
            served.Min(player => player.VehicleExp),
            served.Min(player => player.TotalTrophies),
            served.Exists(player => player.IsEasyMode),
            players.TrueForAll(player => player.TeamIndex == players[0].TeamIndex) ? players[0].TeamIndex : null);
    }
}
