using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Play;

public partial class PlayConfig
{
    /// <summary>Scoring and rewards of a battle. Bonuses go to the winners.</summary>
    [Serializable]
    public sealed class GameModeConfig
    {
        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("death_min_points_lose")]
        public int DeathMinPointsLose { get; set; } = 1;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("death_points_lose_factor")]
        public float DeathPointsLoseFactor { get; set; } = 0.5f;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("death_min_points_gain")]
        public int DeathMinPointsGain { get; set; } = 1;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("chest_min_points")]
        public int ChestMinPoints { get; set; } = 1;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("chest_max_points")]
        public int ChestMaxPoints { get; set; } = 3;

        /// <summary>Inner radius of the ring in which drops land.</summary>
        [JsonProperty("drop_radius_min")]
        public float DropRadiusMin { get; set; } = 2;

        [JsonProperty("drop_radius_max")]
        public float DropRadiusMax { get; set; } = 4;

        [JsonProperty("booster_spawn_time")]
        public float BoosterSpawnTime { get; set; } = 5;

        /// <summary>Fraction of the maximum health that a health pick-up restores.</summary>
        [JsonProperty("health_restore_factor")]
        public float HealthRestoreFactor { get; set; } = 0.25f;

        /// <summary>Fraction of the ability's required power that a booster adds.</summary>
        [JsonProperty("booster_add_power")]
        public float BoosterAddPower { get; set; } = 0.34f;

        /// <summary>Whether dealing damage charges the ability.</summary>
        [JsonProperty("ability_damage_load")]
        public bool AbilityDamageLoad { get; set; } = true;

        [JsonProperty("is_team_fill_distributed")]
        public bool IsTeamFillDistributed { get; set; }

        /// <summary>The score that wins a control sectors battle.</summary>
        [JsonProperty("score_for_win")]
        public int ScoreForWin { get; set; } = 5000;

        /// <summary>Milliseconds between two awards of score for held sectors.</summary>
        [JsonProperty("score_add_period")]
        public int ScoreAddPeriod { get; set; } = 1000;

        [JsonProperty("score_modifiers")]
        public List<ScoreModifier> ScoreModifiers { get; set; } =
        [
            new() { Points = 3, Modifier = 1.5f, Text = "x2" },
            new() { Points = 4, Modifier = 2, Text = "x3" },
            new() { Points = 5, Modifier = 2.5f, Text = "x4" },
        ];

        [JsonProperty("trophies_for_battle")]
        public int TrophiesForBattle { get; set; } = 5;

        [JsonProperty("trophies_for_battle_bonus")]
        public int TrophiesForBattleBonus { get; set; } = 2;

        [JsonProperty("gold_for_battle")]
        public int GoldForBattle { get; set; } = 100;

        [JsonProperty("gold_for_battle_bonus")]
        public int GoldForBattleBonus { get; set; } = 100;

        [JsonProperty("exp_for_battle")]
        public int ExpForBattle { get; set; } = 20;

        [JsonProperty("exp_for_battle_bonus")]
        public int ExpForBattleBonus { get; set; } = 30;
    }

    /// <summary>A score multiplier for holding several points at once.</summary>
    [Serializable]
    public sealed class ScoreModifier
    {
        [JsonProperty("points")]
        public int Points { get; set; }

        [JsonProperty("modifier")]
        public float Modifier { get; set; }

        /// <summary>The label shown to the player.</summary>
        [JsonProperty("text")]
        public string? Text { get; set; }
    }

    [Serializable]
    [JsonType("experience_config")]
    public sealed class ExperienceConfig
    {
        /// <summary>Experience at which each level of an account ends, ascending.</summary>
        [JsonProperty("levels")]
        public List<int> Levels { get; set; } =
        [
            40, 80, 120, 200, 440, 720, 1040, 1400, 1800, 2240, 2720, 3240,
            3800, 4400, 5040, 5720, 6440, 7200, 8000, 8840, 9720, 10640, 11600,
        ];
    }
}
