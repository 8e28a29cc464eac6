/*
 * Checks that MapConfigStorage turns a map's JSON text into typed points, areas and modifiers, and
 * that MapConfig links map identifiers to scene names. The first test loads one map, compares
 * values from its sections and then captures the log to check failed modifier lookups. The second
 * needs no loaded file.
 */
using Grimtread.Model.Maps;
using Vek.Testing;

namespace Grimtread.Model.Tests.Maps;

public sealed class MapConfigTests
{
    [Fact]
    public void A_map_file_defines_all_points_of_a_map()
    {
        var maps = ConfigFiles.Load<MapConfigStorage>(
            """
            {"map_battle_io_01": {
                "world_boundary": {"x": -30, "y": -40, "width": 60, "height": 80},
                "spawn_points": [{"x": 1, "y": 2, "angle": 180, "team_mask": 1, "team_mode": "couple"}],
                "chest_points": [{"x": 3, "y": 4, "chest_type": "chest", "game_mode": "battle_royal"}],
                "obstacles": [{"id": 1, "type": "circle", "radius": 2, "center": {"x": 5, "y": 6}}],
                "sectors": [{"sector_id": 2, "vertices": [{"x": 0, "y": 0}, {"x": 1, "y": 0}, {"x": 0, "y": 1}]}],
                "game_modifier": {"item_rage": {"capacity": 3, "zones": [{"points": [{"x": 7}]}]}}}}
            """);

        var map = maps.GetCopyOfConfig(MapConfig.Identifier.BattleIO01)!;
        // maxY is derived from the file's values: y -40 plus height 80 gives 40.
        Assert.Equal((MapConfig.Identifier.BattleIO01, 40), (map.ConfigId, map.WorldBoundary.maxY));
        Assert.Equal((1, TeamMode.Couple), (map.SpawnPoints[0].TeamIndex, map.SpawnPoints[0].TeamMode));
        Assert.Equal((ChestType.Chest, GameMode.BattleRoyal), (map.Chests[0].ChestType, map.Chests[0].GameMode));
        Assert.Equal(6, map.StaticObstacles![0].CenterPosition.y);
        Assert.Equal(3, map.Sectors[0].Vertices.Length);

        // Capture starts after loading, so the expected lines come from the lookups alone. The
        // successful one logs nothing; a known map without the modifier and a map absent from the
        // file each return null with their own error.
        using var log = new LogCapture();
        Assert.Equal(7, maps.GetGameModifierConfig(map.ConfigId, GameModifier.ItemRage)!.Zones[0].Points[0].X);
        Assert.Null(maps.GetGameModifierConfig(map.ConfigId, GameModifier.ItemHealing));
        Assert.Null(maps.GetGameModifierConfig(MapConfig.Identifier.Trial, GameModifier.ItemRage));
        Assert.Equal(
            [
                "[Error] map config :: no config for game modifier = ItemHealing in map = BattleIO01",
                "[Error] map config :: no config for map = Trial",
            ],
            log.Lines);
    }

    [Fact]
    public void Every_map_has_a_scene_that_shows_it()
    {
        // Range takes a start and a count, so this covers identifiers 4 to 11 in the order of the
        // expected names.
        Assert.Equal(
            [
                "scene_map_tutorial_controls", "scene_map_01", "scene_map_02", "map_tank_demo_01", "scene_map_team_death_match_01",
                "scene_map_battle_royal_01", "scene_map_tutorial_battle", "scene_map_battle_io_01",
            ],
            Enumerable.Range(4, 8).Select(map => MapConfig.GetMapScene((MapConfig.Identifier)map)));
        // 3 lies just below the identifiers covered above and checks the lower edge.
        Assert.Throws<ArgumentOutOfRangeException>("mapIdentifier", () => MapConfig.GetMapScene((MapConfig.Identifier)3));
    }
}
