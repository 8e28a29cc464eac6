using Vek.Core.Collections;
using Vek.Core.Configuration;

namespace Grimtread.Model.Bots;

public sealed class BotConfigStorage : SyncSingleConfigStorage<BotConfig>
{
    /// <summary>Returns a region's bot names, or those of "en" if it has none.</summary>
    public List<string> GetNames(string region) =>
        GetConfig()?.RegionNamesData is { } regions ? (regions.GetValueOrDefault(region) ?? regions["en"]).Names : ["undefined_bot_name"];

    /// <summary>Returns a random bot name; the game mode is ignored.</summary>
    public string GetRandomName(GameMode gameMode, string region) => GetNames(region).Random();

    /// <summary>Returns a difficulty's config, or null if the file doesn't have it.</summary>
    public BotConfig.BotDifficulty? GetDifficultyConfig(BotConfig.BotDifficulty.Level difficultyLevel) =>
        GetConfig()?.Difficulties.Find(difficulty => difficulty.DifficultyLevel == difficultyLevel);

    /// <summary>Returns the first range that contains the trophy count, else the last one. The file must have at least one.</summary>
    public BotConfig.BotTrophyRange GetDifficultyRangeByTrophy(int trophyCount)
    {
        var ranges = GetConfig()!.TrophyRanges;
        return ranges.Find(range => range.TrophyRange.IsFit(trophyCount)) ?? ranges[^1];
    }
}
