using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Server.Players.Saves;
using Vek.Core.Time;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>
/// Limits what a player earns in solo battles to what good players earn in the same time. Clients host these battles, so a modified one can
/// invent results. Trophies cost playing time; a result that the player hasn't had the time for waits for a later login.
/// </summary>
public static class SoloPlayTime
{
    /// <summary>The part of a round's full time in which good players win it.</summary>
    private const float FastestWin = 2f / 3;

    /// <summary>Charges the trophies of a battle. Returns false, and charges nothing, when the player lacks the time.</summary>
    /// <param name="duration">How long the battle has taken, in milliseconds.</param>
    public static bool TrySpend(SaveModel.MatchMaking saved, long duration, int trophies)
    {
        var play = PlayConfigStorage.PlayConfig;
        var maps = Application.Get<MapConfigStorage>();
        var shortestRound = play.AvailableRotations.Select(entry => maps.GetConfig(entry.Map)?.RoundTime ?? 0).DefaultIfEmpty().Min();
        var timeOfWin = (long)(1000 * FastestWin * shortestRound);
        var price = timeOfWin * trophies / Math.Max(1, play.Mode.TrophiesForBattle + play.Mode.TrophiesForBattleBonus);

        // Quick battles may use up the time of one win in advance. The minimum covers a lobby server whose clock is behind.
        var now = TimeInfo.GlobalTimestamp;
        var spentUntil = Math.Max(Math.Min(saved.SoloTimeSpentUntil, now), now - duration - timeOfWin) + price;
        if (spentUntil > now)
            return false;
        saved.SoloTimeSpentUntil = spentUntil;
        return true;
    }
}
