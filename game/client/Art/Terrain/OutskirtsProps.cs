/*
 * Dresses the ground around a map with models. Scatter runs a few passes chosen by the theme's
 * outskirts type, and a pass goes through Spread, which walks a jittered grid, tests its points
 * and has SceneryChunks place a model where one fits. The passes share _taken, so what runs first
 * claims its room and later passes fill what is left. Placement and model details also draw from
 * one generator in turn, so adding or removing a draw changes what comes after it.
 */
using Grimtread.Client.Art.Props;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Scatters trees, rocks, buildings and boats over the landscape beyond a map's border.</summary>
/// <param name="height">The y coordinate of the ground there.</param>
internal sealed class OutskirtsProps(MapLayout map, OutskirtsPainter landscape, SceneryChunks chunks, float height)
{
    /// <summary>
    /// Reach beyond the bounds on either side: a map of 60 by 40 is dressed over 108 by 68.
    /// </summary>
    private static readonly Vector2 Margin = new(24f, 14f);

    private readonly MapTheme _theme = map.Theme;
    private readonly SeededRandom _random = new(29);
    private readonly TiledNoise _noise = new(3);
    /// <summary>
    /// Circles in map coordinates that props already cover. Spread checks against them before
    /// adding its own, while AddQuay only adds, as the shore dictates where piers go.
    /// </summary>
    private readonly List<(Vector2 Center, float Radius)> _taken = [];

    /// <summary>
    /// A read draws a new number from _random, so reading twice gives two draws and shifts later
    /// ones.
    /// </summary>
    private int Seed => _random.Next(10_000);

    public void Scatter()
    {
        switch (_theme.Outskirts)
        {
            case OutskirtsType.Woods:
                // Houses go first because they need the widest free circle; after the trees they
                // would hardly find one.
                Spread(22f, 3f, (_, distance) => distance < 9f, AddHouse);
                Spread(9f, 1.4f, (_, _) => true, AddRocks);
                // The threshold rises with distance, from 0.38 at 10 units to 0.48 at 20, so the
                // wood thins outwards.
                Spread(2.5f, 0.8f, (point, distance) => Density(point) > 0.28f + distance * 0.01f, AddTree);
                break;
            case OutskirtsType.Camp:
                Spread(16f, 1.6f, (_, distance) => distance < 6f, mesh => BuildingModels.Watchtower(mesh, _theme.Roof));
                Spread(5.5f, 2.2f, (point, _) => Density(point) < 0.45f, BuildingModels.Tent);
                Spread(6f, 1f, (point, _) => Density(point) < 0.5f, AddSupplies);
                Spread(2.7f, 0.8f, (point, _) => Density(point) > 0.52f, AddTree);
                break;
            case OutskirtsType.Desert:
                Spread(7f, 2.4f, (point, _) => Density(point) > 0.5f, AddOutcrop);
                Spread(6f, 1.2f, (_, _) => true, AddRocks);
                Spread(4f, 0.7f, (point, _) => Density(point) < 0.6f, AddCactus);
                break;
            case OutskirtsType.Farmland:
                // The three tests exclude one another: houses need an inset above 2 and bales one
                // above 1.5 with a different first value, while trees keep to insets below 0.6,
                // along the edges of plots.
                Spread(6f, 3f, (point, _) => landscape.PlotAt(point) is ( < 0, > 2f), AddHouse);
                Spread(4.5f, 0.7f, (point, _) => landscape.PlotAt(point) is (0, > 1.5f), PropModels.HayBale);
                Spread(2f, 0.9f, (point, _) => landscape.PlotAt(point).Inset < 0.6f && Density(point) > 0.35f, AddTree);
                break;
            case OutskirtsType.Island:
                // Offshore distance is negative on land, so boats float clear of the beach, rocks
                // straddle the waterline and trees stay inland.
                Spread(15f, 2.5f, (point, _) => landscape.DistanceOffshore(point) is > 2f and < 9f, AddBoat);
                Spread(6f, 1.2f, (point, _) => landscape.DistanceOffshore(point) is > -1f and < 2.5f, AddRocks);
                Spread(2.2f, 0.7f, (point, _) => landscape.DistanceOffshore(point) < -1.2f, AddTree);
                break;
            case OutskirtsType.Harbour:
                // Must precede the boats: it enters the piers in _taken, which keeps boats from
                // being placed across them.
                AddQuay();
                Spread(9f, 2.8f, (point, _) => landscape.DistanceOffshore(point) is > 2.5f and < 12f, AddBoat);
                Spread(2.6f, 0.9f, (point, _) => landscape.DistanceOffshore(point) < -1f && Density(point) > 0.4f, AddSupplies);
                break;
        }
    }

    /// <summary>Noise from 0 to 1 that groups props into thickets and clearings.</summary>
    private float Density(Vector2 point) => _noise.At(point.x * 0.12f, point.y * 0.12f);

    /// <summary>Adds a model at each point of a jittered grid that suits it and is still free.</summary>
    /// <param name="suits">Takes the point and its distance from the map's bounds.</param>
    private void Spread(float spacing, float radius, Func<Vector2, float, bool> suits, Action<MeshBuilder> add)
    {
        var area = new Rect(map.Bounds.min - Margin, map.Bounds.size + Margin * 2f);
        // Gap to the border, measured from the prop's centre. A tree of radius 0.8 may stand 0.5
        // away from a border wall but must keep 2.2 without one.
        var nearest = radius + (_theme.HasBorderWall ? -0.3f : 1.4f);
        for (var y = area.minY; y <= area.maxY; y += spacing)
        {
            for (var x = area.minX; x <= area.maxX; x += spacing)
            {
                // Jitter of up to 0.4 of the spacing can bring neighbours within 0.2 of it along
                // an axis, so props of the same pass need the overlap test too. It is drawn before
                // the tests, so rejected points use up numbers as well.
                var point = new Vector2(x, y) + new Vector2(_random.Next(-0.4f, 0.4f), _random.Next(-0.4f, 0.4f)) * spacing;
                var distance = map.DistanceOutside(point);
                if (distance < nearest || !suits(point, distance)
                    || _taken.Exists(other => Vector2.Distance(other.Center, point) < other.Radius + radius))
                    continue;

                _taken.Add((point, radius));
                // Map y becomes world z. The turn is drawn before Place runs the callback, which
                // then makes the model's own draws.
                chunks.Place(new Vector3(point.x, height, point.y), Quaternion.Euler(0f, _random.Next(0f, 360f), 0f), add);
            }
        }
    }

    /// <summary>Kerbstones along the water, with a pier now and then.</summary>
    private void AddQuay()
    {
        const float kerbLength = 3f;
        const float pierLength = 7f;
        var quay = map.BoundsWith(OutskirtsPainter.ShoreDistance);
        var corners = Outline.Rectangle(quay.minX, quay.minY, quay.maxX, quay.maxY);
        // The last side reads corners[Count], so this relies on the outline's index wrapping round
        // to the first corner.
        for (var side = 0; side < corners.Count; side++)
        {
            var (along, outward) = (corners[side + 1] - corners[side], corners.Outwards(side));
            // Rounds down and stretches the stones to fill the side: 50 units give 16 stones at
            // intervals of 3.125, each 3.065 long with the 0.06 joint.
            var count = (int)(along.Length / kerbLength);
            var kerb = Outline.Rectangle(new Vector2(along.Length / count - 0.06f, 0.7f));
            for (var i = 0; i < count; i++)
            {
                var point = corners[side] + along * ((i + 0.5f) / count);
                var rotation = Quaternion.LookRotation(outward.ToVector3());
                var stone = Solids.Shade(_theme.Wall, _random.Next(0.8f, 0.95f));
                chunks.Place(point.ToVector3(), rotation, mesh => mesh.Loft(kerb, 0f, 0.3f, stone, 0.08f));
                // Stones 2, 7, 12 and so on carry a pier, which keeps piers away from the start of
                // a side.
                if (i % 5 != 2)
                    continue;

                chunks.Place(point.ToVector3(), rotation, mesh => BuildingModels.Pier(mesh, pierLength, Seed));
                // Two small circles, 2.8 and 5.95 out from the quay, stand in for the long narrow
                // pier. A boat of radius 2.8 thus stays at least 3.8 from both centres.
                _taken.Add((point + outward * (pierLength * 0.4f), 1f));
                _taken.Add((point + outward * (pierLength * 0.85f), 1f));
            }
        }
    }

    private void AddTree(MeshBuilder mesh)
    {
        var kind = _theme.Trees[_random.Next(_theme.Trees.Count)];
        // Nests inside the transform that Place has set, so the tree is scaled about its own foot.
        using (mesh.At(Vector3.Zero, null, Vector3.One * _random.Next(0.9f, 1.45f)))
            Trees.AddSimple(mesh, kind.Shape, Solids.Shade(kind.Color, _random.Next(0.8f, 0.98f)), Seed);
    }

    private void AddRocks(MeshBuilder mesh) => PropModels.Rocks(mesh, _random.Next(0.6f, 1.3f), _theme.Rock, Seed);

    private void AddOutcrop(MeshBuilder mesh) => PropModels.Rocks(mesh, _random.Next(1.8f, 2.7f), _theme.Cliff, Seed);

    private void AddCactus(MeshBuilder mesh)
    {
        if (_random.Next() < 0.5f)
            PropModels.Cactus(mesh, _random.Next(1.5f, 2.6f), _theme.Trees[0].Color);
        else
            PropModels.Bush(mesh, _random.Next(0.5f, 0.9f), _theme.Grass, Seed);
    }

    private void AddHouse(MeshBuilder mesh) =>
        BuildingModels.House(mesh, new Vector2(_random.Next(4f, 5.2f), 3.4f), SceneryColors.Plaster, _theme.Roof, Seed);

    /// <summary>
    /// Crates is listed twice to weight the draw towards it over barrels.
    /// </summary>
    private void AddSupplies(MeshBuilder mesh) =>
        _random.Pick<Action<MeshBuilder, int>>(PropModels.Crates, PropModels.Crates, PropModels.Barrels)(mesh, Seed);

    private void AddBoat(MeshBuilder mesh) =>
        BuildingModels.Boat(mesh, Color.Lerp(_random.Pick(SceneryColors.Rust, SceneryColors.Teal, SceneryColors.Ochre), _theme.Wall, 0.2f));
}
