using Grimtread.Model.Trophies;

namespace Grimtread.Model.Play;

public sealed class PlayConfigStorage : CurrentConfigStorage<PlayConfig>
{
    /// <summary>For code that knows no category of players.</summary>
    public static PlayConfig PlayConfig => ConfigModel;

    /// <summary>None when this number of points has no modifier.</summary>
    public PlayConfig.ScoreModifier? GetScoreModifier(int points) =>
        GetConfig()?.Mode.ScoreModifiers.Find(modifier => modifier.Points == points);

    /// <summary>A level of the trophy road, from 1 on; any other number gives the last. None of an empty road.</summary>
    public TrophyRoadConfig? GetTrophyRoadConfig(int level)
    {
        var road = GetConfig()?.TrophyRoad ?? [];
        return level >= 1 && level <= road.Count ? road[level - 1] : road.LastOrDefault();
    }
}
