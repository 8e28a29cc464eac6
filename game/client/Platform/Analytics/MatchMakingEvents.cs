/*
 * Reports the search for a battle and the battle it finds. The base class adds the vehicle, the
 * mode and the start time, and MatchMakingBattleFound extends that with the battle and its
 * players. The start time is in shared state, so later events repeat the one set by "mm_started".
 */
using System.Globalization;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Model.Battle;
using Vek.Core.Logging;

namespace Grimtread.Client.Platform.Analytics;

public class MatchMakingEventBase : AnalyticsEvent
{
    public const string Started = "mm_started";

    public MatchMakingEventBase(string eventName)
        : base(eventName)
    {
        // Only the start event sets the time, so the others can be matched to their search by it.
        if (eventName == Started)
            SetStartTimestamp();
    }

    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        parameters["tank_id"] = LocalProfile.Instance.User.SelectedVehicleId.ToString();
        parameters["battle_type"] = MatchMakingScenario.Instance.CurrentGameMode.ToString();
        parameters["matchmaking_started"] = StartTimestamp;
    }
}

public sealed class MatchMakingBattleFound(IReadOnlyList<BattleOpponent> players, string? battleId)
    : MatchMakingEventBase("mm_battle_found")
{
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        base.AddParams(parameters);
        parameters["battle_id"] = battleId;
        parameters["map_id"] = MatchMakingScenario.Instance.CurrentMap.ToString();
        Log.Info($"players in battle {players.Count}");
        // Sorting by user id makes the numbering independent of the list's order. Numbers start at
        // 1: ids 30 and 10 make 10 "player1_" and 30 "player2_".
        foreach (var (index, player) in players.OrderBy(player => player.UserId).Index())
        {
            var prefix = $"player{index + 1}_";
            parameters[prefix + "user_id"] = player.UserId.ToString(CultureInfo.InvariantCulture);
            parameters[prefix + "team_id"] = (int)player.TeamIndex;
            parameters[prefix + "is_bot"] = player.IsBot;
            parameters[prefix + "tank_id"] = player.VehicleIdentifier.ToString();
        }
    }
}
