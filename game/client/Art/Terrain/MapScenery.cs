using Grimtread.Model.Maps;
using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Grimtread.Client.Art.Terrain;

/// <summary>
/// What a map is to the players' program alone: where vehicles hide, slip and bounce, where the roads run, and what each obstacle looks
/// like. The rules of battle know the obstacles themselves from the map's configuration. One file in content/maps for each map's scene.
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

    /// <summary>The places to which the first battle leads a new player, in their order.</summary>
    [JsonProperty("tutorial_points")]
    public List<Vector2> TutorialPoints { get; set; } = [];

    public static string PathOf(MapConfig.Identifier map) => ContentFiles.PathOf(Folder, MapConfig.GetMapScene(map) + ".json");

    /// <summary>A missing or damaged file is the caller's trouble: without its scenery a map can't be shown.</summary>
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
