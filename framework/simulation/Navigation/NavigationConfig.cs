using Newtonsoft.Json;
using Vek.Core.Geometry;

namespace Vek.Simulation.Navigation;

/// <summary>A map's navigation data for bots.</summary>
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

    /// <summary>A suggested position for a mine or turret.</summary>
    [Serializable]
    public sealed class TrapPoint : PointWithTeam
    {
        public float Radius { get; set; }
    }
}

/// <summary>A map position in a config file.</summary>
[Serializable]
public class PointModel
{
    [JsonProperty("x")]
    public float X { get; set; }

    [JsonProperty("y")]
    public float Y { get; set; }
}

/// <summary>A map position that applies only to the teams in its mask.</summary>
[Serializable]
public class PointWithTeam : PointModel
{
    [JsonProperty("team_mask")]
    public int TeamMask { get; set; }
}
