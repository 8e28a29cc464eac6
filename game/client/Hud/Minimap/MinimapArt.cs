using System.Globalization;
using System.Text;
using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.UI;
using Vek.Simulation.Obstacles;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>Draws a map's sectors and terrain as vector art. All layers share the map's ground coordinates.</summary>
/// <param name="size">The size of a layer in canvas units.</param>
internal sealed class MinimapArt(MapConfig map, Vector2 size)
{
    // The rocks that fence the map in would only clutter the image.
    private const float RimWidth = 3f;

    private const string Road = "#F4F1EA";
    private const string Woods = "#5FA052";
    private const string Water = "#3FC1C9";
    private const string Wall = "#AEB8C6";
    private const string LowObstacle = "#6B778A";

    // Sprites stay in the atlas for the life of the process, so every battle on a map must get the same ones.
    private static readonly Dictionary<string, Sprite> Drawn = [];

    /// <summary>Returns the sector as a white shape, to be tinted.</summary>
    public Sprite Tile(MapConfig.Sector sector) => Draw(
        $"sector-{sector.SectorId}", $"<polygon points=\"{Points(sector.Vertices)}\" fill=\"#FFF\" stroke=\"#555\" stroke-width=\"0.5\"/>");

    public Sprite Terrain(MapScenery scenery)
    {
        var svg = new StringBuilder();
        foreach (var lane in scenery.Lanes)
            svg.Append($"<polyline points=\"{Points(lane)}\" fill=\"none\" stroke=\"{Road}\" stroke-opacity=\"0.08\" stroke-width=\"5\"/>");

        foreach (var forest in scenery.Forests)
            svg.Append($"<polygon points=\"{Points(forest)}\" fill=\"{Woods}\" fill-opacity=\"0.8\"/>");

        foreach (var obstacle in map.StaticObstacles ?? [])
        {
            var look = scenery.Looks.FirstOrDefault(pair => pair.Value.Contains(obstacle.ObstacleId)).Key;
            if (!IsOnRim(obstacle.CenterPosition))
                svg.Append(Shape(obstacle, look == ObstacleLook.Water ? Water : obstacle.IgnoreShooting ? LowObstacle : Wall));
        }

        return Draw("terrain", svg.ToString());
    }

    private static string Shape(ObstacleConfig obstacle, string color)
    {
        if (obstacle.CreateShape() is Rectangle box)
            return $"<polygon points=\"{Points(box.Polygon)}\" fill=\"{color}\"/>";

        var centre = obstacle.CenterPosition;
        return FormattableString.Invariant($"<circle cx=\"{centre.x}\" cy=\"{centre.y}\" r=\"{obstacle.CircleRadius}\" fill=\"{color}\"/>");
    }

    private static string Points(Vector2[] points) => string.Join(' ', points.Select(p => FormattableString.Invariant($"{p.x},{p.y}")));

    private bool IsOnRim(Vector2 position) =>
        Math.Min(position.x - map.MapSizeAA.x, map.MapSizeBB.x - position.x) < RimWidth
        || Math.Min(position.y - map.MapSizeAA.y, map.MapSizeBB.y - position.y) < RimWidth;

    private Sprite Draw(string layer, string shapes)
    {
        var name = $"minimap-{map.ConfigId}-{layer}";
        if (Drawn.TryGetValue(name, out var sprite))
            return sprite;

        var scale = size.y / (map.MapSizeBB.y - map.MapSizeAA.y);
        var svg = string.Create(CultureInfo.InvariantCulture, $"""
            <svg xmlns="http://www.w3.org/2000/svg" width="{size.x:0}" height="{size.y:0}">
              <g transform="scale({scale} {-scale}) translate({-map.MapSizeAA.x} {-map.MapSizeBB.y})">{shapes}</g>
            </svg>
            """);
        return Drawn[name] = Sprite.FromSvg(name, svg);
    }
}
