using Newtonsoft.Json;
using Vek.Core.Geometry;

namespace Vek.Simulation.Navigation;

/// <summary>What drivers without eyes know about a map.</summary>
[Serializable]
public class NavigationConfig
{
    [JsonProperty("map_passability")]
    public MapPassabilityConfig? MapPassabilityConfig { get; set; }

    [JsonProperty("mines_points")]
    public List<TrapPoint> MinePoints { get; set; } = [];

    [JsonProperty("turret_points")]
    public List<TrapPoint> TurretPoints { get; set; } = [];

    [JsonProperty("hide_points")]
    public List<Vector2> HidePoints { get; set; } = [];

    [JsonProperty("patrol_points")]
    public List<Vector2> PatrolPoints { get; set; } = [];

    [JsonProperty("advance_points")]
    public List<Vector2> AdvancePoints { get; set; } = [];

    /// <summary>A good place for a mine or a turret.</summary>
    [Serializable]
    public sealed class TrapPoint : PointWithTeam
    {
        public float Radius { get; set; }
    }
}

/// <summary>A place on a map, as configurations write it.</summary>
[Serializable]
public class PointModel
{
    [JsonProperty("x")]
    public float X { get; set; }

    [JsonProperty("y")]
    public float Y { get; set; }
}

/// <summary>A place that only some teams use.</summary>
[Serializable]
public class PointWithTeam : PointModel
{
    [JsonProperty("team_mask")]
    public int TeamMask { get; set; }
}
