using System.Globalization;
using System.Text;
using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Navigation;
using Vek.Simulation.Obstacles;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Maps;

/// <summary>A map from above, up the map at the top, as vector art: ten dots for a unit.</summary>
public sealed class MapPreview
{
    private const int Scale = 10;
    private const float VehicleWidth = 2.5f;
    private const float VehicleLength = 3.2f;

    private static readonly Dictionary<ObstacleLook, string> Colors = new()
    {
        [ObstacleLook.Cliff] = "#4A4038", [ObstacleLook.Wall] = "#D8C49A", [ObstacleLook.Bricks] = "#A85440",
        [ObstacleLook.Container] = "#3E7C8C", [ObstacleLook.Ruin] = "#8C8478", [ObstacleLook.Rock] = "#7D7468",
        [ObstacleLook.Crates] = "#9C6B3C", [ObstacleLook.Barrels] = "#C0502E", [ObstacleLook.Sandbags] = "#E8DDB8",
        [ObstacleLook.Hedgehog] = "#5C5048", [ObstacleLook.Tyres] = "#33302E", [ObstacleLook.Water] = "#5AA9C4",
        [ObstacleLook.Undefined] = "#FF00FF",
    };

    private readonly StringBuilder _svg = new();
    private readonly Rect _area;

    private MapPreview(Rect area) => _area = area;

    public static string Draw(MapConfig map, MapScenery scenery, NavigationConfig navigation)
    {
        var picture = new MapPreview(map.WorldBoundary);
        picture.DrawGround(scenery, navigation.MapPassabilityConfig!);
        picture.DrawObstacles(map, scenery);
        picture.DrawPoints(map, scenery, navigation);
        var (width, height) = ((int)(map.WorldBoundary.width * Scale), (int)(map.WorldBoundary.height * Scale));
        return $"""<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">{picture._svg}</svg>""";
    }

    private void DrawGround(MapScenery scenery, MapPassabilityConfig passability)
    {
        Add($"""<rect width="100%" height="100%" fill="#C9A877"/>""");
        foreach (var lane in scenery.Lanes)
            Line(lane, $"stroke=\"#B89463\" stroke-width=\"{7 * Scale}\" stroke-linejoin=\"round\" stroke-linecap=\"round\"");

        foreach (var puddle in scenery.Mud)
            Circle(puddle.Center, puddle.Radius, "fill=\"#6B4E34\"");

        foreach (var bump in scenery.Hummocks)
            Rectangle(bump.Center, bump.Size, bump.Angle, "fill=\"#E0C08C\" stroke=\"#B08850\"");

        var map = new MapPassability(passability);
        foreach (var sector in map.Sectors)
        {
            if (!sector.IsPassable)
                Rectangle(sector.Center, map.SectorSize, 0, "fill=\"#8A1C1C\" fill-opacity=\"0.16\"");
        }
    }

    private void DrawObstacles(MapConfig map, MapScenery scenery)
    {
        var looks = scenery.Looks.SelectMany(look => look.Value.Select(id => (id, look.Key))).ToDictionary();
        foreach (var obstacle in (map.StaticObstacles ?? []).Concat(map.DynamicObstacles))
        {
            var look = looks.GetValueOrDefault(obstacle.ObstacleId);
            var (edge, width) = obstacle is DynamicObstacleConfig ? ("#FFD166", 4) : ("#1B1405", 1);
            var dashes = obstacle.IgnoreShooting ? "4 3" : "none";
            var paint = $"fill=\"{Colors[look]}\" stroke=\"{edge}\" stroke-width=\"{width}\" stroke-dasharray=\"{dashes}\"";
            if (obstacle.ShapeType == ShapeType.Circle)
                Circle(obstacle.CenterPosition, obstacle.CircleRadius, paint);
            else
                Rectangle(obstacle.CenterPosition, obstacle.RectSize, Vector2.SignedAngle(Vector2.Up, obstacle.RectUpDirection), paint);
        }

        foreach (var forest in scenery.Forests)
            Add($"""<polygon points="{Points(forest)}" fill="#3F7A35" fill-opacity="0.6" stroke="#24521E" stroke-width="2"/>""");
    }

    private void DrawPoints(MapConfig map, MapScenery scenery, NavigationConfig navigation)
    {
        foreach (var corners in map.Sectors.Select(sector => sector.Vertices))
            Line([.. corners, corners[0]], "stroke=\"#FFFFFF\" stroke-opacity=\"0.5\" stroke-dasharray=\"10 8\" stroke-width=\"2\"");

        foreach (var point in map.ControlPoints ?? [])
            Circle(point.Position, point.Radius, "fill=\"#FFC21A\" fill-opacity=\"0.18\" stroke=\"#FFC21A\" stroke-width=\"3\"");

        Dots(navigation.PatrolPoints, 0.15f, "#FFFFFF");
        Dots(navigation.HidePoints, 0.25f, "#B6F09A");
        Dots(navigation.AdvancePoints, 0.4f, "#2E2A26");
        Dots(navigation.TurretPoints.Select(Place), 0.25f, "#B57BFF");
        foreach (var chest in map.Chests)
        {
            var pickup = chest.CollectableType == CollectableType.Health ? "#7BD88F" : "#FFD166";
            var color = chest.ChestType == ChestType.Chest ? "#B57BFF" : pickup;
            Rectangle(Place(chest), new Vector2(2, 2), chest.Angle, $"fill=\"{color}\" stroke=\"#1B1405\" stroke-width=\"2\"");
        }

        foreach (var point in map.SpawnPoints)
        {
            var at = new Vector2(point.X, point.Y);
            var color = point.TeamIndex == 1 ? "#4CC4FF" : point.TeamIndex == 2 ? "#FF4657" : "#F4F1EA";
            Rectangle(at, new Vector2(VehicleWidth, VehicleLength), point.Angle, $"fill=\"{color}\" stroke=\"#1B1405\" stroke-width=\"2\"");
            Rectangle(at + Vector2.Up.Rotated(point.Angle) * 2, new Vector2(0.4f, 1.6f), point.Angle, "fill=\"#1B1405\"");
        }

        foreach (var point in map.RadarPoints ?? [])
            Rectangle(Place(point), new Vector2(3, 3), point.Angle, "fill=\"none\" stroke=\"#FF4657\" stroke-width=\"4\"");

        foreach (var point in map.ResourcePoints ?? [])
            Circle(new Vector2(point.X, point.Y), point.MaxRadius, "fill=\"none\" stroke=\"#4CC4FF\" stroke-width=\"2\"");

        Line(scenery.TutorialPoints, "stroke=\"#F4F1EA\" stroke-dasharray=\"6 6\" stroke-width=\"2\"");
        Dots(scenery.TutorialPoints, 0.6f, "#F4F1EA");
    }

    private void Dots(IEnumerable<Vector2> points, float radius, string color)
    {
        foreach (var point in points)
            Circle(point, radius, $"fill=\"{color}\"");
    }

    private void Circle(Vector2 center, float radius, string paint) =>
        Add($"""<circle cx="{X(center)}" cy="{Y(center)}" r="{radius * Scale}" {paint}/>""");

    /// <param name="angle">Degrees, counter-clockwise as everywhere on the battle plane.</param>
    private void Rectangle(Vector2 center, Vector2 size, float angle, string paint) => Add(
        $"""
        <rect x="{X(center) - size.x * Scale / 2}" y="{Y(center) - size.y * Scale / 2}" width="{size.x * Scale}" height="{size.y * Scale}"
          transform="rotate({-angle} {X(center)} {Y(center)})" {paint}/>
        """);

    private void Line(IEnumerable<Vector2> points, string paint) => Add($"""<polyline points="{Points(points)}" fill="none" {paint}/>""");

    private string Points(IEnumerable<Vector2> points) =>
        string.Join(' ', points.Select(point => string.Create(CultureInfo.InvariantCulture, $"{X(point)},{Y(point)}")));

    private void Add(FormattableString element) => _svg.Append(FormattableString.Invariant(element));

    private float X(Vector2 point) => (point.x - _area.minX) * Scale;

    private float Y(Vector2 point) => (_area.maxY - point.y) * Scale;

    private static Vector2 Place(PointModel point) => new(point.X, point.Y);
}
