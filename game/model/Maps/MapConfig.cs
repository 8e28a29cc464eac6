using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;

namespace Grimtread.Model.Maps;

/// <summary>One battle map: its team sizes and times, and all positions that the battle rules need.</summary>
[Serializable]
public sealed partial class MapConfig
{
    [DictionaryKey]
    public Identifier ConfigId { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("minimap")]
    public MinimapType Minimap { get; set; }

    [JsonProperty("team_size")]
    public int TeamSize { get; set; } = 5;

    [JsonProperty("max_players")]
    public int MaxPlayers { get; set; } = 10;

    /// <summary>Seconds until a destroyed vehicle returns. A mode's own <c>player_respawn_time</c> in game.json replaces it.</summary>
    [JsonProperty("respawn_time")]
    public int RespawnTime { get; set; } = 5;

    /// <summary>Length of a round in seconds, without the opening camera flight.</summary>
    [JsonProperty("round_time")]
    public int RoundTime { get; set; } = 180;

    [JsonProperty("spawn_points")]
    public List<SpawnPoint> SpawnPoints { get; set; } = [];

    [JsonProperty("chest_points")]
    public List<ChestPoint> Chests { get; set; } = [];

    [JsonProperty("obstacles")]
    public List<ObstacleConfig>? StaticObstacles { get; set; }

    [JsonProperty("obstacles_dynamic")]
    public List<DynamicObstacleConfig> DynamicObstacles { get; set; } = [];

    [JsonProperty("control_points")]
    public List<ControlPoint>? ControlPoints { get; set; }

    [JsonProperty("sectors")]
    public List<Sector> Sectors { get; set; } = [];

    /// <summary>The map's lower left corner.</summary>
    [JsonProperty("map_size_aa")]
    public Vector2 MapSizeAA { get; set; }

    /// <summary>The map's upper right corner.</summary>
    [JsonProperty("map_size_bb")]
    public Vector2 MapSizeBB { get; set; }

    [JsonProperty("world_boundary")]
    public Rect WorldBoundary { get; set; }

    [JsonProperty("camera_min_pos")]
    public Vector2 CameraMinPos { get; set; } = new(0, -22);

    [JsonProperty("camera_max_pos")]
    public Vector2 CameraMaxPos { get; set; } = new(0, 22);

    [JsonProperty("game_modifier")]
    public Dictionary<GameModifier, GameModifierConfig>? GameModifier { get; set; }

    /// <summary>The points at which resources drop in resource hunting.</summary>
    [JsonProperty("resource_points")]
    public List<ResourcePoint>? ResourcePoints { get; set; }

    /// <summary>The teams' bases in the base destroy mode.</summary>
    [JsonProperty("radar_points")]
    public List<RadarPoint>? RadarPoints { get; set; }

    /// <summary>Returns the name of the map's scene.</summary>
    public static string GetMapScene(Identifier mapIdentifier) => mapIdentifier switch
    {
        Identifier.TutorialControls => "scene_map_tutorial_controls",
        Identifier.ControlSectors01 => "scene_map_01",
        Identifier.ControlSectors02 => "scene_map_02",
        Identifier.Trial => "map_tank_demo_01",
        Identifier.TeamDeathMatch01 => "scene_map_team_death_match_01",
        Identifier.BattleRoyal01 => "scene_map_battle_royal_01",
        Identifier.ControlSectorsTutorial => "scene_map_tutorial_battle",
        Identifier.BattleIO01 => "scene_map_battle_io_01",
        _ => throw new ArgumentOutOfRangeException(nameof(mapIdentifier), mapIdentifier, "this map has no scene"),
    };
}
