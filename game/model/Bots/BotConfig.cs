using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Collections;

namespace Grimtread.Model.Bots;

/// <summary>The bots' names, difficulties and emoji behaviour.</summary>
[Serializable]
public sealed partial class BotConfig
{
    /// <summary>Bot names by the players' region; "en" is the fallback.</summary>
    [JsonProperty("region_names")]
    public Dictionary<string, BotRegionNames>? RegionNamesData { get; set; } = new() { ["en"] = new() { Names = [.. DefaultNames] } };

    [JsonProperty("difficulties")]
    public List<BotDifficulty> Difficulties { get; set; } = BotDifficulty.Defaults();

    /// <summary>The probability of each difficulty, by the player's trophies.</summary>
    [JsonProperty("trophy_ranges")]
    public List<BotTrophyRange> TrophyRanges { get; set; } = [];

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("trophy_deviation")]
    public int TrophyDeviation { get; set; }

    /// <summary>Maximum deviation of a bot's gear level from the players' average, in levels. Accepted, but unused.</summary>
    [JsonProperty("gear_level_deviation")]
    public int GearLevelDeviation { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("vehicle_level_deviation")]
    public int VehicleLevelDeviation { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("vehicle_weight")]
    public List<BotVehicleWeights> VehicleWeights { get; set; } = [];

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("tutorial_ally_vehicle_weight")]
    public List<BotVehicleWeights> TutorialAllyVehicleWeights { get; set; } = [];

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("tutorial_enemy_vehicle_weight")]
    public List<BotVehicleWeights> TutorialEnemyVehicleWeights { get; set; } = [];

    [JsonProperty("emoji")]
    public BotEmoji Emoji { get; set; } = new();

    /// <summary>
    /// Seconds between two shots of a bot in the wave mode. It comes from "game.json", which must be loaded before "bot.json".
    /// </summary>
    public static float IOShootDelay => (GameConfigStorage.ConfigModel?.BattleIO ?? new()).BotShootDelay;

    [Serializable]
    public sealed class BotRegionNames
    {
        [JsonProperty("names")]
        public List<string> Names { get; set; } = [];
    }

    [Serializable]
    public sealed class BotTrophyRange
    {
        [JsonProperty("trophy_range")]
        public Range<float> TrophyRange { get; set; }

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("difficulty_probability")]
        public List<BotMatchmakingProbability> MatchmakingProbabilities { get; set; } = [];
    }

    [Serializable]
    public sealed class BotMatchmakingProbability
    {
        [JsonProperty("weight")]
        public int Weight { get; set; }

        [JsonProperty("difficulty")]
        public BotDifficulty.Level Difficulty { get; set; }
    }

    [Serializable]
    public sealed class BotVehicleWeights
    {
        [JsonProperty("vehicle_id")]
        public VehicleConfig.Identifier VehicleIdentifier { get; set; }

        [JsonProperty("weight")]
        public int Weight { get; set; }
    }
}
