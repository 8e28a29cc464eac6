using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Json;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Model.Play;

public partial class PlayConfig
{
    /// <summary>Which bots a player meets, and how hard they hit.</summary>
    [Serializable]
    public sealed class BotsConfig
    {
        /// <summary>The number of easy battles that a player gets in each mode.</summary>
        [JsonProperty("easy_mode_games_count")]
        public int EasyModeGamesCount { get; set; } = 3;

        [JsonProperty("bot_exp_delta_range")]
        public Range<int> BotExpDeltaRange { get; set; } = new(-75, 40);

        /// <summary>The difficulty of the battle royal tutorial, and of the modes that have no rule of their own.</summary>
        [JsonProperty("default_difficulty")]
        public Level DefaultDifficulty { get; set; } = Level.Level1;

        [JsonProperty("damage_modifier")]
        public float DamageModifier { get; set; } = 0.25f;

        /// <summary>Fraction by which the bots' damage is reduced in the wave tutorial.</summary>
        [JsonProperty("tutorial_damage_modifier")]
        public float TutorialDamageModifier { get; set; } = 0.4f;

        /// <summary>Attempts to pick another vehicle for a bot whose vehicle is already in the battle.</summary>
        [JsonProperty("diversity_iterations")]
        public int DiversityIterations { get; set; } = 1;

        [JsonProperty("difficulty_by_battle_played")]
        public List<BotDifficultyItem<int>> DifficultyByBattlePlayed { get; set; } =
        [
            new() { Range = new Range<int>(0, 4), Difficulty = Level.Level1 },
            new() { Range = new Range<int>(5, 7), Difficulty = Level.Level2 },
        ];

        /// <summary>The next difficulty, by that of the previous battle.</summary>
        [JsonProperty("bot_difficulty_changes")]
        public Dictionary<Level, BotDifficultyStepItem> BotDifficultyChanges { get; set; } = new()
        {
            [Level.Training1] = new() { Up = Level.Level2, Down = Level.Level1 },
            [Level.Level1] = new() { Up = Level.Level2, Down = Level.Level1 },
            [Level.Level2] = new() { Up = Level.Level3, Down = Level.Level1 },
            [Level.Level3] = new() { Up = Level.Level4, Down = Level.Level2 },
            [Level.Level4] = new() { Up = Level.Level5, Down = Level.Level2 },
            [Level.Level5] = new() { Up = Level.Level5, Down = Level.Level3 },
            [Level.IOTutorial] = new() { Up = Level.Level2, Down = Level.Level1 },
            [Level.IO] = new() { Up = Level.Level2, Down = Level.Level1 },
        };

        [Serializable]
        public sealed class BotDifficultyItem<T> where T : struct
        {
            [JsonProperty("range")]
            public Range<T> Range { get; set; }

            [JsonProperty("difficulty")]
            public Level Difficulty { get; set; }
        }

        [Serializable]
        public sealed class BotDifficultyStepItem
        {
            /// <summary>The difficulty after a victory.</summary>
            [JsonProperty("up")]
            public Level Up { get; set; }

            /// <summary>The difficulty after a defeat.</summary>
            [JsonProperty("down")]
            public Level Down { get; set; }
        }
    }

    /// <summary>A vehicle that bots drive only against players who have come this far on the trophy road.</summary>
    [Serializable]
    [JsonType("bot_vehicle_restriction_config")]
    public sealed class BotVehicleRestrictionConfig
    {
        [JsonProperty("vehicle_id")]
        public VehicleConfig.Identifier VehicleId { get; set; }

        [JsonProperty("trophy_road_min_level")]
        public int TrophyRoadMinLevel { get; set; }
    }
}
