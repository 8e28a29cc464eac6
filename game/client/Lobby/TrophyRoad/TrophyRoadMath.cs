using Grimtread.Model;
using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Vek.Core.Geometry;

namespace Grimtread.Client.Lobby.TrophyRoad;

public static class TrophyRoadMath
{
    /// <summary>The share of a level that is done, from 0 to 1.</summary>
    public static float GetFactor(int min, int max) => max <= 0 ? 0f : MathOperations.Clamp01((float)min / max);

    /// <summary>The entry of a level counted from 1; the last entry for any other number.</summary>
    public static TrophyRoadConfig? GetLevel(int level) => Application.Get<PlayConfigStorage>().GetTrophyRoadConfig(level);

    /// <summary>The trophies that reach a level. Level 0, where every new player stands, needs none.</summary>
    public static int GetRequired(int level) => level <= 0 ? 0 : GetLevel(level)?.Required ?? 0;
}
