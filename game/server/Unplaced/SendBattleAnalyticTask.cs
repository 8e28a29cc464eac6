using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Social;
using Grimtread.Server.Battle.Results;
using Newtonsoft.Json;
using System.Collections.Specialized;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Tasks;
using Vek.Network.Unplaced;

namespace Grimtread.Server.Unplaced;

/// <summary>Builds the analytics form for one player's part of a battle. The task completes without sending it.</summary>
public sealed class SendBattleAnalyticTask : SubscribableTask<SendBattleAnalyticTask>
{
    public SendBattleAnalyticTask(BattleResult battleResult, BattleOpponent opponent, string url)
    {
        var form = CreateForm(battleResult, opponent);
        form["event_uuid"] = new Guid(MD5.HashData(Encoding.ASCII.GetBytes(form.ToJsonString(writeTypes: true))));
        if (battleResult.EndTimestamp < battleResult.StartTimestamp)
            Log.Error("Wrong EndTimestamp analytic " + form.ToJsonString(writeTypes: true));

        foreach (var (key, value) in form)
            Form.Add(key, Convert.ToString(value, CultureInfo.InvariantCulture));

        Request = new SimpleWebRequest<Response>(url, Form);
    }

    public enum BattleFinishReason
    {
        TimerEnded = 0,
        BaseDestroyed = 1,
        PointsCaptured = 2,
        Victory = 3,
    }

    public NameValueCollection Form { get; } = [];

    /// <summary>The prepared request; <see cref="OnResponse"/> handles its response.</summary>
    public SimpleWebRequest<Response> Request { get; }

    public void OnResponse(Exception? exception, Response response)
    {
        if (response.Success)
        {
            Log.Info("Battle analytics sent");
            Complete();
            return;
        }

        Log.Error("Battle analytics fail.  ex = " + exception);
        Fail();
    }

    protected override void Activate()
    {
        base.Activate();
        Complete();
    }

    private static OrderedDictionary<string, object?> CreateForm(BattleResult result, BattleOpponent player)
    {
        var opponents = result.Opponents ?? [];
        var record = result.OpponentsResult?.Find(record => record.UserId == player.UserId) ?? new OpponentResult();
        var isInGroup = player.PartyRole is PartyRole.Leader or PartyRole.Member;
        var form = new OrderedDictionary<string, object?>
        {
            ["event_name"] = "server_battle_finished",
            ["user_id"] = player.UserId,
            ["battle_finish_reason "] = GetFinishReason(result), // the endpoint's key ends with a blank
            ["user_trophies_amount"] = player.TotalTrophies + record.TrophyChanged,
            ["battle_id"] = result.PassportHash,
            ["battle_type"] = result.GameMode,
            ["battle_type_mod"] = result.GameModifier,
            ["battle_started"] = result.StartTimestamp,
            ["battle_finished"] = result.EndTimestamp,
            ["team_id"] = player.TeamIndex,
            ["players_in_my_team"] = opponents.Count(other => !other.IsBot && other.TeamIndex == player.TeamIndex),
            ["players_in_match"] = opponents.Count(other => !other.IsBot),
            ["tank_id"] = player.VehicleIdentifier,
            ["tank_level"] = player.VehicleLevel,
            ["tank_rank"] = player.VehicleRank + (record.IsRankUp ? 1 : 0),
            ["tank_trophies_amount"] = player.VehicleTrophies + record.TrophyChanged,
            ["is_win"] = record.IsWinner,
            ["is_mvp"] = player.UserId == result.MvpUserId,
            ["is_finished_as_bot"] = record.FinishAsBot,
            ["tank_damage_done"] = record.EnemyVehicleDamaged,
            ["base_damage_done"] = record.EnemyBaseDamaged,
            ["damage_taken"] = record.TotalDamageTaken,
            ["ability_tank_damage_done"] = record.AbilityEnemyVehicleDamaged,
            ["ability_base_damage_done"] = record.AbilityEnemyBaseDamaged,
            ["kill_count"] = record.Kills,
            ["ability_kill_count"] = record.AbilityKills,
            ["death_count"] = record.Deaths,
            ["shots_fired"] = record.TotalShotsCount,
            ["shots_landed"] = record.HitTargetShotsCount,
            ["ability_fired"] = record.AbilityUsageCount,
            ["ability_load_tick"] = record.AbilityChargeCount,
            ["ability_loaded"] = record.AbilityLoadedCount,
            ["in_group"] = isInGroup,
        };
        if (isInGroup)
            AddGroup(form, opponents.FindAll(other => other.PartyToken == player.PartyToken), player.PartyToken);

        if (result.GameMode == GameMode.ResourceHunting)
        {
            form["metal_grabed_total"] = record.TotalCollectedCount;
            form["metal_holded"] = record.HoldedCollecatableCount;
        }

        if (result.GameMode == GameMode.ControlPoints)
        {
            form["user_points_gained"] = record.ControlPointsScore;
            AddControlPoints(form, result, player.TeamIndex);
        }

        return form;
    }

    private static BattleFinishReason GetFinishReason(BattleResult result) => result switch
    {
        { IsTimerUp: true } => BattleFinishReason.TimerEnded,
        { GameMode: GameMode.BaseDestroy } => BattleFinishReason.BaseDestroyed,
        { GameMode: GameMode.ControlPoints } => BattleFinishReason.PointsCaptured,
        _ => BattleFinishReason.Victory,
    };

    private static void AddGroup(OrderedDictionary<string, object?> form, List<BattleOpponent> members, long partyToken)
    {
        form["group_id"] = partyToken;
        if (members.FindLast(member => member.PartyRole == PartyRole.Leader) is { } leader)
            form["group_leader_id"] = leader.UserId;

        form["group_participants_num"] = members.Count;
    }

    /// <summary>Adds the control-point statistics. Without an enemy team its entries are 0.</summary>
    private static void AddControlPoints(OrderedDictionary<string, object?> form, BattleResult result, byte team)
    {
        var opponents = result.Opponents ?? [];
        var enemyTeam = opponents.Find(other => other.TeamIndex != team)?.TeamIndex ?? Teams.None;
        if (enemyTeam == Teams.None)
            Log.Error("send battle analytic task : enemy team index not found");

        var percentsByIsAlly = opponents.JoinResults(result.OpponentsResult ?? [])
            .ToLookup(player => player.Opponent.TeamIndex == team, player => (int)player.Result.ControlPointsPercentScore);
        var scores = result.ControlPointTeamScore ?? [];
        var captured = result.CapturedControlPointsCountByTeam ?? [];
        form["team_pct_points"] = percentsByIsAlly[true].Sum() / 100f;
        form["enemy_team_pct_points"] = percentsByIsAlly[false].Sum() / 100f;
        form["team_points_gained"] = scores.ElementAtOrDefault(team - 1);
        form["enemy_team_points_gained"] = scores.ElementAtOrDefault(enemyTeam - 1);
        form["team_points_captured"] = captured.ElementAtOrDefault(team - 1);
        form["enemy_team_points_captured"] = captured.ElementAtOrDefault(enemyTeam - 1);
    }

    public sealed class Response
    {
        [JsonProperty("success")]
        public bool Success { get; set; }
    }
}
