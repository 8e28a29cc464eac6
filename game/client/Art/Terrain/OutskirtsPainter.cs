using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Computes the unlit colour of the landscape beyond a map's border: fields, beach, quay and sea. Thread-safe.</summary>
internal sealed class OutskirtsPainter(MapLayout map, GroundPainter ground)
{
    /// <summary>Distance from the map's bounds to the shore of an island or a harbour, in units.</summary>
    public const float ShoreDistance = 2.6f;

    // How far a 32:9 window sees when the camera is at its bounds.
    private static readonly Vector2 Margin = new(40f, 22f);
    private static readonly Vector2 PlotSize = new(13f, 10f);
    private static readonly Color Foam = Color.Hex("#CFE0D8");
    private static readonly Color[] Crops = [Color.Hex("#B39B52"), Color.Hex("#6B8644"), Color.Hex("#86694A"), Color.Hex("#A3A04E")];

    public Rect Area { get; } = new(map.Bounds.min - Margin, map.Bounds.size + Margin * 2f);

    public Color ColorAt(Vector2 point)
    {
        var distance = map.DistanceOutside(point);
        if (distance < -MapBorder.RimWidth)
            return map.Theme.Soil; // never shown

        var color = map.Theme.Outskirts switch
        {
            OutskirtsType.Farmland => Farmland(point),
            OutskirtsType.Island => Island(point),
            OutskirtsType.Harbour => Harbour(point, distance),
            _ when map.Theme.HasBorderWall => ground.NatureAt(point),
            _ => Plateau(point, distance),
        };

        return Solids.Shade(color, 0.92f * BrightnessAt(point));
    }

    /// <summary>The brightness of everything at a point: the land recedes beyond the border, which keeps the eye on the battle.</summary>
    public float BrightnessAt(Vector2 point) => 1f - 0.2f * MathOperations.Clamp01(map.DistanceOutside(point) / 1.5f);

    /// <summary>The distance out to sea; negative on land.</summary>
    public float DistanceOffshore(Vector2 point) => map.Theme.Outskirts switch
    {
        OutskirtsType.Island => map.DistanceOutside(point) - ShoreDistance - (ground.Noise(point, 0.13f, 7f) - 0.3f) * 5f,
        OutskirtsType.Harbour => map.DistanceOutside(point) - ShoreDistance,
        _ => float.NegativeInfinity,
    };

    /// <summary>Returns the crop of the farmland plot at a point, or -1 for a meadow, and the distance to the plot's edge.</summary>
    public (int Crop, float Inset) PlotAt(Vector2 point)
    {
        var local = point.Rotated(9f) / PlotSize;
        var row = MathF.Floor(local.y);
        var x = local.x + row * 0.37f;
        var column = MathF.Floor(x);
        var inset = MathF.Min(
            (0.5f - MathF.Abs(x - column - 0.5f)) * PlotSize.x, (0.5f - MathF.Abs(local.y - row - 0.5f)) * PlotSize.y);
        var crop = (int)(column * 2f + row * 3f + 1000f) % (Crops.Length + 1) - 1;
        return (crop, MathF.Min(inset, map.DistanceOutside(point) + 0.6f));
    }

    /// <summary>Soil and grass, with cracked bedrock showing toward the lip.</summary>
    private Color Plateau(Vector2 point, float distance)
    {
        var bare = 2.6f - distance + (ground.Noise(point, 0.25f, 4f) - 0.5f) * 7f;
        var crack = MathOperations.Clamp01(MathF.Abs(ground.Noise(point, 0.6f, 8f) - 0.5f) * 16f);
        var bedrock = Solids.Shade(map.Theme.Cliff, 0.8f + 0.17f * crack);
        return Color.Lerp(Solids.Shade(ground.NatureAt(point), 0.94f), bedrock, bare * 3f);
    }

    private Color Farmland(Vector2 point)
    {
        var (crop, inset) = PlotAt(point);
        var meadow = ground.NatureAt(point);
        if (crop < 0)
            return meadow;

        var local = point.Rotated(9f);
        var furrow = MathF.Sin((crop % 2 == 0 ? local.x : local.y) * 6.5f);
        var tone = 0.9f + 0.09f * furrow + 0.14f * ground.Noise(point, 0.6f, 3f);
        return Color.Lerp(meadow, Solids.Shade(Crops[crop], tone), (inset - 0.7f) * 5f);
    }

    private Color Island(Vector2 point)
    {
        var offshore = DistanceOffshore(point);
        if (offshore > 0f)
            return Sea(point, offshore, shelf: 6f);

        var sand = Solids.Shade(map.Theme.Soil, 1.1f - 0.2f * MathOperations.Clamp01(offshore * 1.5f + 1.2f));
        return Color.Lerp(Color.Lerp(ground.NatureAt(point), sand, (offshore + 3f) * 3f), Foam, offshore * 6f + 1f);
    }

    private Color Harbour(Vector2 point, float distance)
    {
        var offshore = distance - ShoreDistance;
        return offshore > 0f
            ? Solids.Shade(Sea(point, offshore + 1.5f, shelf: 4f), MathF.Min(1f, 0.7f + offshore * 0.3f))
            : ground.Paving(point, 1.5f, map.Theme.Road);
    }

    /// <param name="shelf">The distance from the shore at which the water is deepest.</param>
    private Color Sea(Vector2 point, float offshore, float shelf)
    {
        var swell = ground.Noise(point, 0.45f, 2f);
        var water = Color.Lerp(GroundPainter.Shallows, GroundPainter.DeepWater, offshore / shelf + (swell - 0.5f) * 0.25f);
        var surf = MathF.Max(1f - offshore * 2.5f + (swell - 0.5f), 0.6f - MathF.Abs(offshore - 0.7f - swell * 1.1f) * 3f);
        var crest = (ground.Noise(point * new Vector2(0.45f, 2.2f), 1f, 11f) - 0.78f) * 2f;
        return Color.Lerp(water, Foam, MathF.Max(surf, crest));
    }
}
