using Grimtread.Model.Maps;
using Newtonsoft.Json.Linq;
using Vek.Core.Geometry;

namespace Grimtread.Tools.Maps;

/// <summary>
/// Makes a map point-symmetric: the half with negative y is kept and the other is replaced by its copy, rotated by 180 degrees. Only one
/// half needs editing. Entries at the exact center are not duplicated.
/// </summary>
public static class MapMirror
{
    private const int MirroredSectors = 4;

    private static readonly string[] PointLists =
        ["spawn_points", "chest_points", "control_points", "sectors", "resource_points", "radar_points"];

    /// <param name="map">The map's entry in map.json.</param>
    /// <param name="scenery">The file of its scene.</param>
    public static void Complete(JObject map, JObject scenery)
    {
        var teams = Number(map, "max_players", new MapConfig().MaxPlayers) / Number(map, "team_size", new MapConfig().TeamSize);
        foreach (var list in PointLists)
            MirrorList(map[list], entry => TurnTeam(entry, teams));

        foreach (var list in (string[])["forests", "mud", "hummocks"])
            MirrorList(scenery[list], _ => { });

        MirrorObstacles(map, scenery);
        MirrorLanes(scenery["lanes"] as JArray ?? []);
    }

    private static void MirrorList(JToken? token, Action<JObject> adapt)
    {
        if (token is not JArray list)
            return;

        var near = list.Where(entry => IsNear(Center(entry))).ToList();
        var far = near.Where(entry => !IsCenter(Center(entry))).Select(Turn).ToList();
        far.OfType<JObject>().ToList().ForEach(adapt);
        list.ReplaceAll(near.Concat(far));
    }

    /// <summary>Mirrors the obstacles and renumbers them consecutively. Each copy gets the look of its original.</summary>
    private static void MirrorObstacles(JObject map, JObject scenery)
    {
        var looks = ((JObject)scenery["looks"]!).Properties()
            .SelectMany(look => look.Value.Select(id => ((int)id, look.Name))).ToDictionary();
        var newLooks = new SortedDictionary<int, string>();
        var lastId = 0;
        foreach (var list in (string[])["obstacles", "obstacles_dynamic"])
        {
            if (map[list] is not JArray obstacles)
                continue;

            var near = obstacles.Cast<JObject>().Where(obstacle => IsNear(Center(obstacle))).ToList();
            var all = near.Concat(near.Where(obstacle => !IsCenter(Center(obstacle))).Select(obstacle => (JObject)Turn(obstacle))).ToList();
            foreach (var obstacle in all)
            {
                var look = looks[(int)obstacle["id"]!];
                obstacle["id"] = ++lastId;
                newLooks.Add(lastId, look);
            }

            obstacles.ReplaceAll(all);
        }

        scenery["looks"] = new JObject(
            newLooks.GroupBy(pair => pair.Value, pair => pair.Key).Select(look => new JProperty(look.Key, look)));
    }

    /// <summary>Completes each lane with the rotated, reversed near half of its opposite: the first with the last, and so on.</summary>
    private static void MirrorLanes(JArray lanes)
    {
        var near = lanes.Select(lane => lane.TakeWhile(point => IsNear(Center(point))).ToList()).ToList();
        var far = near.Select(lane => lane.Where(point => !IsCenter(Center(point))).Select(Turn).Reverse()).Reverse();
        lanes.ReplaceAll(near.Zip(far, (start, end) => new JArray(start.Concat(end))));
    }

    private static JToken Turn(JToken token)
    {
        var copy = token.DeepClone();
        if (copy is JArray points)
            return new JArray(points.Select(Turn));

        foreach (var name in (string[])["x", "y"])
        {
            if (copy[name] is { } number)
                copy[name] = 0 - (double)number;
        }

        foreach (var name in (string[])["center", "position", "vertices"])
        {
            if (copy[name] is { } place)
                copy[name] = Turn(place);
        }

        if (copy["angle"] is { } angle)
            copy["angle"] = (double)angle > 0 ? (double)angle - 180 : (double)angle + 180;

        return copy;
    }

    /// <summary>Swaps a mirrored entry's team and sector id for their counterparts on the opposite side.</summary>
    private static void TurnTeam(JObject entry, int teams)
    {
        if (teams > 1 && entry["team_mask"] is { } team && (int)team > 0)
            entry["team_mask"] = ((int)team - 1 + teams / 2) % teams + 1;

        foreach (var name in (string[])["id", "sector_id"])
        {
            if (entry[name] is { } sector && (int)sector is >= 1 and <= MirroredSectors)
                entry[name] = MirroredSectors + 1 - (int)sector;
        }
    }

    private static bool IsNear(Vector2 point) => point.y < 0 || (point.y == 0 && point.x <= 0);

    private static bool IsCenter(Vector2 point) => point is { x: 0, y: 0 };

    /// <summary>Returns an entry's position: its point, or the center of its outline's bounding box.</summary>
    private static Vector2 Center(JToken entry)
    {
        var place = entry is JArray ? entry : entry["center"] ?? entry["position"] ?? entry["vertices"] ?? entry;
        return place is JArray outline
            ? Rect.Around([.. outline.Select(Center)]).center
            : new Vector2((float?)place["x"] ?? 0, (float?)place["y"] ?? 0);
    }

    private static int Number(JObject map, string name, int otherwise) => (int?)map[name] ?? otherwise;
}
