using Grimtread.Model.Maps;
using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Grimtread.Client.Art.Terrain;

/// <summary>
/// The client-only data of a map: forests, mud, bumps, roads and the look of each obstacle. The obstacles themselves are in the map's
/// configuration, which the server reads too. Each map scene has one file in content/maps.
/// </summary>
[Serializable]
public sealed class MapScenery
{
    private const string Folder = "maps";

    [JsonProperty("ground")]
    public GroundType Ground { get; set; }

    /// <summary>Roads from one end of the map to the other, each as wide as three vehicles.</summary>
    [JsonProperty("lanes")]
    public List<Vector2[]> Lanes { get; set; } = [];

    /// <summary>Outlines of woods, in which vehicles are hidden.</summary>
    [JsonProperty("forests")]
    public List<Vector2[]> Forests { get; set; } = [];

    /// <summary>Soft ground, which slows vehicles down and lets them slide.</summary>
    [JsonProperty("mud")]
    public List<Puddle> Mud { get; set; } = [];

    [JsonProperty("hummocks")]
    public List<Bump> Hummocks { get; set; } = [];

    /// <summary>The obstacles of each kind, by their ids.</summary>
    [JsonProperty("looks")]
    public Dictionary<ObstacleLook, short[]> Looks { get; set; } = [];

    /// <summary>The waypoints of the first battle, in order.</summary>
    [JsonProperty("tutorial_points")]
    public List<Vector2> TutorialPoints { get; set; } = [];

    public static string PathOf(MapConfig.Identifier map) => ContentFiles.PathOf(Folder, MapConfig.GetMapScene(map) + ".json");

    /// <summary>Loads the map's scenery. Throws when the file is missing or damaged.</summary>
    public static MapScenery Load(MapConfig.Identifier map) =>
        JsonSettings.ReadContent<MapScenery>(File.ReadAllText(PathOf(map))) ?? throw new JsonException($"{PathOf(map)} is empty");

    [Serializable]
    public sealed class Puddle
    {
        [JsonProperty("center")]
        public Vector2 Center { get; set; }

        [JsonProperty("radius")]
        public float Radius { get; set; }
    }

    /// <summary>A low ridge across a road; vehicles drive over it.</summary>
    [Serializable]
    public sealed class Bump
    {
        [JsonProperty("center")]
        public Vector2 Center { get; set; }

        [JsonProperty("size")]
        public Vector2 Size { get; set; }

        /// <summary>Degrees, counter-clockwise.</summary>
        [JsonProperty("angle")]
        public float Angle { get; set; }

        [JsonProperty("height")]
        public float Height { get; set; }
    }
}
