using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Server.Players.Saves;
using Vek.Core.Time;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>
/// A player's account of time, to which every paid battle is charged. It limits rewards to what good players earn in the same time, and to
/// one battle at a time. A result that the player hasn't had the time for yet has to wait.
/// </summary>
public static class PlayTime
{
    /// <summary>
    /// The part of the shortest round's full time that passes between two wins of the fastest players, with loading and the result screens.
    /// </summary>
    private const float FastestWin = 0.61f;

    /// <summary>The part of a win's price that may be used in advance. It covers quick defeats, which pay little but end early.</summary>
    private const float Advance = 0.6f;

    /// <summary>
    /// The prices of wins that unused time can pay at once, enough for two results that come late. Otherwise a player who has stored many
    /// results in a short time would be paid for them overnight.
    /// </summary>
    private const float MaxUnusedTime = 2.2f;

    /// <summary>
    /// Charges the price of a battle and returns 0, or charges nothing and returns the milliseconds that the player still lacks.
    /// </summary>
    public static long Spend(SaveModel.MatchMaking saved, BattleResult result, OpponentResult own)
    {
        var play = PlayConfigStorage.PlayConfig;
        var maps = Application.Get<MapConfigStorage>();
        var shortestRound = play.AvailableRotations.Select(entry => maps.GetConfig(entry.Map)?.RoundTime ?? 0).DefaultIfEmpty().Min();
        var timeOfWin = (long)(1000 * FastestWin * shortestRound);
        var price = (long)(timeOfWin * GetShareOfWin(play.Mode, BattleResultApplier.GetRewards(result.GameMode, own)));
        if (!own.NeedValidation) // the results of solo battles can be late, and then seem to have taken place at the same time
            price = Math.Max(price, result.BattleDuration);

        // Idle time before the battle doesn't count, and after it only some. The minima cover a lobby server whose clock is behind.
        var now = TimeInfo.GlobalTimestamp;
        var advance = (long)(Advance * timeOfWin);
        var start = Math.Min(result.EndTimestamp, now) - result.BattleDuration;
        var unusedSince = Math.Max(start - advance, now - Math.Max(price + advance, (long)(MaxUnusedTime * timeOfWin)));
        var spentUntil = Math.Max(Math.Min(saved.TimeSpentUntil, now), unusedSince) + price;
        if (spentUntil > now)
            return spentUntil - now;
        saved.TimeSpentUntil = spentUntil;
        return 0;
    }

    /// <summary>Returns the rewards in relation to those of a won team battle. The larger share of trophies and gold counts.</summary>
    private static float GetShareOfWin(PlayConfig.GameModeConfig rules, (int Trophies, int Gold, int Experience) rewards) => Math.Max(
        rewards.Trophies / (float)Math.Max(1, rules.TrophiesForBattle + rules.TrophiesForBattleBonus),
        rewards.Gold / (float)Math.Max(1, rules.GoldForBattle + rules.GoldForBattleBonus));
}
