/*
 * Checks loading of navigation data, path search around walls and obstacles, and the search for a
 * free position. Init must come first in each test: it takes an optional function that tells
 * whether something blocks the way between two points, and a config with the map. Small maps are
 * drawn as text through AsciiMaps, and FindPath returns the points as text for comparison.
 */
using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Navigation;
using Path = Vek.Simulation.Navigation.Path;

namespace Vek.Simulation.Tests.Navigation;

public sealed class NavigationSystemTests
{
    private readonly NavigationSystem _navigation = new();

    [Fact]
    public void A_passability_map_is_loaded_from_its_file()
    {
        // "Radius" is capitalized while the other keys are in snake case; both spellings must be
        // understood.
        const string File = """
            {"map_passability":{"boundary":{"x":0.0,"y":0.0,"width":10.0,"height":10.0},"sector_size":{"x":5.0,"y":5.0},"data":"/wD//w=="},
             "mines_points":[{"Radius":2.0,"team_mask":3,"x":1.0,"y":2.0}],"hide_points":[{"x":3.0,"y":4.0}]}
            """;
        var config = JsonConvert.DeserializeObject<NavigationConfig>(File, JsonSettings.AutoSettings)!;
        _navigation.Init(null, config);

        var mine = Assert.Single(config.MinePoints);
        Assert.Equal((1f, 2f, 3, 2f), (mine.X, mine.Y, mine.TeamMask, mine.Radius));
        Assert.Equal([new Vector2(3, 4)], config.HidePoints);
        Assert.True(_navigation.IsPassable(new Vector2(7, 7)));
        // Points on the boundary are not passable: (10, 10) is a corner of the sector that
        // contains the passable (7, 7).
        Assert.All([new(2, 7), new(10, 10), new(0, 5)], (Vector2 point) => Assert.False(_navigation.IsPassable(point)));
        // No property with "Valid" in its name may end up in the saved file.
        Assert.DoesNotContain("Valid", JsonConvert.SerializeObject(config, JsonSettings.AutoSettings));
    }

    /// <summary>
    /// A straight path has only its two ends. Otherwise the exact start and end enclose the centers
    /// of the sectors where it turns, so a start that is itself a center, such as (0.5; 0.5),
    /// appears twice.
    /// </summary>
    [Theory]
    [InlineData("...../...../.....", 0.5f, 4.5f, "(0.5; 0.5) (4.5; 0.5)")]
    [InlineData("...../..#../..#..", 0.5f, 4.5f, "(0.5; 0.5) (0.5; 0.5) (2.5; 2.5) (4.5; 0.5) (4.5; 0.5)")]
    [InlineData("...../..#../#.#..", 0.9f, 4.5f, "(0.9; 0.5) (0.5; 1.5) (2.5; 2.5) (4.5; 0.5) (4.5; 0.5)")] // out of a wall
    public void A_path_is_straight_or_turns_where_it_must(string map, float fromX, float toX, string expected)
    {
        Init(map);
        Assert.Equal(expected, FindPath(fromX, toX));
    }

    [Fact]
    public void Paths_avoid_a_dynamic_obstacle_until_it_is_removed()
    {
        // The wall leaves one gap at the bottom and one at the top, equally far from y = 2.5. The
        // path prefers the bottom one until the barrel closes it.
        Init("......./...#.../...#.../...#.../.......");
        Assert.Contains("(3.5; 0.5)", FindPath(0.5f, 6.5f, y: 2.5f));
        var barrel = new Circle(new Vector2(3.5f, 0.5f), 0.5f);

        _navigation.AddDynamicObstacleToMap(barrel);
        Assert.Contains("(3.5; 4.5)", FindPath(0.5f, 6.5f, y: 2.5f));
        _navigation.RemoveDynamicObstacleToMap(barrel);

        Assert.Contains("(3.5; 0.5)", FindPath(0.5f, 6.5f, y: 2.5f));
    }

    [Fact]
    public void Obstacles_block_a_path_where_the_ground_is_passable()
    {
        // The config has no map, so only this function can block the way. The path is then just
        // its two ends, whatever lies between them.
        _navigation.Init((from, to) => from.x < 2 && to.x > 2, new NavigationConfig());

        Assert.True(_navigation.IsPassable(new Vector2(0, 0), new Vector2(1, 0), isPrecise: false));
        Assert.False(_navigation.IsPassable(new Vector2(0, 0), new Vector2(3, 0), isPrecise: false));
        Assert.Equal("(0; 0.5) (3; 0.5)", FindPath(0, 3));
    }

    [Fact]
    public void A_search_for_a_free_position_finds_the_only_one_or_stays()
    {
        Init("#####/#####/#####/#####/####.");
        // The only free sector is two columns and two rows away and is found, as its center. From
        // (1.5, 2.5) it is three columns away, out of reach, so the position comes back unchanged.
        Assert.Equal(new Vector2(4.5f, 0.5f), _navigation.CheckNearPassability(new Vector2(2.5f, 2.5f)));
        Assert.Equal(new Vector2(1.5f, 2.5f), _navigation.CheckNearPassability(new Vector2(1.5f, 2.5f)));
    }

    /// <summary>
    /// The parts are 5 (a 3-4-5 triangle) and 6 long.
    /// </summary>
    [Fact]
    public void A_path_reports_its_length() =>
        Assert.Equal(11, new Path { Points = [new(0, 0), new(3, 4), new(3, 10)] }.Lenght);

    private void Init(string map) => _navigation.Init(null, new NavigationConfig { MapPassabilityConfig = AsciiMaps.Draw(map) });

    private string FindPath(float fromX, float toX, float y = 0.5f) =>
        string.Join(' ', _navigation.GetPathAstar(new Vector2(fromX, y), new Vector2(toX, y)).Points);
}
