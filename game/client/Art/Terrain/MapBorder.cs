using Grimtread.Client.Art.Props;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Terrain;

/// <summary>
/// Builds what encloses a map: a wall with towers, or rock faces that rise to a plateau. Either begins where the rim's colliders do, and
/// is low enough not to hide a vehicle next to it.
/// </summary>
internal sealed class MapBorder
{
    /// <summary>The thickness of the rim's obstacles, which lie inside the map's bounds.</summary>
    public const float RimWidth = 2f;

    private const float WallThickness = 1.3f;
    private const float WallHeight = 1.6f;
    private const float TowerSpacing = 11f;
    private const float PlateauHeight = 2.6f;
    private const float FacetWidth = 1.25f;

    // From the foot of a rock face to its lip: distance from the foot, height and brightness of the stratum below.
    private static readonly (float Depth, float Height, float Tone)[] Strata =
        [(0f, 0f, 0f), (0.3f, 0.3f, 0.82f), (0.8f, 0.38f, 1.02f), (1.05f, 0.68f, 0.88f), (1.45f, 0.74f, 1.08f), (1.7f, 1f, 0.98f)];

    private readonly MapLayout _map;
    private readonly SceneryChunks _chunks;
    private readonly SeededRandom _random = new(31);

    // The inner edge of the ground outside, clockwise, with the outward direction at each point.
    private readonly List<(Vector2 Point, Vector2 Outward)> _edge = [];

    public MapBorder(MapLayout map, SceneryChunks chunks)
    {
        (_map, _chunks) = (map, chunks);
        if (map.Theme.HasBorderWall)
            AddWall();
        else
            AddRockFaces();
    }

    /// <summary>The y coordinate of the ground outside the border.</summary>
    public float Height => _map.Theme.HasBorderWall ? 0f : PlateauHeight;

    /// <summary>The ground inside the border; its edge is hidden under the wall or the rock.</summary>
    public Rect Field => _map.BoundsWith(WallThickness * 0.5f - RimWidth);

    /// <summary>Builds the ground between the border and the edge of an area. It doesn't cover the field, which saves fill rate.</summary>
    public Mesh BuildOuterGround(GroundTexture ground, Rect area)
    {
        const float bandWidth = 3f;
        const float overlap = 0.1f; // hides the cracks at the T-junctions between the band and the large quads
        var mesh = new MeshBuilder();
        var band = _map.BoundsWith(bandWidth + overlap);
        for (var i = 0; i < _edge.Count; i++)
        {
            var (from, to) = (_edge[i], _edge[(i + 1) % _edge.Count]);
            AddQuad(OnBand(from), OnBand(to), to.Point, from.Point);
        }

        var (inner, outer) = (Corners(_edge.Count > 0 ? _map.BoundsWith(bandWidth) : Field), Corners(area));
        for (var i = 0; i < inner.Count; i++)
            AddQuad(outer[i], outer[i + 1], inner[i + 1], inner[i]);

        return mesh.Build("outskirts");

        void AddQuad(Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
            mesh.Quad(ground.CornerAt(a), ground.CornerAt(b), ground.CornerAt(c), ground.CornerAt(d));

        Vector2 OnBand((Vector2 Point, Vector2 Outward) edge)
        {
            var far = edge.Point + edge.Outward * area.width;
            return new Vector2(Math.Clamp(far.x, band.minX, band.maxX), Math.Clamp(far.y, band.minY, band.maxY));
        }
    }

    private static Outline Corners(Rect area) => Outline.Rectangle(area.minX, area.minY, area.maxX, area.maxY);

    /// <summary>Returns evenly spaced points around a rectangle. At a corner, outward is the sum of both sides' normals.</summary>
    private static List<(Vector2 Point, Vector2 Outward)> Around(Rect area, float spacing)
    {
        var (corners, points) = (Corners(area), new List<(Vector2, Vector2)>());
        for (var side = 0; side < corners.Count; side++)
        {
            var steps = (int)MathF.Round(Vector2.Distance(corners[side], corners[side + 1]) / spacing);
            var outward = corners.Outwards(side);
            points.Add((corners[side], outward + corners.Outwards(side - 1)));
            for (var i = 1; i < steps; i++)
                points.Add((Vector2.Lerp(corners[side], corners[side + 1], i / (float)steps), outward));
        }

        return points;
    }

    private void AddWall()
    {
        const float towerWidth = 2.1f;
        var (towers, stone) = (Around(Field, TowerSpacing), _map.Theme.Cliff);
        for (var i = 0; i < towers.Count; i++)
        {
            var (point, outward) = towers[i];
            var along = towers[(i + 1) % towers.Count].Point - point;
            var size = new Vector2(WallThickness, along.Length);
            _chunks.Place(
                (point + along * 0.5f).ToVector3(), Quaternion.LookRotation(along.ToVector3()),
                mesh => Masonry.Wall(mesh, size, WallHeight, stone, Masonry.Rampart, _random.Next(10_000)));
            _chunks.Place(
                (point + outward * ((towerWidth - WallThickness) * 0.4f)).ToVector3(), Quaternion.Identity,
                mesh => Masonry.Tower(mesh, towerWidth, WallHeight + 0.35f, stone, _map.Theme.Roof));
        }
    }

    private void AddRockFaces()
    {
        var noise = new TiledNoise(5);
        var feet = Around(_map.BoundsWith(-RimWidth - 0.1f), FacetWidth);
        var columns = feet.ConvertAll(foot => RockColumn(foot.Point, foot.Outward, noise));
        for (var i = 0; i < columns.Count; i++)
        {
            var (left, right) = (columns[i], columns[(i + 1) % columns.Count]);
            var mesh = _chunks.At(left[0]);
            for (var row = 1; row < Strata.Length; row++)
            {
                var color = Solids.Shade(_map.Theme.Cliff, Strata[row].Tone * _random.Next(0.94f, 1.06f));
                mesh.Triangle(right[row - 1], left[row - 1], left[row], color);
                mesh.Triangle(right[row - 1], left[row], right[row], color);
            }

            _edge.Add((left[^1].ToVector2(), feet[i].Outward));
            if (_random.Next() < 0.15f)
                AddBoulder(mesh, left[_random.Pick(2, 4)]);

            // Boulders on the lip show the plateau's edge where the face below it is turned away from the camera.
            if (noise.At(left[0].x * 0.3f + 9f, left[0].z * 0.3f) > 0.45f)
                AddBoulder(mesh, left[^1] + feet[i].Outward.ToVector3() * _random.Next(0.1f, 1f));
        }
    }

    /// <summary>Returns a rock face's vertices above one point of its foot. The lip recedes unevenly, in bays and buttresses.</summary>
    private Vector3[] RockColumn(Vector2 foot, Vector2 outward, TiledNoise noise)
    {
        var recess = 0.7f + noise.At(foot.x * 0.22f, foot.y * 0.22f) * 1.4f + _random.Next(-0.15f, 0.25f);
        var tilt = noise.At(foot.x * 0.13f + 50f, foot.y * 0.13f) - 0.5f;
        var sideways = outward.SqrLength > 1.5f ? Vector2.Zero : outward.PerpendicularClockwise();
        return Array.ConvertAll(Strata, stratum =>
        {
            var point = foot + outward * (stratum.Depth * recess + _random.Next(0f, 0.28f)) + sideways * _random.Next(-0.3f, 0.3f);
            var unevenness = stratum.Height is > 0f and < 1f ? tilt * 0.3f + _random.Next(-0.04f, 0.04f) : 0f;
            return new Vector3(point.x, (stratum.Height + unevenness) * PlateauHeight, point.y);
        });
    }

    private void AddBoulder(MeshBuilder mesh, Vector3 center)
    {
        var radii = new Vector3(_random.Next(0.7f, 1.2f), 0.6f, _random.Next(0.7f, 1.2f)) * _random.Next(0.6f, 1.35f);
        var color = Color.Lerp(_map.Theme.Cliff, _map.Theme.Rock, _random.Next(0f, 0.6f));
        mesh.Blob(center, radii, _random.Next(1000), Solids.Shade(color, 0.92f), rows: 4, columns: 6);
    }
}
