using Grimtread.Model.Maps;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Battle;

/// <summary>How a battle ended. The lobby applies it to each player's profile when the player comes back.</summary>
[Serializable]
[JsonType("battle_result")]
public sealed class BattleResult
{
    /// <summary>Of the battle's room passport.</summary>
    [JsonProperty("passport_hash")]
    public string PassportHash { get; set; } = string.Empty;

    /// <summary>0 for a draw.</summary>
    [JsonProperty("victory_team_index")]
    public int VictoryTeamIndex { get; set; }

    [JsonProperty("map_identifier")]
    public MapConfig.Identifier MapIdentifier { get; set; }

    [JsonProperty("game_mode")]
    public GameMode GameMode { get; set; }

    [JsonProperty("game_modifier")]
    public GameModifier GameModifier { get; set; }

    [JsonProperty("opponents")]
    public List<BattleOpponent>? Opponents { get; set; }

    [JsonProperty("opponents_result")]
    public List<OpponentResult>? OpponentsResult { get; set; }

    /// <summary>The best player.</summary>
    [JsonProperty("best_custom_player_identifier")]
    public int MvpUserId { get; set; }

    /// <summary>Global milliseconds, like the start.</summary>
    [JsonProperty("end_timestamp")]
    public long EndTimestamp { get; set; }

    [JsonProperty("start_timestamp")]
    public long StartTimestamp { get; set; }

    /// <summary>Milliseconds.</summary>
    [JsonProperty("battle_duration")]
    public long BattleDuration { get; set; }

    [JsonProperty("is_timer_up")]
    public bool IsTimerUp { get; set; }

    /// <summary>One number for each team from team 1 on, like the list below. Both are empty in modes without control points.</summary>
    [JsonProperty("control_point_team_score")]
    public List<short>? ControlPointTeamScore { get; set; }

    [JsonProperty("captured_control_points_count_by_team")]
    public List<byte>? CapturedControlPointsCountByTeam { get; set; }

    [JsonIgnore]
    public bool IsDraw => VictoryTeamIndex == 0;
}
