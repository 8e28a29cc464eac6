using System.Globalization;
using System.Text;
using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Grimtread.Tools.Authoring;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Simulation.Navigation;
using Vek.Simulation.Obstacles;

namespace Grimtread.Tools.Maps;

/// <summary>Draws a top-down preview of a map as SVG, at ten pixels per unit.</summary>
public sealed class MapPreview : IGizmoCanvas
{
    private const int Scale = 10;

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

    public static string Draw(MapEditor editor)
    {
        var map = editor.MapTool.MapConfig;
        var scenery = MapScenery.Load(map.ConfigId);
        var preview = new MapPreview(map.WorldBoundary);
        preview.DrawGround(scenery);
        preview.DrawObstacles(map, scenery);
        editor.Draw(preview);
        preview.DrawPoints(map, scenery);
        var (width, height) = ((int)(map.WorldBoundary.width * Scale), (int)(map.WorldBoundary.height * Scale));
        return $"""<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">{preview._svg}</svg>""";
    }

    void IGizmoCanvas.Disc(Vector2 center, float radius, Color color) => Circle(center, radius, Paint("fill", color));

    void IGizmoCanvas.Ring(Vector2 center, float radius, Color color) => Circle(center, radius, "fill=\"none\" " + Stroke(color));

    void IGizmoCanvas.Box(Vector2 center, Vector2 size, Color color) => Rectangle(center, size, 0, Paint("fill", color));

    void IGizmoCanvas.Line(Vector2 from, Vector2 to, Color color) => Line([from, to], Stroke(color));

    private static string Stroke(Color color) => Paint("stroke", color) + " stroke-width=\"2\"";

    private static string Paint(string attribute, Color color) => FormattableString.Invariant(
        $"{attribute}=\"rgb({color.R * 255:0},{color.G * 255:0},{color.B * 255:0})\" {attribute}-opacity=\"{color.A}\"");

    private void DrawGround(MapScenery scenery)
    {
        Add($"""<rect width="100%" height="100%" fill="#C9A877"/>""");
        foreach (var lane in scenery.Lanes)
            Line(lane, $"stroke=\"#B89463\" stroke-width=\"{7 * Scale}\" stroke-linejoin=\"round\" stroke-linecap=\"round\"");

        foreach (var puddle in scenery.Mud)
            Circle(puddle.Center, puddle.Radius, "fill=\"#6B4E34\"");

        foreach (var bump in scenery.Hummocks)
            Rectangle(bump.Center, bump.Size, bump.Angle, "fill=\"#E0C08C\" stroke=\"#B08850\"");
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

    /// <summary>Draws the points that have no markers.</summary>
    private void DrawPoints(MapConfig map, MapScenery scenery)
    {
        foreach (var point in map.RadarPoints ?? [])
            Rectangle(Place(point), new Vector2(3, 3), point.Angle, "fill=\"none\" stroke=\"#FF4657\" stroke-width=\"4\"");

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
