using Grimtread.Model.Maps;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Battle;

/// <summary>The result of a battle. The lobby applies it to each player's profile at their next login.</summary>
[Serializable]
[JsonType("battle_result")]
public sealed class BattleResult
{
    /// <summary>Hash of the battle's room passport.</summary>
    [JsonProperty("passport_hash")]
    public string PassportHash { get; set; } = string.Empty;

    /// <summary>The winning team; 0 for a draw.</summary>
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

    /// <summary>User id of the most valuable player.</summary>
    [JsonProperty("best_custom_player_identifier")]
    public int MvpUserId { get; set; }

    /// <summary>End time in global milliseconds, the same clock as <see cref="StartTimestamp"/>.</summary>
    [JsonProperty("end_timestamp")]
    public long EndTimestamp { get; set; }

    [JsonProperty("start_timestamp")]
    public long StartTimestamp { get; set; }

    /// <summary>Duration in milliseconds.</summary>
    [JsonProperty("battle_duration")]
    public long BattleDuration { get; set; }

    [JsonProperty("is_timer_up")]
    public bool IsTimerUp { get; set; }

    /// <summary>
    /// Each team's score, starting with team 1. This and <see cref="CapturedControlPointsCountByTeam"/> are empty in modes without control
    /// points.
    /// </summary>
    [JsonProperty("control_point_team_score")]
    public List<short>? ControlPointTeamScore { get; set; }

    [JsonProperty("captured_control_points_count_by_team")]
    public List<byte>? CapturedControlPointsCountByTeam { get; set; }

    [JsonIgnore]
    public bool IsDraw => VictoryTeamIndex == 0;
}
