using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Computes the unlit colour of a map's ground: soil, grass, roads, paving, mud, water and craters. Thread-safe.</summary>
internal sealed class GroundPainter
{
    private const float FieldStep = 0.4f;
    private const float FieldMargin = 6f;
    private const float SlabSize = 1.2f;
    private const float CobbleSize = 0.7f;

    private static readonly Color Mud = Color.Hex("#5F4935");
    private static readonly Color WetMud = Color.Hex("#7C7060");
    private static readonly Color Shallows = Color.Hex("#6FA69C");
    private static readonly Color DeepWater = Color.Hex("#38707E");

    private readonly MapLayout _map;
    private readonly MapTheme _theme;
    private readonly TiledNoise _noise;
    private readonly ScalarField _lane;
    private readonly ScalarField _forest;
    private readonly ScalarField _water;
    private readonly ScalarField _mud;
    private readonly ScalarField _square;
    private readonly ScalarField _crater;

    public GroundPainter(MapLayout map)
    {
        (_map, _theme) = (map, map.Theme);
        _noise = new TiledNoise((int)map.Config.ConfigId + 11);
        var area = map.BoundsWith(FieldMargin);
        var random = new SeededRandom(17);
        var waters = map.Obstacles.Where(obstacle => obstacle.Look == ObstacleLook.Water).ToArray();
        var squares = (map.Config.ControlPoints ?? []).Select(point => (point.Position, point.Radius + 1.2f)).ToList();
        if (_theme.HasSquare)
            squares.Add((map.Bounds.center, 7.5f));

        var craters = Enumerable.Range(0, _theme.Craters).Select(_ => (map.RandomPoint(random, -3f), random.Next(0.8f, 1.8f))).ToArray();
        _lane = new ScalarField(area, FieldStep, map.DistanceToLane);
        _forest = new ScalarField(area, FieldStep * 2f, map.DistanceToForest);
        _water = new ScalarField(area, FieldStep, point => waters.Min(water => (float?)water.DistanceTo(point)) ?? area.width);
        _mud = Circles([.. map.Scenery.Mud.Select(puddle => (puddle.Center, puddle.Radius))]);
        _square = Circles([.. squares]);
        _crater = Circles(craters);

        // The distance from the nearest circle's centre, in radii of that circle.
        ScalarField Circles((Vector2 Center, float Radius)[] circles) => new(area, FieldStep, point =>
        {
            var nearest = area.width;
            foreach (var (center, radius) in circles)
                nearest = MathF.Min(nearest, (point - center).Length / radius);

            return nearest;
        });
    }

    /// <summary>How much grass grows at a point, 0 to 1.</summary>
    public float Greenness(Vector2 point)
    {
        var nearForest = MathOperations.Clamp01(1f - _forest.At(point) / 4f);
        var nearWater = MathOperations.Clamp01(1f - _water.At(point) / 3f);
        var patches = (Noise(point, 0.13f, 40f) * 0.75f + Noise(point, 0.4f, 17f) * 0.25f - 0.5f) * 4f + (_theme.GrassCover - 0.3f) * 2.2f;
        return MathOperations.Clamp01(MathF.Max(patches, -0.2f) + nearForest * 1.3f + nearWater * 0.7f);
    }

    /// <summary>Whether a point is clear of roads, paving, mud and water, so that plants and pebbles can stand on it.</summary>
    public bool IsWild(Vector2 point) =>
        _lane.At(point) > MapLayout.LaneHalfWidth && _square.At(point) > 1.1f && _mud.At(point) > 1.1f && _water.At(point) > 0.3f;

    public Color ColorAt(Vector2 point)
    {
        var fine = Noise(point, 5f, 0f);
        var clumps = Noise(point, 1.9f, 5f) * 0.7f + fine * 0.3f;
        var broad = Noise(point, 0.2f, 0f) * 0.6f + Noise(point, 0.8f, 9f) * 0.4f;
        var color = Color.Lerp(_theme.Soil, _theme.Patches, (broad - 0.35f) * 1.5f);

        var grass = MathOperations.Clamp01((Greenness(point) * 1.25f - clumps * 0.75f) * 2.2f);
        color = Color.Lerp(color, Solids.Shade(_theme.Grass, 0.8f + 0.2f * clumps + 0.22f * broad), grass * 0.88f);
        if (_map.DistanceOutside(point) is > 0f and var outside)
            return Solids.Shade(color, (0.95f + 0.1f * fine) * (1f - 0.22f * MathOperations.Clamp01(outside / 5f)));

        color = Solids.Shade(color, 1f - 0.22f * MathOperations.Clamp01(0.5f - _forest.At(point)));
        color = WithRoad(color, point, fine, clumps);
        color = WithSquare(color, point, fine);
        color = WithCrater(color, point, clumps);
        color = WithMud(color, point, clumps);
        return WithWater(Solids.Shade(color, 0.95f + 0.1f * fine), point, clumps);
    }

    private float Noise(Vector2 point, float frequency, float offset) => _noise.At(point.x * frequency + offset, point.y * frequency);

    private Color WithRoad(Color color, Vector2 point, float fine, float clumps)
    {
        var distance = _lane.At(point);
        var cover = MathOperations.Clamp01((MapLayout.LaneHalfWidth - distance + (clumps - 0.5f) * 1.4f) * 1.8f);
        if (cover <= 0f)
            return color;

        if (_theme.HasPavedRoads)
            return Color.Lerp(color, Paving(point, CobbleSize, _theme.Road), cover * (0.55f + 0.4f * Noise(point, 0.5f, 3f)));

        var rut = MathOperations.Clamp01((0.3f - MathF.Abs(distance - 0.95f)) * 7f) * Noise(point, 0.35f, 21f);
        return Solids.Shade(Color.Lerp(color, _theme.Road, cover * 0.85f), 1f - rut * (0.12f + 0.14f * fine));
    }

    private Color WithSquare(Color color, Vector2 point, float fine)
    {
        var distance = _square.At(point);
        if (distance > 1.4f)
            return color;

        var cover = (1f - distance + (Noise(point, 0.7f, 3f) - 0.5f) * 0.55f) * 9f + fine - 0.5f;
        return Color.Lerp(color, Paving(point, SlabSize, SceneryColors.Slab), MathOperations.Clamp01(cover) * 0.85f);
    }

    private Color Paving(Vector2 point, float size, Color stone)
    {
        var x = point.x / size;
        var column = MathF.Floor(x);
        var y = point.y / size + column % 2f * 0.5f;
        var row = MathF.Floor(y);
        var joint = MathF.Min(MathF.Min(x - column, column + 1f - x), MathF.Min(y - row, row + 1f - y)) * size;
        var tone = 0.9f + 0.18f * _noise.At(column * 3.7f, row * 5.3f);
        return Solids.Shade(stone, tone * float.Lerp(0.72f, 1f, MathOperations.Clamp01(joint / 0.08f)));
    }

    private Color WithCrater(Color color, Vector2 point, float clumps)
    {
        var distance = _crater.At(point) + (clumps - 0.5f) * 0.5f;
        return distance < 1f
            ? Color.Lerp(color, SceneryColors.Scorched, MathOperations.Clamp01((1f - distance) * 1.6f) * 0.45f)
            : Solids.Shade(color, 1f + MathF.Max(0f, 1.25f - distance) * 0.3f);
    }

    private Color WithMud(Color color, Vector2 point, float clumps)
    {
        var distance = _mud.At(point) + (clumps - 0.5f) * 0.3f;
        if (distance > 1.15f)
            return color;

        var puddles = MathOperations.Clamp01((Noise(point, 1.1f, 13f) - 0.58f) * 14f) * MathOperations.Clamp01((0.9f - distance) * 6f);
        var mud = Color.Lerp(Solids.Shade(Mud, 0.85f + 0.35f * clumps), WetMud, puddles);
        return Color.Lerp(color, mud, MathOperations.Clamp01((1.15f - distance) * 6f) * 0.92f);
    }

    private Color WithWater(Color color, Vector2 point, float clumps)
    {
        var distance = _water.At(point) + (clumps - 0.5f) * 0.25f;
        if (distance > 0.7f)
            return color;

        var bank = Color.Lerp(color, Mud, MathOperations.Clamp01((0.7f - distance) * 1.4f) * 0.6f);
        var water = Color.Lerp(Shallows, DeepWater, MathOperations.Clamp01(-distance / 1.1f));
        return Color.Lerp(bank, water, MathOperations.Clamp01(-distance * 14f));
    }
}
