using Vek.Core.Collections;
using Vek.Core.Configuration;

namespace Grimtread.Model.Bots;

public sealed class BotConfigStorage : SyncSingleConfigStorage<BotConfig>
{
    /// <summary>Those of "en" when the region has none of its own.</summary>
    public List<string> GetNames(string region) =>
        GetConfig()?.RegionNamesData is { } regions ? (regions.GetValueOrDefault(region) ?? regions["en"]).Names : ["undefined_bot_name"];

    /// <summary>The same names serve every mode.</summary>
    public string GetRandomName(GameMode gameMode, string region) => GetNames(region).Random();

    /// <summary>None when the file doesn't describe this difficulty.</summary>
    public BotConfig.BotDifficulty? GetDifficultyConfig(BotConfig.BotDifficulty.Level difficultyLevel) =>
        GetConfig()?.Difficulties.Find(difficulty => difficulty.DifficultyLevel == difficultyLevel);

    /// <summary>The first range that holds the count, else the last range. The file must have one.</summary>
    public BotConfig.BotTrophyRange GetDifficultyRangeByTrophy(int trophyCount)
    {
        var ranges = GetConfig()!.TrophyRanges;
        return ranges.Find(range => range.TrophyRange.IsFit(trophyCount)) ?? ranges[^1];
    }
}
