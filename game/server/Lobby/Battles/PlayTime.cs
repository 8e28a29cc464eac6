using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Server.Players.Saves;
using Vek.Core.Time;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>
/// A player's account of time. It gains a second each second, and every paid battle is charged to it. That limits rewards to what strong
/// players earn in the same time, and to one battle at a time. A result that the player hasn't had the time for yet has to wait.
/// </summary>
public static class PlayTime
{
    /// <summary>
    /// The most time that is left after a new result is paid, as a part of the shortest round. It covers a run of quick battles, or a
    /// second result that comes late. With more, a player who has stored many results in a short time would be paid for them overnight.
    /// </summary>
    private const float MaxUnusedTime = 0.73f;

    /// <summary>
    /// Charges the price of a battle and returns 0, or charges nothing and returns the milliseconds that the player still lacks.
    /// </summary>
    public static long Spend(SaveModel.MatchMaking saved, BattleResult result, OpponentResult own)
    {
        var play = PlayConfigStorage.PlayConfig;
        var maps = Application.Get<MapConfigStorage>();
        var rounds = play.AvailableRotations.Select(entry => maps.GetConfig(entry.Map)?.RoundTime ?? 0);
        var shortestRound = 1000L * rounds.DefaultIfEmpty().Min();
        var price = (long)(shortestRound * GetPrice(play.Mode, result.GameMode, BattleResultApplier.GetRewards(result.GameMode, own)));
        if (!own.NeedValidation) // the time of a solo battle is the client's claim
            price = Math.Max(price, Math.Min(own.TimeInBattle > 0 ? own.TimeInBattle : result.BattleDuration, shortestRound));

        var now = TimeInfo.GlobalTimestamp;
        var spentBefore = TimeInfo.IsFromFuture(saved.TimeSpentUntil) ? 0 : saved.TimeSpentUntil;
        // A result that had to wait is paid after the next battle. The time of that battle must be left for its own result.
        var stored = Math.Clamp(result.EndTimestamp, now - shortestRound, now);
        var spentUntil = Math.Max(spentBefore + price, stored - (long)(MaxUnusedTime * shortestRound));
        if (spentUntil > now)
            return spentUntil - now;

        saved.TimeSpentUntil = spentUntil;
        return 0;
    }

    /// <summary>Returns the price of the trophies or of the gold, whichever is higher, as a part of the shortest round.</summary>
    private static float GetPrice(PlayConfig.GameModeConfig rules, GameMode mode, (int Trophies, int Gold, int Experience) rewards)
    {
        // The time from win to win of the fastest players, or in which they earn as much in the wave mode, with loading and result screens.
        var (trophies, gold) = mode switch
        {
            GameMode.BattleRoyal or GameMode.BattleRoyalTutorial => (0.455f, 0.455f), // the third place is a win, and often comes early
            GameMode.BattleIO or GameMode.BattleIOTutorial => (0.65f, 0.8f),
            GameMode.ControlSectors or GameMode.ControlSectorsTutorial => (0.65f, 0.65f),
            _ => (0.61f, 0.61f),
        };
        return Math.Max(
            trophies * rewards.Trophies / Math.Max(1, rules.TrophiesForBattle + rules.TrophiesForBattleBonus),
            gold * rewards.Gold / Math.Max(1, rules.GoldForBattle + rules.GoldForBattleBonus));
    }
}
