using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Navigation;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Model.Tests.Content;

/// <summary>Validates that maps are playable and that bots can navigate them.</summary>
internal static class MapChecks
{
    // Coordinates are sent as two bytes each.
    private const float FarthestPosition = 350;

    public static IEnumerable<string> FindMistakes()
    {
        foreach (var mistake in ScriptedBots())
            yield return mistake;

        foreach (var id in Application.Get<MapConfigStorage>().GetKeys())
        {
            var map = Application.Get<MapConfigStorage>().GetConfig(id)!;
            var mistakes = Application.Get<NavigationConfigStorage>().GetConfig(id) is { MapPassabilityConfig: not null } navigation
                ? Border(map).Concat(PeerSlots(map, navigation)).Concat(Reachability(map, navigation))
                : ["navi.json doesn't know it"];
            foreach (var mistake in mistakes)
                yield return $"{id.GetJsonPropertyName()}: {mistake}";
        }
    }

    /// <summary>Returns whether the map has the objects that the game mode requires.</summary>
    public static bool Suits(GameMode mode, MapConfig? map) => map != null && mode switch
    {
        GameMode.ControlPoints => map.ControlPoints is { Count: > 0 } && HasTwoTeams(map),
        GameMode.ControlSectors or GameMode.ControlSectorsTutorial => map.ControlPoints is { Count: > 0 } points && HasTwoTeams(map)
            && points.TrueForAll(point => map.Sectors.Exists(sector => sector.SectorId == point.Id)),
        GameMode.BaseDestroy => map.RadarPoints is { Count: 2 } && HasTwoTeams(map),
        GameMode.ResourceHunting => map.ResourcePoints is { Count: > 0 } && HasTwoTeams(map),
        GameMode.TeamDeathmatch => HasTwoTeams(map),
        GameMode.BattleRoyal => map.SpawnPoints.Count >= map.MaxPlayers && map.Chests.Exists(chest => chest.GameMode == mode),
        _ => map.SpawnPoints.Count > 0,
    };

    private static bool HasTwoTeams(MapConfig map) =>
        ((int[])[1, 2]).All(team => map.SpawnPoints.Count(point => point.TeamIndex == team) >= map.TeamSize);

    private static IEnumerable<string> Border(MapConfig map)
    {
        var (min, max) = (map.WorldBoundary.min, map.WorldBoundary.max);
        if (((float[])[min.x, min.y, max.x, max.y]).Any(side => MathF.Abs(side) > FarthestPosition))
            yield return $"its border lies beyond {FarthestPosition}";

        if (min != map.MapSizeAA || max != map.MapSizeBB)
            yield return "its corners aren't those of its border";

        var ids = (map.StaticObstacles ?? []).Concat(map.DynamicObstacles).Select(obstacle => obstacle.ObstacleId).ToList();
        if (ids.Distinct().Count() < ids.Count || ids.Exists(id => id < 1))
            yield return "two obstacles share an id, or one has none";
    }

    /// <summary>Checks that every spawn point and objective has room for a vehicle.</summary>
    private static IEnumerable<string> PeerSlots(MapConfig map, NavigationConfig navigation)
    {
        var ground = new MapPassability(navigation.MapPassabilityConfig!);
        foreach (var (name, place) in Starts(map).Concat(Aims(map)))
        {
            if (!ground.IsInside(place))
                yield return $"{name} lies outside of the border";
            else if (!ground.IsPassable(place))
                yield return $"{name} lies where nobody can drive";
        }

        if (!navigation.PatrolPoints.Concat(navigation.AdvancePoints).Concat(navigation.HidePoints).All(ground.IsPassable))
            yield return "a point for bots lies where nobody can drive";

        if (navigation.PatrolPoints.Count == 0 || navigation.AdvancePoints.Count == 0 || navigation.HidePoints.Count == 0)
            yield return "bots find nothing to do";
    }

    /// <summary>Checks that all spawn points and objectives are reachable from the first spawn point.</summary>
    private static IEnumerable<string> Reachability(MapConfig map, NavigationConfig navigation)
    {
        var ground = new MapPassability(navigation.MapPassabilityConfig!);
        var (start, from) = Starts(map).First();
        var reached = Reach(ground, ground.GetSector(from));
        return Aims(map).Concat(Starts(map)).Where(aim => !reached.Contains(ground.GetSector(aim.Place)))
            .Select(aim => $"no way leads from {start} to {aim.Name}");
    }

    private static HashSet<PassabilitySector> Reach(MapPassability ground, PassabilitySector start)
    {
        var reached = new HashSet<PassabilitySector> { start };
        var next = new Stack<PassabilitySector>([start]);
        while (next.TryPop(out var sector))
        {
            foreach (var neighbor in ground.GetNeighbors(sector))
            {
                var isBeside = neighbor.IndexX == sector.IndexX || neighbor.IndexY == sector.IndexY;
                if (isBeside && neighbor.IsPassable && reached.Add(neighbor))
                    next.Push(neighbor);
            }
        }

        return reached;
    }

    /// <summary>Checks the bot positions that game.json defines for the tutorial and the shooting range.</summary>
    private static IEnumerable<string> ScriptedBots()
    {
        var game = GameConfigStorage.ConfigModel;
        var canyon = Ground(MapConfig.Identifier.TutorialControls);
        foreach (var bot in game.Tutorial.Bots.Where(bot => canyon?.IsPassable(Place(bot.SpawnPoint!), Place(bot.FinishPoint!)) == false))
            yield return $"tutorial: something stands in the way of bot {bot.Identifier}";

        var range = Ground(MapConfig.Identifier.Trial);
        foreach (var bot in game.Trial.Bots ?? [])
        {
            if (!bot.PatrolPoints.Prepend(bot.SpawnPoint!).All(point => range?.IsPassable(Place(point)) != false))
                yield return $"trial: bot {bot.Identifier} can't drive where it should";
        }
    }

    private static MapPassability? Ground(MapConfig.Identifier map) =>
        Application.Get<NavigationConfigStorage>().GetConfig(map)?.MapPassabilityConfig is { } ground ? new MapPassability(ground) : null;

    private static Vector2 Place(MapConfig.SpawnPoint point) => new(point.X, point.Y);

    private static IEnumerable<(string Name, Vector2 Place)> Starts(MapConfig map) =>
        map.SpawnPoints.Select((point, i) => ($"spawn point {i + 1}", Place(point)));

    private static IEnumerable<(string Name, Vector2 Place)> Aims(MapConfig map) =>
    [
        .. (map.ControlPoints ?? []).Select(point => ($"control point {point.Id}", point.Position)),
        .. map.Chests.Index()
            // Obstacles for wave-mode bots.
            .Where(chest => map.ConfigId != MapConfig.Identifier.BattleIO01 || chest.Item.ChestType != ChestType.Chest)
            .Select(chest => ($"chest point {chest.Index + 1}", new Vector2(chest.Item.X, chest.Item.Y))),
        .. (map.RadarPoints ?? []).Select((radar, i) => ($"radar point {i + 1}", new Vector2(radar.X, radar.Y))),
        .. (map.ResourcePoints ?? []).Select((point, i) => ($"resource point {i + 1}", new Vector2(point.X, point.Y))),
    ];
}
