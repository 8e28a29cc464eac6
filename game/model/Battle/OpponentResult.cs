using Newtonsoft.Json;

namespace Grimtread.Model.Battle;

/// <summary>One participant's statistics and rewards. The battle updates it as it runs.</summary>
[Serializable]
public sealed class OpponentResult
{
    /// <summary>The owner id within the battle's world. Like the spawn and death timestamps, it is only used there.</summary>
    [JsonProperty("owner_id")]
    public byte OwnerId { get; set; }

    [JsonProperty("custom_player_identifier")]
    public int UserId { get; set; }

    /// <summary>Whether the result comes from a battle on the player's own machine.</summary>
    [JsonProperty("need_validation")]
    public bool NeedValidation { get; set; }

    [JsonProperty("kills")]
    public int Kills { get; set; }

    [JsonProperty("ability_kills")]
    public short AbilityKills { get; set; }

    [JsonProperty("max_kill_streak")]
    public byte MaxKillStreak { get; set; }

    [JsonProperty("deaths")]
    public int Deaths { get; set; }

    [JsonProperty("points")]
    public int Points { get; set; }

    [JsonProperty("assists")]
    public int Assists { get; set; }

    [JsonProperty("total_damage_dealed")]
    public int TotalDamageDealed { get; set; }

    [JsonProperty("total_damage_taken")]
    public int TotalDamageTaken { get; set; }

    [JsonProperty("enemy_base_damaged")]
    public int EnemyBaseDamaged { get; set; }

    [JsonProperty("ability_enemy_base_damaged")]
    public int AbilityEnemyBaseDamaged { get; set; }

    [JsonProperty("enemy_vehicle_damaged")]
    public int EnemyVehicleDamaged { get; set; }

    [JsonProperty("ability_enemy_vehicle_damaged")]
    public int AbilityEnemyVehicleDamaged { get; set; }

    /// <summary>Collectables carried at the end.</summary>
    [JsonProperty("holded_collecatable_count")]
    public short HoldedCollecatableCount { get; set; }

    [JsonProperty("total_collected_count")]
    public short TotalCollectedCount { get; set; }

    [JsonProperty("is_league_changed")]
    public bool IsLeagueChanged { get; set; }

    [JsonProperty("trophy_changed")]
    public int TrophyChanged { get; set; }

    [JsonProperty("experience_change")]
    public int ExperienceChange { get; set; }

    [JsonProperty("gained_regular_token")]
    public int GainedRegularTokens { get; set; }

    [JsonProperty("is_rank_up")]
    public bool IsRankUp { get; set; }

    /// <summary>The final rank, or the wave that was reached.</summary>
    [JsonProperty("place")]
    public int Place { get; set; }

    [JsonProperty("round_gold")]
    public int RoundGold { get; set; }

    [JsonProperty("is_winner")]
    public bool IsWinner { get; set; }

    [JsonProperty("is_best_player")]
    public bool IsBestPlayer { get; set; }

    /// <summary>Whether the player had left and a bot took over; null until that has been determined.</summary>
    [JsonProperty("finish_as_bot")]
    public bool? FinishAsBot { get; set; }

    [JsonProperty("total_shots_count")]
    public short TotalShotsCount { get; set; }

    [JsonProperty("hit_target_shots_count")]
    public short HitTargetShotsCount { get; set; }

    [JsonProperty("ability_usage_count")]
    public short AbilityUsageCount { get; set; }

    [JsonProperty("ability_charge_count")]
    public short AbilityChargeCount { get; set; }

    [JsonProperty("ability_loaded_count")]
    public short AbilityLoadedCount { get; set; }

    [JsonProperty("control_points_score")]
    public short ControlPointsScore { get; set; }

    [JsonProperty("control_points_percent_score")]
    public short ControlPointsPercentScore { get; set; }

    /// <summary>Time of the last spawn, in global milliseconds.</summary>
    [JsonProperty("last_spawn_timestamp")]
    public long LastSpawnTimestamp { get; set; }

    [JsonProperty("last_death_timestamp")]
    public long LastDeathTimestamp { get; set; }

    /// <summary>Milliseconds that the player has been in a battle on a battle server; 0 for other battles. Stored, but not sent.</summary>
    [JsonProperty("time_in_battle")]
    public long TimeInBattle { get; set; }
}
