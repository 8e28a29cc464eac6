using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Server.Players.Saves;
using Vek.Core.Time;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>
/// Limits what a player earns in solo battles to what good players earn in the same time. Clients host these battles, so a modified one can
/// invent results. Trophies cost playing time; a result that the player hasn't had the time for yet has to wait.
/// </summary>
public static class SoloPlayTime
{
    /// <summary>
    /// The part of the shortest round's full time that passes between two wins of the fastest players, with loading and the result screens.
    /// </summary>
    private const float FastestWin = 0.61f;

    /// <summary>The part of a win's cost that may be used in advance. It covers quick defeats, which pay little but end early.</summary>
    private const float Advance = 0.6f;

    /// <summary>
    /// Charges the trophies of a battle and returns 0, or charges nothing and returns the milliseconds that the player still lacks.
    /// </summary>
    public static long Spend(SaveModel.MatchMaking saved, BattleResult result, int trophies)
    {
        var play = PlayConfigStorage.PlayConfig;
        var maps = Application.Get<MapConfigStorage>();
        var shortestRound = play.AvailableRotations.Select(entry => maps.GetConfig(entry.Map)?.RoundTime ?? 0).DefaultIfEmpty().Min();
        var timeOfWin = (long)(1000 * FastestWin * shortestRound);
        var price = timeOfWin * trophies / Math.Max(1, play.Mode.TrophiesForBattle + play.Mode.TrophiesForBattleBonus);

        // Idle time before the battle doesn't count. The minima cover a lobby server whose clock is behind.
        var now = TimeInfo.GlobalTimestamp;
        var start = Math.Min(result.EndTimestamp, now) - result.BattleDuration;
        var spentUntil = Math.Max(Math.Min(saved.SoloTimeSpentUntil, now), start - (long)(Advance * timeOfWin)) + price;
        if (spentUntil > now)
            return spentUntil - now;
        saved.SoloTimeSpentUntil = spentUntil;
        return 0;
    }
}
