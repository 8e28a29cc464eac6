using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Trophies;

/// <summary>How far a player has come on the trophy road.</summary>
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

    /// <summary>Of the last level passed, whatever that level gave; 0 before the first.</summary>
    public VehicleConfig.Identifier VehicleReward { get; private set; }

    public bool IsMax { get; private set; }

    /// <summary>-1 until the first level is reached.</summary>
    public int LevelIndex { get; private set; } = -1;

    public int Level => LevelIndex + 1;

    /// <summary>From 0 to 1, on the way to the next level.</summary>
    public float LevelProgress { get; private set; }

    /// <summary>Trophies won on the way to the next level.</summary>
    public int TrophiesMin { get; private set; }

    /// <summary>Trophies that this way takes.</summary>
    public int TrophiesMax { get; private set; }

    /// <summary>A road without levels has no end and no progress.</summary>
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
