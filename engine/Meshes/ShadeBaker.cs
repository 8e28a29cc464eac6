using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vek.Engine.Drawing;
using Point = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Meshes;

/// <summary>
/// Bakes ambient occlusion and sun shadows by ray casting against static meshes. Triangles block light from both sides, and so does the
/// ground plane at y = 0.
/// </summary>
public sealed class ShadeBaker(IEnumerable<MeshBuilder> casters)
{
    private const int Directions = 26;

    // Rays start this far off the surface, to avoid self-shadowing.
    private const float Lift = 0.02f;

    private static readonly Vector3[] Dome = EvenDome();

    private readonly TriangleTree _tree = new(casters);

    public ShadeBaker(params ReadOnlySpan<MeshBuilder> casters)
        : this(casters.ToArray().AsEnumerable())
    {
    }

    /// <summary>The thread limit and the cancellation token of every bake with this baker, ground textures included.</summary>
    public ParallelOptions ParallelOptions { get; init; } = new();

    /// <summary>
    /// Bakes ambient occlusion into a mesh's vertex colours. Triangles that meet in a corner with the same normal share its shade, so that
    /// their edges don't show.
    /// </summary>
    /// <param name="reach">The maximum distance of an occluder.</param>
    public void Darken(MeshBuilder mesh, float strength = 0.65f, float reach = 1.1f)
    {
        var openness = Sample(mesh, (corner, at) => Openness(at, corner.Normal, reach));
        var corners = mesh.Corners;
        var shared = new Dictionary<(int, int, int, int, int, int), (float Sum, int Count)>(corners.Length);
        for (var i = 0; i < corners.Length; i++)
        {
            ref var total = ref CollectionsMarshal.GetValueRefOrAddDefault(shared, SurfacePoint(corners[i]), out _);
            total = (total.Sum + openness[i], total.Count + 1);
        }

        mesh.Change(corner =>
        {
            var (sum, count) = shared[SurfacePoint(corner)];
            return Painted(corner, Solids.Shade(corner.Color, 1f - strength * (1f - sum / count)));
        });
    }

    /// <summary>Bakes ambient light, sunlight and shadows into the vertex colours of a static mesh.</summary>
    public void Light(MeshBuilder mesh, SceneLight light, float reach = 2f)
    {
        var colors = Sample(mesh, (corner, at) => light.On(
            corner.Color, corner.Normal, SunShare(at, corner.Normal, light), Openness(at, corner.Normal, reach)));
        var corners = mesh.Corners;
        for (var i = 0; i < corners.Length; i++)
            corners[i] = Painted(corners[i], colors[i]);
    }

    /// <summary>Returns the unoccluded fraction of the hemisphere above a point: 1 in the open, 0 when enclosed.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float Openness(Point at, Point normal, float reach)
    {
        var up = TriangleTree.To(normal);
        var start = TriangleTree.To(at) + up * Lift;
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(up.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, up));
        var ahead = Vector3.Cross(up, side);
        var open = 0;
        foreach (var domeRay in Dome)
        {
            var direction = side * domeRay.X + up * domeRay.Y + ahead * domeRay.Z;
            var isGroundNear = direction.Y < 0f && start.Y < -direction.Y * reach;
            if (!isGroundNear && !_tree.IsBlocked(start, direction, reach))
                open++;
        }

        return open / (float)Dome.Length;
    }

    /// <summary>Returns the visible fraction of the sun's disc at a point, 0 to 1, which gives soft shadows.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float SunShare(Point at, Point normal, SceneLight light)
    {
        const int rays = 6;
        const int outerRays = 3;
        const float width = 0.07f;
        const float farthest = 30f;
        var sun = TriangleTree.To(light.SunDirection.Normalized);
        if (Vector3.Dot(sun, TriangleTree.To(normal)) <= 0f)
            return 0f;

        var start = TriangleTree.To(at) + TriangleTree.To(normal) * Lift;
        var side = Vector3.Normalize(Vector3.Cross(sun, Vector3.UnitY));
        var ahead = Vector3.Cross(sun, side);
        var seen = 0;
        for (var cast = 1; cast <= rays; cast++)
        {
            var i = rays - cast;
            var (turn, reach) = (i * 2.4f, width * MathF.Sqrt((i + 0.5f) / rays));
            var toward = Vector3.Normalize(sun + (side * MathF.Cos(turn) + ahead * MathF.Sin(turn)) * reach);
            if (!_tree.IsBlocked(start, toward, farthest))
                seen++;

            // The outer rays surround the inner ones: if they agree, the point is not in a penumbra.
            if (cast == outerRays && seen is 0 or outerRays)
                return seen / (float)outerRays;
        }

        return seen / (float)rays;
    }

    private static Vertex Painted(in Vertex corner, Color color) => new(corner.Position, corner.Normal, color, corner.Uv, corner.Uv2);

    /// <summary>Returns a value for each corner, sampled slightly towards the centre of its triangle.</summary>
    private T[] Sample<T>(MeshBuilder mesh, Func<Vertex, Point, T> sample)
    {
        var corners = mesh.Corners.ToArray();
        var samples = new T[corners.Length];
        Parallel.For(0, corners.Length / 3, ParallelOptions, triangle =>
        {
            var first = triangle * 3;
            var center = (corners[first].Position + corners[first + 1].Position + corners[first + 2].Position) / 3f;
            for (var i = first; i < first + 3; i++)
                samples[i] = sample(corners[i], Point.Lerp(corners[i].Position, center, 0.08f)); // a corner touches the neighbouring faces
        });
        return samples;
    }

    // A corner's position and normal, rounded so that the errors of different transforms don't keep equal corners apart.
    private static (int X, int Y, int Z, int NormalX, int NormalY, int NormalZ) SurfacePoint(in Vertex corner)
    {
        const float steps = 512f;
        const float normalSteps = 32f;
        var (at, normal) = (corner.Position * steps, corner.Normal * normalSteps);
        return (Round(at.x), Round(at.y), Round(at.z), Round(normal.x), Round(normal.y), Round(normal.z));

        static int Round(float value) => (int)MathF.Round(value);
    }

    private static Vector3[] EvenDome()
    {
        var directions = new Vector3[Directions];
        for (var i = 0; i < Directions; i++)
        {
            var height = MathF.Sqrt(1f - (i + 0.5f) / Directions); // cosine-weighted
            var ring = MathF.Sqrt(1f - height * height);
            var turn = i * 2.3999632f;
            directions[i] = new Vector3(ring * MathF.Cos(turn), height, ring * MathF.Sin(turn));
        }

        return directions;
    }
}
