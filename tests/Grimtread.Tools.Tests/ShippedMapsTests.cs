/*
 * Checks the maps, sceneries and themes of the content tree against each other and against what
 * the tools make of them. Most tests go through Commands.ReadMaps() and find the scenery of a map
 * by its ConfigId. Where a tool generates data, the test repeats that step in memory and compares
 * the result with the stored file. The constructor has to select the content tree first, since the
 * tests take their paths from it.
 */
using Grimtread.Client.Art.Terrain;
using Grimtread.Tools.Authoring;
using Grimtread.Tools.Files;
using Grimtread.Tools.Maps;
using Newtonsoft.Json.Linq;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Engine.UI;
using Vek.Testing;

namespace Grimtread.Tools.Tests;

/// <summary>Checks that generated map data is consistent with the hand-edited maps.</summary>
public sealed class ShippedMapsTests
{
    private const float VehicleRoom = 1.8f;

    // Single-player maps, which are not symmetric.
    private static readonly string[] Lopsided = ["map_tutorial_controls", "map_tank_demo_1"];

    /// <summary>
    /// Obstacles with one of these looks must have IgnoreShooting set, and those with another look
    /// must not. A new look that is low has to be added here.
    /// </summary>
    private static readonly ObstacleLook[] LowLooks =
        [ObstacleLook.Sandbags, ObstacleLook.Hedgehog, ObstacleLook.Tyres, ObstacleLook.Water];

    public ShippedMapsTests() => Assert.True(ContentTree.Use());

    [Fact]
    public void The_far_half_of_a_map_is_the_copy_of_the_near_one()
    {
        var file = ContentTree.Read(ContentTree.ConfigPath("map.json"));
        foreach (var (key, config) in Commands.ReadMaps().Where(map => !Lopsided.Contains(map.Key)))
        {
            var map = (JObject)file["data"]![key]!;
            var scenery = ContentTree.Read(MapScenery.PathOf(config.ConfigId));
            // Complete works on the two objects themselves, so their text is taken beforehand. A
            // map whose far half is already right must come out unchanged, down to the order of
            // its keys.
            var (mapBefore, sceneryBefore) = (ReadableJson.Write(map), ReadableJson.Write(scenery));
            MapMirror.Complete(map, scenery);
            Assert.Equal(mapBefore, ReadableJson.Write(map));
            Assert.Equal(sceneryBefore, ReadableJson.Write(scenery));
        }
    }

    /// <summary>
    /// The data is generated again and compared character by character, so a difference in layout
    /// counts too.
    /// </summary>
    [Fact]
    public void Navigation_data_is_up_to_date() => Assert.True(
        Commands.MakeNavigation() == File.ReadAllText(ContentTree.ConfigPath("navi.json")),
        "navi.json is older than the maps: run the command \"navigation\" of the tools");

    [Fact]
    public void Every_obstacle_has_one_look_and_lets_shots_pass_if_it_looks_low()
    {
        foreach (var (key, map) in Commands.ReadMaps())
        {
            var scenery = SceneFiles.ReadScenery(map.ConfigId);
            // Turns the lists of ids for each look into one look for each id. An id that stands
            // under two looks makes ToDictionary throw.
            var looks = scenery.Looks.SelectMany(look => look.Value.Select(id => (id, look.Key))).ToDictionary();
            var obstacles = (map.StaticObstacles ?? []).Concat(map.DynamicObstacles).ToList();
            // With equal counts and a look found for each obstacle below, no look is left over for
            // an obstacle that the map lacks. The key is compared only to name the map in a
            // failure.
            Assert.Equal((key, obstacles.Count), (key, looks.Count));
            Assert.All(obstacles, obstacle => Assert.Equal(LowLooks.Contains(looks[obstacle.ObstacleId]), obstacle.IgnoreShooting));
        }
    }

    [Fact]
    public void Sceneries_and_themes_have_no_misspelt_key()
    {
        // Pairs each file with the type whose settings are its valid keys. Two maps with the same
        // scenery path would make ToDictionary throw.
        var files = Commands.ReadMaps().Values.ToDictionary(map => MapScenery.PathOf(map.ConfigId), _ => typeof(MapScenery));
        files.Add(ContentFiles.PathOf("maps", "themes.json"), typeof(Dictionary<string, MapTheme>));
        var misspelt =
            from file in files
            from key in UnknownKeys.Find(ContentTree.Read(file.Key), file.Value)
            select $"{Path.GetFileName(file.Key)}, {key}: there is no such setting";

        Assert.True(!misspelt.Any(), string.Join('\n', misspelt));
    }

    [Fact]
    public void Forests_stand_on_free_ground()
    {
        foreach (var (key, map) in Commands.ReadMaps())
        {
            var scenery = SceneFiles.ReadScenery(map.ConfigId);
            var ground = new MapGround(map, scenery);
            // Only the middle of the rectangle around a forest is tested, not its outline, so
            // trees may come close to obstacles at the edge.
            var middles = scenery.Forests.Select(outline => Rect.Around(outline).center);
            Assert.All(middles, middle => Assert.True(ground.Clearance(middle) > VehicleRoom, $"{key}: {middle}"));
        }
    }

    [Fact]
    public void A_preview_shows_the_whole_map()
    {
        var map = Commands.ReadMaps()["map_control_sectors_01"];
        using var editor = new MapFiles().Open(map.ConfigId);
        var image = Sprite.FromSvg("map", MapPreview.Draw(editor));
        Assert.Equal(map.WorldBoundary.width / map.WorldBoundary.height, image.Size.x / image.Size.y, 0.01f);

        // The colour near one corner is taken as that of the cliff. The opposite corner must show
        // it too and the middle must not, so an image of a single colour fails as well as one
        // whose far corner shows something else.
        var cliff = image.PixelAt(5, 5);
        var (x, y) = ((int)image.Size.x / 2, (int)image.Size.y / 2);
        Assert.NotEqual(cliff, image.PixelAt(x, y));
        Assert.Equal(cliff, image.PixelAt((int)image.Size.x - 5, (int)image.Size.y - 5));
    }
}
