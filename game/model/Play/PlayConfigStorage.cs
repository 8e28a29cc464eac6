using Grimtread.Model.Trophies;

namespace Grimtread.Model.Play;

public sealed class PlayConfigStorage : CurrentConfigStorage<PlayConfig>
{
    /// <summary>The current config, for code that has no user category.</summary>
    public static PlayConfig PlayConfig => ConfigModel;

    /// <summary>Returns the score multiplier for a number of held points, or null.</summary>
    public PlayConfig.ScoreModifier? GetScoreModifier(int points) =>
        GetConfig()?.Mode.ScoreModifiers.Find(modifier => modifier.Points == points);

    /// <summary>Returns a trophy road level, counted from 1; the last one if that is out of range, and null for an empty road.</summary>
    public TrophyRoadConfig? GetTrophyRoadConfig(int level)
    {
        var road = GetConfig()?.TrophyRoad ?? [];
        return level >= 1 && level <= road.Count ? road[level - 1] : road.LastOrDefault();
    }
}
