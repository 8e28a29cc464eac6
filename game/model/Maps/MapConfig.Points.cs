using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Simulation.Navigation;

namespace Grimtread.Model.Maps;

public partial class MapConfig
{
    /// <summary>The position and heading at which a vehicle spawns.</summary>
    [Serializable]
    public sealed class SpawnPoint
    {
        [JsonProperty("x")]
        public float X { get; set; }

        [JsonProperty("y")]
        public float Y { get; set; }

        /// <summary>Heading in degrees; 0 faces up the map.</summary>
        [JsonProperty("angle")]
        public float Angle { get; set; }

        /// <summary>A single team index, although the JSON key says "mask".</summary>
        [JsonProperty("team_mask")]
        public int TeamIndex { get; set; }

        [JsonProperty("team_mode")]
        public TeamMode TeamMode { get; set; }

        [JsonProperty("sector_id")]
        public int SectorId { get; set; }
    }

    [Serializable]
    public sealed class ChestPoint : PointModel
    {
        [JsonProperty("chest_type")]
        public ChestType ChestType { get; set; }

        [JsonProperty("collectable_type")]
        public CollectableType CollectableType { get; set; } = CollectableType.Booster;

        /// <summary>The only mode in which the chest spawns, or Undefined for all. Ignored for boosters.</summary>
        [JsonProperty("game_mode")]
        public GameMode GameMode { get; set; } = GameMode.Undefined;

        [JsonProperty("angle")]
        public float Angle { get; set; }
    }

    [Serializable]
    public sealed class RadarPoint : PointWithTeam
    {
        [JsonProperty("angle")]
        public float Angle { get; set; }
    }

    /// <summary>A point that teams capture for score.</summary>
    [Serializable]
    public sealed class ControlPoint
    {
        [JsonProperty("id")]
        public int Id { get; set; }

        [JsonProperty("position")]
        public Vector2 Position { get; set; }

        [JsonProperty("radius")]
        public float Radius { get; set; }

        /// <summary>Capture progress that one vehicle adds per period.</summary>
        [JsonProperty("capture_value_step")]
        public float CaptureValueStep { get; set; }

        /// <summary>The capture period in milliseconds.</summary>
        [JsonProperty("capture_period")]
        public long CapturePeriod { get; set; }

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("return_sleep_time")]
        public long ReturnSleepTime { get; set; }

        [JsonProperty("score_per_point")]
        public int ScorePerPoint { get; set; } = 10;
    }

    /// <summary>An area of the map that a team can own.</summary>
    [Serializable]
    public sealed class Sector
    {
        [JsonProperty("sector_id")]
        public int SectorId { get; set; }

        [JsonProperty("vertices")]
        public Vector2[] Vertices { get; set; } = [];
    }

    [Serializable]
    public sealed class ResourcePoint
    {
        [JsonProperty("x")]
        public float X { get; set; }

        [JsonProperty("y")]
        public float Y { get; set; }

        [JsonProperty("max_radius")]
        public float MaxRadius { get; set; }

        [JsonProperty("min_radius")]
        public float MinRadius { get; set; }

        /// <summary>Direction of the drop in degrees.</summary>
        [JsonProperty("direction_angle")]
        public float DirectionAngle { get; set; } = 90;

        [JsonProperty("spread_angle")]
        public float SpreadAngle { get; set; } = 45;

        [JsonProperty("visualize")]
        public bool Visualize { get; set; }
    }

    /// <summary>
    /// The spawn zones of a game modifier on this map, and the points within them. A capacity limits the entities present at once, and an
    /// amount those added per spawn round.
    /// </summary>
    [Serializable]
    public sealed class GameModifierConfig
    {
        /// <summary>Milliseconds between two spawns.</summary>
        [JsonProperty("tick_timestamp")]
        public int TickTimestamp { get; set; }

        [JsonProperty("capacity")]
        public int Capacity { get; set; }

        [JsonProperty("zones")]
        public List<GameModifierZone> Zones { get; set; } = [];

        /// <summary>The number of randomly chosen zones per spawn round.</summary>
        [JsonProperty("affected_zones")]
        public int AffectedZones { get; set; }
    }

    [Serializable]
    public sealed class GameModifierZone
    {
        [JsonProperty("capacity")]
        public int Capacity { get; set; }

        /// <summary>The maximum number of items that appear at a time.</summary>
        [JsonProperty("amount")]
        public int Amount { get; set; }

        [JsonProperty("points")]
        public List<GameModifierPoint> Points { get; set; } = [];
    }

    [Serializable]
    public sealed class GameModifierPoint
    {
        [JsonProperty("capacity")]
        public int Capacity { get; set; }

        [JsonProperty("amount")]
        public int Amount { get; set; }

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("radius")]
        public float Radius { get; set; }

        [JsonProperty("x")]
        public float X { get; set; }

        [JsonProperty("y")]
        public float Y { get; set; }
    }
}
