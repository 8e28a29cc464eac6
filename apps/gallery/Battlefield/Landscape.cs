/*
 * Build collects walls, props and cliffs in one mesh builder per map square of ChunkSize, bakes
 * light into them and into the ground picture, and then shows chunks and trees as scene objects.
 * The order of its steps matters. Decorate asks Greenness, which needs the woods that PlantTrees
 * has listed; the ground picture needs those woods and the craters from Decorate; the shade needs
 * the finished shapes. Random numbers come from fixed seeds, so one more draw in a loop shifts
 * what comes after it.
 */
using Grimtread.Client.Art;
using Grimtread.Client.Art.Props;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;

namespace Grimtread.Gallery.Battlefield;

/// <summary>
/// Builds all that stands still on a battlefield: merged into a few meshes that each cover a part of the map, with light and shadows in
/// their colours, over ground that is one picture.
/// </summary>
public sealed class Landscape
{
    private const float ChunkSize = 16f;
    private const float Border = 12f;
    /// <summary>
    /// One entry per unit from -64 to 63, enough for the ground with its border, which ends at 62
    /// along the length.
    /// </summary>
    private const int WoodGrid = 128;

    private readonly Dictionary<(int, int), MeshBuilder> _chunks = [];
    private readonly List<(Mesh Mesh, Vector3 Place, float Turn, float Size)> _trees = [];
    private readonly TiledNoise _noise = new(11);
    private readonly List<Obstacle> _obstacles = BattleMap.Obstacles();
    private readonly List<Vector2> _woods = [];
    private readonly List<(Vector2 Center, float Radius)> _craters = [];
    /// <summary>
    /// Distance from each grid point to the nearest wood, filled in on demand; 0 means not measured
    /// yet.
    /// </summary>
    private readonly float[] _woodDistances = new float[WoodGrid * WoodGrid];

    public IReadOnlyList<Obstacle> Obstacles => _obstacles;

    public void Build()
    {
        for (var i = 0; i < _obstacles.Count; i++)
            Place(_obstacles[i], i);

        PlantTrees();
        Decorate();
        RaiseCliffs();

        var light = SceneLight.Day;
        // Trees are in no chunk, so rough copies of them are added for their shadows to be baked
        // too.
        var shade = new ShadeBaker(_chunks.Values.Append(TreeShadows()));
        var area = new Rect(
            BattleMap.Width * -0.5f - Border, BattleMap.Length * -0.5f - Border, BattleMap.Width + Border * 2f,
            BattleMap.Length + Border * 2f);
        var ground = new GroundTexture(area, shade, light);
        Show("ground", ground.BuildMesh("ground"), new Material("ground") { MainTexture = ground.Paint("ground", 0.08f, ColorOfGround) });

        var stone = new Material("baked");
        foreach (var (place, chunk) in _chunks)
        {
            shade.Light(chunk, light);
            Show($"scenery {place}", chunk.Build("scenery"), stone);
        }

        var leaves = new Material("foliage");
        foreach (var (mesh, place, turn, size) in _trees)
        {
            var tree = Show("tree", mesh, leaves);
            tree.SetPositionAndRotation(place, Quaternion.Euler(0f, turn, 0f));
            tree.LocalScale = Vector3.One * size;
        }
    }

    private static Transform Show(string name, Mesh mesh, Material material)
    {
        var shown = new SceneObject(name);
        shown.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material });
        return shown.Transform;
    }

    private MeshBuilder ChunkAt(Vector2 place)
    {
        // Rounds down instead of cutting off: x = -3 belongs to square -1 and x = 3 to square 0. A
        // plain cast would put both in square 0 and make it twice as wide.
        var key = ((int)MathF.Floor(place.x / ChunkSize), (int)MathF.Floor(place.y / ChunkSize));
        if (!_chunks.TryGetValue(key, out var chunk))
            _chunks[key] = chunk = new MeshBuilder();

        return chunk;
    }

    /// <summary>
    /// The number is the index in the list and seeds the variation. An obstacle and its twin in the
    /// far half have different numbers, so container colours and rock sizes may differ between
    /// them.
    /// </summary>
    private void Place(Obstacle obstacle, int number)
    {
        var mesh = ChunkAt(obstacle.Center);
        var uneven = new SeededRandom(number * 7 + 3);
        // The models below get no position; it comes from this call and holds until the method
        // ends.
        using var _ = mesh.At(new Vector3(obstacle.Center.x, 0f, obstacle.Center.y));
        switch (obstacle.Sign)
        {
            case '#': PropModels.Wall(mesh, obstacle.Size, 1.7f, SceneryColors.Sandstone, number); break;
            case '=': PropModels.Wall(mesh, obstacle.Size, 1.45f, SceneryColors.Brick, number); break;
            case 'C': PropModels.Container(mesh, obstacle.Size, 2f, uneven.Pick(SceneryColors.Teal, SceneryColors.Rust, SceneryColors.Ochre)); break;
            case 'S': PropModels.Sandbags(mesh, obstacle.Size, number); break;
            case 'R': PropModels.Ruin(mesh, obstacle.Size, number); break;
            case 'o': PropModels.Rocks(mesh, uneven.Next(0.85f, 1.15f), SceneryColors.Rock, number); break;
            case 'x': PropModels.Crates(mesh, number); break;
            case 'r': PropModels.Barrels(mesh, number); break;
            case 't': PropModels.Tyres(mesh, number); break;
            case 'h': PropModels.Hedgehog(mesh, number); break;
        }
    }

    private void PlantTrees()
    {
        var uneven = new SeededRandom(5);
        foreach (var (sign, center) in BattleMap.Trees())
        {
            // Greenness measures from the middle of the square, not from the shifted tree.
            _woods.Add(center);
            var place = new Vector3(center.x + uneven.Next(-0.6f, 0.6f), 0f, center.y + uneven.Next(-0.6f, 0.6f));
            // Pines have model 2; the other trees pick among the rest.
            _trees.Add((Trees.Get(sign == 'P' ? 2 : uneven.Pick(0, 1, 3)), place, uneven.Next(0f, 360f), uneven.Next(0.85f, 1.25f)));
        }
    }

    private void Decorate()
    {
        var uneven = new SeededRandom(17);
        foreach (var (sign, center) in BattleMap.Decoration())
        {
            var mesh = ChunkAt(center);
            using var _ = mesh.At(new Vector3(center.x, 0f, center.y), Quaternion.Euler(0f, uneven.Next(0f, 360f), 0f));
            if (sign == 'b')
                PropModels.Bush(mesh, uneven.Next(0.6f, 0.95f), uneven.Next(1000));
            else
                PropModels.Fence(mesh, 5f, uneven.Next(1000));
        }

        // Craters are only listed here; Scorched paints them. They keep 2 units from the long
        // sides and 4 from the short ones.
        for (var i = 0; i < 34; i++)
            _craters.Add((new Vector2(uneven.Next(-28f, 28f), uneven.Next(-46f, 46f)), uneven.Next(0.8f, 1.9f)));

        for (var i = 0; i < 420; i++) // grass where it is green, pebbles where it isn't
        {
            var at = new Vector2(uneven.Next(-0.5f, 0.5f) * (BattleMap.Width + 6f), uneven.Next(-0.5f, 0.5f) * (BattleMap.Length + 6f));
            var mesh = ChunkAt(at);
            using var _ = mesh.At(new Vector3(at.x, 0f, at.y), Quaternion.Euler(0f, uneven.Next(0f, 360f), 0f));
            // The first call that measures distances to woods. They are kept from then on, so
            // trees planted later would not count.
            if (Greenness(at) > 0.3f)
                PropModels.Tuft(mesh, uneven.Next(0.3f, 0.5f), i);
            else if (i % 2 == 0)
                mesh.Blob(
                    new Vector3(0f, 0.03f, 0f), new Vector3(0.16f, 0.1f, 0.13f) * uneven.Next(0.6f, 1.6f), i,
                    Solids.Shade(SceneryColors.Rock, 1.1f), rows: 3, columns: 5);
        }
    }

    private void RaiseCliffs()
    {
        var uneven = new SeededRandom(23);
        var (x, z) = (BattleMap.Width * 0.5f, BattleMap.Length * 0.5f);
        // A rock every 5.2 units, 2.6 to 4.5 outside the edge and so still on the ground's border.
        // These rows start 4 units beyond the corner.
        for (var way = -z - 4f; way <= z + 4f; way += 5.2f)
        {
            Raise(new Vector2(-x - uneven.Next(2.6f, 4.5f), way));
            Raise(new Vector2(x + uneven.Next(2.6f, 4.5f), way));
        }

        for (var way = -x; way <= x; way += 5.2f)
        {
            Raise(new Vector2(way, -z - uneven.Next(2.6f, 4.5f)));
            Raise(new Vector2(way, z + uneven.Next(2.6f, 4.5f)));
        }

        void Raise(Vector2 at)
        {
            var mesh = ChunkAt(at);
            using var _ = mesh.At(new Vector3(at.x, 0f, at.y));
            PropModels.Cliff(mesh, uneven.Next(2.4f, 3.6f), uneven.Next(1.8f, 4.2f), SceneryColors.Cliff, uneven.Next(10000));
        }
    }

    /// <summary>Trees are drawn as instances, but their shadows lie in the ground like all others.</summary>
    private MeshBuilder TreeShadows()
    {
        // Only the shade baker gets these shapes; they are not shown.
        var shadows = new MeshBuilder();
        foreach (var (_, place, _, size) in _trees)
        {
            shadows.Blob(
                place + new Vector3(0f, 1.8f * size, 0f), new Vector3(1.1f, 0.8f, 1.1f) * size, 3, Color.White, rows: 4, columns: 7);
            shadows.Tube(place, place + new Vector3(0f, 1.4f, 0f), 0.15f, 5, Color.White);
        }

        return shadows;
    }

    private float Greenness(Vector2 at)
    {
        // Full up to 1.25 units from a wood, gone at 6.25. Farther out only noise above 0.6 gives
        // green, and 0.85 gives all of it.
        var nearWood = MathOperations.Clamp01(1.25f - DistanceToWood(at) / 5f);
        return MathOperations.Clamp01((_noise.At(at.x * 0.13f + 40f, at.y * 0.13f + 9f) - 0.6f) * 4f + nearWood * 1.1f);
    }

    /// <summary>Measured once for each square unit; in between it is close enough.</summary>
    private float DistanceToWood(Vector2 at)
    {
        // Blends the four grid points around the place. For x = -2.3 the column is 61, which
        // stands for -3, and the share of the next column is 0.7.
        var (column, row) = ((int)MathF.Floor(at.x) + WoodGrid / 2, (int)MathF.Floor(at.y) + WoodGrid / 2);
        var (across, along) = (at.x - MathF.Floor(at.x), at.y - MathF.Floor(at.y));
        var low = MathOperations.Lerp(DistanceFrom(column, row), DistanceFrom(column + 1, row), across);
        var high = MathOperations.Lerp(DistanceFrom(column, row + 1), DistanceFrom(column + 1, row + 1), across);
        return MathOperations.Lerp(low, high, along);
    }

    private float DistanceFrom(int column, int row)
    {
        // Places outside the grid take the value at its edge.
        ref var known = ref _woodDistances[Math.Clamp(row, 0, WoodGrid - 1) * WoodGrid + Math.Clamp(column, 0, WoodGrid - 1)];
        if (known > 0f)
            return known;

        var nearest = float.MaxValue;
        foreach (var wood in _woods)
            nearest = MathF.Min(nearest, Vector2.SqrDistance(wood, new Vector2(column - WoodGrid / 2, row - WoodGrid / 2)));

        // The middle of a wood lies exactly on a grid point, where the distance is 0. The minimum
        // keeps that from reading as not measured.
        return known = MathF.Max(0.001f, MathF.Sqrt(nearest)); // several threads may find the same at once
    }

    private Color ColorOfGround(Vector2 at)
    {
        // Both weights add up to 1, so the mix stays in the range of the noise. The added offsets,
        // here and below, read other parts of the same noise, so that patterns don't coincide.
        var broad = _noise.At(at.x * 0.2f, at.y * 0.2f) * 0.6f + _noise.At(at.x * 0.8f + 9f, at.y * 0.8f) * 0.4f;
        var fine = _noise.At(at.x * 5f, at.y * 5f);
        var color = Color.Lerp(SceneryColors.Sand, SceneryColors.Earth, (broad - 0.35f) * 1.5f);

        var clumps = _noise.At(at.x * 1.9f + 5f, at.y * 1.9f) * 0.7f + fine * 0.3f;
        // Noise takes away from the green, which frays the edges of meadows: with greenness and
        // clumps both at 0.5 the result is 0.55.
        var grass = MathOperations.Clamp01((Greenness(at) * 1.25f - clumps * 0.75f) * 2.2f);
        color = Color.Lerp(color, Solids.Shade(SceneryColors.Grass, 0.9f + 0.22f * clumps), grass * 0.8f);

        var road = MathF.Abs(at.x - 5f * MathF.Sin(at.y * 0.09f)); // winds from end to end
        // With fine at 0.5 the road is full up to 2.1 units from its middle line and ends at 2.6.
        color = Color.Lerp(color, SceneryColors.Road, MathOperations.Clamp01((2.6f - road + (fine - 0.5f) * 0.7f) * 2f) * 0.8f);
        // The distance has no sign, so this finds the ruts on both sides of the middle line.
        var rut = MathF.Min(MathF.Abs(road - 0.95f), MathF.Abs(road + 0.95f));
        if (rut < 0.2f)
            color = Solids.Shade(color, 0.86f + 0.08f * MathF.Abs(MathF.Sin(at.y * 9f)));

        // Later layers cover earlier ones: slabs lie over road and grass, soot over slabs, and the
        // fine grain goes over everything.
        color = Paved(color, at, fine);
        color = Scorched(color, at);
        return Solids.Shade(color, 0.95f + 0.1f * fine);
    }

    /// <summary>Where shells have struck before: soot with a paler rim.</summary>
    private Color Scorched(Color color, Vector2 at)
    {
        foreach (var (center, radius) in _craters)
        {
            // Cuts off at about 1.73 radii, before the noise is read. The rim ends at 1.25; the
            // rest leaves room for its uneven edge.
            if (Vector2.SqrDistance(at, center) > radius * radius * 3f)
                continue;

            var way = (at - center).Length / radius + (_noise.At(at.x * 2.4f, at.y * 2.4f) - 0.5f) * 0.5f;
            // Soot is at its darkest up to 0.375 of the radius and fades to nothing at 1, where
            // the rim starts at its palest. Overlapping craters darken each other.
            if (way < 1f)
                color = Color.Lerp(color, SceneryColors.Scorched, MathOperations.Clamp01((1f - way) * 1.6f) * 0.6f);
            else if (way < 1.25f)
                color = Solids.Shade(color, 1f + (1.25f - way) * 0.3f);
        }

        return color;
    }

    /// <summary>The old market place in the middle, its slabs sinking into the sand.</summary>
    private Color Paved(Color color, Vector2 at, float fine)
    {
        // How far inside the edge the place is. With noise at 0.5 the square is a circle of radius
        // 7.5; other values move the edge in or out.
        var edge = 7.5f - at.Length + (_noise.At(at.x * 0.7f + 3f, at.y * 0.7f + 5f) - 0.5f) * 6f;
        if (edge < 0f)
            return color;

        // Every other column is shifted by half a slab. Odd columns below zero get -0.5 instead of
        // 0.5, which puts the joints in the same places.
        var (x, y) = (at.x / 1.2f, at.y / 1.2f + (int)MathF.Floor(at.x / 1.2f) % 2 * 0.5f);
        var (column, row) = (MathF.Floor(x), MathF.Floor(y));
        // Distance to the nearest side of the slab, in slabs: 0.045 is about 0.05 units.
        var joint = MathF.Min(MathF.Min(x - column, column + 1f - x), MathF.Min(y - row, row + 1f - y));
        // Read by whole column and row, so a slab has one tone throughout.
        var tone = 0.9f + 0.16f * _noise.At(column * 3.7f, row * 5.3f);
        var slab = joint < 0.045f ? SceneryColors.Joint : Solids.Shade(SceneryColors.Slab, tone);
        return Color.Lerp(color, slab, MathOperations.Clamp01(edge * 1.5f + (fine - 0.5f)) * 0.85f);
    }
}
