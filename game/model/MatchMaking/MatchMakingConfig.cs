using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Json;

namespace Grimtread.Model.MatchMaking;

/// <summary>The kind of matchmaking through which players find their battle.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum MatchMakingType
{
    [EnumMember(Value = "local")]
    Local = 0,

    [EnumMember(Value = "remote")]
    Remote = 1,
}

/// <summary>Matchmaking waits and timeouts, in milliseconds.</summary>
[Serializable]
public sealed class MatchMakingConfig
{
    [JsonProperty("predefined_estimated_matchmaking_time")]
    public Range<int> PredefinedEstimatedMatchmakingTime { get; set; } = new(20, 30);

    [JsonProperty("max_match_making_time")]
    public long MaxMatchMakingTime { get; set; } = 45_000;

    [JsonProperty("remote_fail_timeout")]
    public long RemoteFailTimeout { get; set; } = 30_000;

    /// <summary>Milliseconds from a group's creation until bots start to fill it.</summary>
    [JsonProperty("spawn_bot_after_start_time")]
    public long StartSpawnBotAfterTime { get; set; } = 5_000;

    [JsonProperty("spawn_bot_period_time_min")]
    public int SpawnBotPeriodTimeMin { get; set; } = 400;

    [JsonProperty("spawn_bot_period_time_max")]
    public int SpawnBotPeriodTimeMax { get; set; } = 1_000;

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("sandbox_games_count")]
    public int SandboxGamesCount { get; set; }

    [JsonIgnore]
    public MatchMakingType PreferredMatchMakingType => MatchMakingType.Remote;

    /// <summary>The ping in milliseconds from which a player gets a single-player battle.</summary>
    [JsonIgnore]
    public int SinglePlayPing => 160;
}
