using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Trophies;

/// <summary>Computes a player's level and progress on the trophy road.</summary>
public sealed class TrophyRoadModule
{
    private readonly IReadOnlyList<TrophyRoadConfig> _road;
    private readonly int _max;

    public TrophyRoadModule(int trophies)
    {
        Trophies = trophies;
        _road = Application.Get<PlayConfigStorage>().GetConfig()?.TrophyRoad ?? [];
        _max = _road.Count > 0 ? _road.Max(level => level.Required) : int.MaxValue;
        Recalculate();
    }

    public int Trophies { get; }

    /// <summary>The vehicle id in the last level passed, whatever its reward type; 0 before the first.</summary>
    public VehicleConfig.Identifier VehicleReward { get; private set; }

    public bool IsMax { get; private set; }

    /// <summary>Zero-based index of the level reached; -1 before the first.</summary>
    public int LevelIndex { get; private set; } = -1;

    public int Level => LevelIndex + 1;

    /// <summary>Progress towards the next level, 0 to 1.</summary>
    public float LevelProgress { get; private set; }

    /// <summary>Trophies won since the last level.</summary>
    public int TrophiesMin { get; private set; }

    /// <summary>Trophies between the last level and the next.</summary>
    public int TrophiesMax { get; private set; }

    /// <summary>Recomputes the level and progress. An empty road has no maximum and no progress.</summary>
    public void Recalculate()
    {
        var start = 0;
        for (var i = 0; i < _road.Count; i++)
        {
            var end = _road[i].Required;
            LevelIndex = i - 1;
            TrophiesMin = Trophies - start;
            TrophiesMax = end - start;
            LevelProgress = Math.Clamp((float)TrophiesMin / TrophiesMax, 0, 1);
            if (start <= Trophies && Trophies < end)
                return;

            VehicleReward = _road[i].VehicleId;
            start = end;
        }

        if (Trophies < _max)
            return;

        IsMax = true;
        LevelIndex = _road.Count - 1;
        LevelProgress = 1;
    }
}
