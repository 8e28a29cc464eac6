/*
 * Colours a point of the ground by stacking procedural layers, each blended over the one before.
 * The constructor turns the map's shapes into distance fields, and all later calls only read these
 * fields, the theme and the noise. ColorAt starts from soil and grass, then passes the colour
 * through one With method per feature, which returns it unchanged when the point is too far away.
 * Greenness and IsWild read the same fields, so decoration placed by them matches the painted
 * ground.
 */
using System.Runtime.CompilerServices;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Computes the unlit colour of a map's ground: soil, grass, roads, paving, mud, water and craters. Thread-safe.</summary>
internal sealed class GroundPainter
{
    private const float FieldStep = 0.4f;
    private const float FieldMargin = 4f;
    private const float SlabSize = 1.2f;
    private const float CobbleSize = 0.7f;
    /// <summary>
    /// Radius of the circles around road ends. WithRoad has no ruts within half of it (1.5 units)
    /// and full ones from one and a half times it (4.5 units).
    /// </summary>
    private const float RutFadeLength = 3f;
    private const float WaypointPadRadius = 3f;
    private const float AreaPerOldTrack = 500f;

    public static readonly Color Shallows = Color.Hex("#5FA39B");
    public static readonly Color DeepWater = Color.Hex("#2F687C");

    /// <summary>
    /// Also tints the banks in WithWater, so a change here shows beside water too.
    /// </summary>
    private static readonly Color Mud = Color.Hex("#5F4935");
    private static readonly Color WetMud = Color.Hex("#7C7060");
    private static readonly Color Puddle = Color.Hex("#84918F");
    private static readonly Color SkyInPuddle = Color.Hex("#A9B5B5");

    private readonly MapTheme _theme;
    private readonly TiledNoise _noise;
    /// <summary>
    /// Horizontal and of length 1, so multiples of it are offsets in world units.
    /// </summary>
    private readonly Vector2 _toSun;
    /// <summary>
    /// Lane, forest, water and old track hold world units, while lane end, mud, square and crater
    /// hold multiples of a circle's radius. Thresholds for one kind don't carry over to the other.
    /// </summary>
    private readonly ScalarField _lane;
    private readonly ScalarField _laneEnd;
    private readonly ScalarField _forest;
    private readonly ScalarField _water;
    private readonly ScalarField _mud;
    private readonly ScalarField _square;
    private readonly ScalarField _crater;
    private readonly ScalarField _oldTrack;

    public GroundPainter(MapLayout map)
    {
        _theme = map.Theme;
        _noise = new TiledNoise((int)map.Config.ConfigId + 11);
        _toSun = new Vector2(_theme.SunDirection.x, _theme.SunDirection.z).Normalized;
        var area = map.BoundsWith(FieldMargin);
        // The fixed seed gives a map the same craters and tracks on each load. Both draw from this
        // one sequence, so changing the number of craters also moves the tracks.
        var random = new SeededRandom(17);
        var waters = map.Obstacles.Where(obstacle => obstacle.Look == ObstacleLook.Water).ToArray();
        var squares = (map.Config.ControlPoints ?? []).Select(point => (point.Position, point.Radius + 1.2f)).ToList();
        if (_theme.HasSquare)
            squares.Add((map.Bounds.center, 7.5f));

        squares.AddRange(map.Scenery.TutorialPoints.Select(point => (point, WaypointPadRadius)));
        // ToArray draws the random values once; a lazy sequence would yield new craters at each
        // enumeration. The negative margin keeps centres 3 units inside the bounds.
        var craters = Enumerable.Range(0, _theme.Craters).Select(_ => (map.RandomPoint(random, -3f), random.Next(0.8f, 1.8f))).ToArray();
        _lane = new ScalarField(area, FieldStep, map.DistanceToLane);
        // Takes the unsmoothed lanes, whose first and last points MapLayout's smoothing keeps, so
        // the circles sit on the ends of the roads that _lane measures.
        _laneEnd = Circles([.. map.Scenery.Lanes.SelectMany(lane => new[] { (lane[0], RutFadeLength), (lane[^1], RutFadeLength) })]);
        _forest = new ScalarField(area, FieldStep * 2f, map.DistanceToForest);
        _water = new ScalarField(area, FieldStep, point => Nearest(waters, point, static (water, at) => water.DistanceTo(at)));
        _mud = Circles([.. map.Scenery.Mud.Select(puddle => (puddle.Center, puddle.Radius))]);
        _square = Circles([.. squares]);
        _crater = Circles(craters);
        var trackCount = (int)(map.Bounds.width * map.Bounds.height / AreaPerOldTrack);
        var turns = Enumerable.Range(0, trackCount).Select(_ => (map.RandomPoint(random), random.Next(8f, 20f))).ToArray();
        _oldTrack = new ScalarField(area, FieldStep, point => Nearest(turns, point, DistanceToRing));

        ScalarField Circles((Vector2 Center, float Radius)[] circles) =>
            new(area, FieldStep, point => Nearest(circles, point, DistanceInRadii));

        // Starting from the area's width makes an empty list mean "far away". The margin alone
        // makes that at least 8, beyond the reach of the layers that read these fields.
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        float Nearest<T>(T[] shapes, Vector2 point, Func<T, Vector2, float> distance)
        {
            var nearest = area.width;
            foreach (var shape in shapes)
                nearest = MathF.Min(nearest, distance(shape, point));

            return nearest;
        }
    }

    /// <summary>Returns the grass density at a point, 0 to 1.</summary>
    public float Greenness(Vector2 point)
    {
        // 1 at the outline and inside it, falling to 0 at 4 units outside.
        var nearForest = MathOperations.Clamp01(1f - _forest.At(point) / 4f);
        var nearWater = MathOperations.Clamp01(1f - _water.At(point) / 3f);
        // Noise averages about 0.5, so this is centred on 0 when GrassCover is 0.3; each further
        // 0.1 of cover adds 0.22.
        var patches = (Noise(point, 0.13f, 40f) * 0.75f + Noise(point, 0.4f, 17f) * 0.25f - 0.5f) * 4f + (_theme.GrassCover - 0.3f) * 2.2f;
        // The floor of -0.2 lets growth win on the barest soil: a forest's edge gets -0.2 + 1.3,
        // clamped to 1, and a shore -0.2 + 0.7 = 0.5, still above the 0.42 at which Nature draws
        // grass.
        return MathOperations.Clamp01(MathF.Max(patches, -0.2f) + nearForest * 1.3f + nearWater * 0.7f);
    }

    /// <summary>Whether a point is clear of roads, paving, mud, water and craters, so that plants and pebbles can stand on it.</summary>
    public bool IsWild(Vector2 point) =>
        _lane.At(point) > MapLayout.LaneHalfWidth && _square.At(point) > 1.1f && _mud.At(point) > 1.1f && _water.At(point) > 0.3f
        && _crater.At(point) > 1.2f;

    /// <summary>
    /// The order decides what covers what: water comes last and hides roads or mud beneath it. The
    /// grain is computed once and shared, so the layers' ragged edges follow the same texture.
    /// </summary>
    public Color ColorAt(Vector2 point)
    {
        var (fine, clumps) = Grain(point);
        // Shade under trees: none from 0.5 units outside the forest, 11% on its outline, the full
        // 22% from 0.5 units inside.
        var color = Solids.Shade(Nature(point, fine, clumps), 1f - 0.22f * MathOperations.Clamp01(0.5f - _forest.At(point)));
        color = WithOldTracks(color, point, fine);
        color = WithRoad(color, point, fine, clumps);
        color = WithSquare(color, point, fine);
        color = WithCrater(color, point, clumps);
        color = WithMud(color, point, fine);
        return WithWater(color, point, clumps);
    }

    /// <summary>The colour of the soil and grass alone.</summary>
    public Color NatureAt(Vector2 point)
    {
        var (fine, clumps) = Grain(point);
        return Nature(point, fine, clumps);
    }

    /// <summary>Noise from 0 to 1. Its grid is rotated, so that it doesn't line up with the screen.</summary>
    public float Noise(Vector2 point, float frequency, float offset) =>
        _noise.At((point.x * 0.8f + point.y * 0.6f) * frequency + offset, (point.y * 0.8f - point.x * 0.6f) * frequency);

    /// <summary>
    /// Draws slabs in columns, every other one shifted by half a slab. With size 1.2, point (3, 1)
    /// lies in column 2, row 0, and 0.2 units from the nearest joint, so it gets the slab's full
    /// tone; darkening starts within 0.08.
    /// </summary>
    public Color Paving(Vector2 point, float size, Color stone)
    {
        var x = point.x / size;
        var column = MathF.Floor(x);
        // For negative odd columns the remainder is -1, and a shift of -0.5 gives the same joints
        // as +0.5.
        var y = point.y / size + column % 2f * 0.5f;
        var row = MathF.Floor(y);
        var joint = MathF.Min(MathF.Min(x - column, column + 1f - x), MathF.Min(y - row, row + 1f - y)) * size;
        // Depends on column and row alone, so a slab has one tone throughout.
        var tone = 0.88f + 0.2f * _noise.At(column * 3.7f, row * 5.3f);
        return Solids.Shade(stone, tone * float.Lerp(0.72f, 1f, MathOperations.Clamp01(joint / 0.08f)));
    }

    /// <summary>
    /// 0 at the centre and 1 on the edge, so thresholds scale with the circle.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float DistanceInRadii((Vector2 Center, float Radius) circle, Vector2 point) =>
        (point - circle.Center).Length / circle.Radius;

    /// <summary>
    /// 0 on the ring and growing to both sides, which gives WithOldTracks an inner and an outer rut
    /// from one value.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float DistanceToRing((Vector2 Center, float Radius) ring, Vector2 point) =>
        MathF.Abs((point - ring.Center).Length - ring.Radius);

    /// <summary>A soft step: 0 for clearly negative values, 1 for clearly positive ones.</summary>
    private static float Step(float value, float sharpness) => MathOperations.Clamp01(value * sharpness + 0.5f);

    private (float Fine, float Clumps) Grain(Vector2 point)
    {
        var fine = Noise(point, 5f, 0f);
        return (fine, Noise(point, 1.5f, 5f) * 0.7f + fine * 0.3f);
    }

    private Color Nature(Vector2 point, float fine, float clumps)
    {
        var swell = Noise(point, 0.2f, 0f);
        var broad = swell * 0.7f + Noise(point, 0.7f, 9f) * 0.3f;
        // How far the greenness exceeds the grass threshold, roughened by up to 0.18 either way.
        // Positive means grass.
        var depth = Greenness(point) - 0.42f + (clumps - 0.5f) * 0.36f;

        // The ground is flat: slopes toward and away from the sun are only painted.
        var relief = 1f + (swell - Noise(point + _toSun, 0.2f, 0f)) * 0.3f;
        var cover = Step(depth, 28f);
        // At full cover the blend below ignores the soil, so its noise-driven colour needn't be
        // computed.
        var soil = cover < 1f ? Soil(point, broad, fine, depth) : default;
        var tone = 0.9f + 0.1f * Step(broad - 0.5f + (clumps - 0.5f) * 0.22f, 22f) + 0.08f * fine + 0.07f * (1f - Step(depth - 0.1f, 9f));
        return Solids.Shade(Color.Lerp(soil, Solids.Shade(_theme.Grass, tone), cover), relief);
    }

    /// <param name="grassDepth">Negative away from grass; the soil is darker along its edge.</param>
    private Color Soil(Vector2 point, float broad, float fine, float grassDepth)
    {
        var patch = Step(broad - 0.56f + (fine - 0.5f) * 0.05f, 30f) * 0.3f + (broad - 0.3f) * 0.9f;
        // The broad noise bends the waves, and they vanish where patch reaches 0.5.
        var ripple = MathF.Sin((point.y + point.x * 0.45f) * 7f + broad * 26f) * MathOperations.Clamp01(0.75f - patch * 1.5f);
        var shade = 0.975f + 0.05f * fine + 0.07f * ripple * _theme.Ripples - 0.13f * Step(grassDepth + 0.07f, 7f);
        return Solids.Shade(Color.Lerp(_theme.Soil, _theme.Patches, patch), shade);
    }

    /// <summary>The marks of vehicles that turned here long ago: arcs of two ruts, mostly worn away.</summary>
    private Color WithOldTracks(Color color, Vector2 point, float fine)
    {
        // Two ruts, 0.9 units to either side of the ring and about 0.2 in half-width.
        var rut = Step(0.2f - MathF.Abs(_oldTrack.At(point) - 0.9f) + (fine - 0.5f) * 0.2f, 12f);
        if (rut <= 0f)
            return color;

        var strength = rut * Step(Noise(point, 0.11f, 60f) - 0.5f, 6f) * (0.25f + 0.4f * fine);
        return Color.Lerp(color, Solids.Shade(_theme.Patches, 0.72f), strength);
    }

    private Color WithRoad(Color color, Vector2 point, float fine, float clumps)
    {
        var distance = _lane.At(point);
        var depth = MapLayout.LaneHalfWidth - 0.2f - distance + (clumps - 0.5f) * 0.9f;
        // The blend for dirt roads reaches 0 exactly at -0.1 and the one for paving sooner. A
        // sharpness below 5 would need a lower limit here, or the edge would be cut off hard.
        if (depth <= -0.1f)
            return color;

        if (_theme.HasPavedRoads)
            return Color.Lerp(Solids.Shade(color, 0.9f), Paving(point, CobbleSize, _theme.Road), Step(depth, 8f) * 0.9f);

        // Ruts deepen unevenly along the road and fade out toward its ends.
        var wear = (0.3f + Noise(point, 0.35f, 21f)) * Step(_laneEnd.At(point) - 1f, 1f);
        var rut = Step(0.24f - MathF.Abs(distance - 0.95f) + (fine - 0.5f) * 0.16f, 9f) * wear;
        return Color.Lerp(color, Solids.Shade(_theme.Road, 0.95f + 0.08f * clumps - rut * 0.15f), Step(depth, 5f) * 0.9f);
    }

    private Color WithSquare(Color color, Vector2 point, float fine)
    {
        var distance = _square.At(point);
        if (distance > 1.4f)
            return color;

        // The noise moves the edge by up to 0.275 radii, so larger squares have deeper notches.
        var cover = (1f - distance + (Noise(point, 0.7f, 3f) - 0.5f) * 0.55f) * 9f + fine - 0.5f;
        return Color.Lerp(color, Paving(point, SlabSize, Solids.Shade(_theme.Wall, 0.86f)), Step(cover, 2.5f) * 0.92f);
    }

    private Color WithCrater(Color color, Vector2 point, float clumps)
    {
        // Kept free of grain because the slope toward the sun is measured from it; only the
        // outline is roughened.
        var exact = _crater.At(point);
        var distance = exact + (clumps - 0.5f) * 0.25f;
        if (distance > 1.6f)
            return color;

        // The bowl's wall faces the centre and the lip faces outward, so the sun lights opposite sides of the two.
        var towardSun = Math.Clamp((_crater.At(point + _toSun * 0.3f) - exact) * 5f, -1f, 1f);
        // Full up to 0.8 radii and gone at 0.9; the lip takes over there and fades out at 1.45,
        // inside the limit of 1.6 above.
        var bowl = Step(0.85f - distance, 10f);
        var lip = (1f - bowl) * MathOperations.Clamp01((1.45f - distance) * 2f);
        var earth = Color.Lerp(_theme.Patches, SceneryColors.Scorched, (1f - distance) * 0.6f);
        // The bowl's shading grows with distance, which leaves the bottom evenly lit.
        return Solids.Shade(Color.Lerp(color, earth, bowl * 0.9f + lip * 0.6f), 1f + towardSun * (lip * 0.12f - bowl * distance * 0.26f));
    }

    /// <summary>Mud with a thin, trodden bank, and puddles that reflect the sky.</summary>
    private Color WithMud(Color color, Vector2 point, float fine)
    {
        var distance = _mud.At(point) + (Noise(point, 0.4f, 13f) - 0.5f) * 0.55f;
        if (distance > 1.2f)
            return color;

        // The level that noise must exceed to form a puddle rises outward: noise of 0.7 is under
        // water at the centre (0.54) but dry at 0.8 radii (0.82).
        var shore = 0.54f + 0.35f * distance;
        var depth = Noise(point, 0.42f, 31f) - shore;
        // Must sample the same noise as depth, shifted by half a unit, so that the reflection
        // follows the puddle's shape. The extra 0.12 confines it to deeper parts.
        var gleam = Noise(point + _toSun * 0.5f, 0.42f, 31f) - shore - 0.12f;
        var puddle = Color.Lerp(Puddle, SkyInPuddle, Step(gleam, 25f));
        // The 0.03 makes the mud turn wet just before the puddle begins, leaving a pale rim.
        var mud = Color.Lerp(Solids.Shade(Mud, 0.96f + 0.08f * fine), WetMud, Step(depth + 0.03f, 40f));
        mud = Color.Lerp(mud, puddle, Step(depth, 40f));
        // Reaches to about 1.08 radii while the mud ends near 1, so a thin ring of bank stays
        // visible.
        var bank = Color.Lerp(color, Mud, 0.55f * Step(1.08f - distance, 30f));
        return Color.Lerp(bank, mud, Step(1f - distance, 40f));
    }

    private Color WithWater(Color color, Vector2 point, float clumps)
    {
        var distance = _water.At(point) + (clumps - 0.5f) * 0.25f;
        if (distance > 0.7f)
            return color;

        var bank = Color.Lerp(color, Mud, MathOperations.Clamp01((0.7f - distance) * 1.4f) * 0.6f);
        var water = Color.Lerp(Shallows, DeepWater, MathOperations.Clamp01(-distance / 1.1f));
        // Starts at the roughened outline and is opaque about 0.07 units inside it, while the
        // colour deepens over 1.1 units.
        return Color.Lerp(bank, water, MathOperations.Clamp01(-distance * 14f));
    }
}
