/*
 * Answers whether a ray segment is obstructed by the triangles of a set of meshes. The constructor
 * flattens the meshes into one triangle array, and Split recursively reorders it in place until
 * each leaf covers a contiguous range. IsBlocked then walks the flat node list from index 0, the
 * root, with an explicit stack: it drops boxes that the ray misses and tests the triangles of the
 * leaves it reaches. It stops at the first hit found, which need not be the nearest.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vek.Engine.Meshes;

/// <summary>A bounding volume hierarchy for ray occlusion tests. Immutable, so safe on any thread.</summary>
internal sealed class TriangleTree
{
    private const int MaxLeafSize = 4;
    /// <summary>
    /// Limits the tree and the stack in IsBlocked together. An inner node is at depth 63 at most,
    /// where up to 62 siblings wait; pushing its two children then fills exactly 64 slots. Raising
    /// the depth limit alone could overflow the stack.
    /// </summary>
    private const int MaxDepth = 64;
    private const float MaxInverse = 1e20f;

    private readonly Triangle[] _triangles;
    private readonly Node[] _nodes;

    public TriangleTree(IEnumerable<MeshBuilder> meshes)
    {
        var triangles = new List<Triangle>();
        foreach (var mesh in meshes)
        {
            var corners = mesh.Corners;
            // Corners are read in threes, so a length that is not a multiple of three throws here.
            for (var i = 0; i < corners.Length; i += 3)
                triangles.Add(new Triangle(To(corners[i].Position), To(corners[i + 1].Position), To(corners[i + 2].Position)));
        }

        _triangles = [.. triangles];
        var nodes = new List<Node>();
        if (_triangles.Length > 0)
            Split(0, _triangles.Length, depth: 1, nodes);

        _nodes = [.. nodes];
    }

    /// <summary>Returns whether a ray of the given length hits any triangle, from either side.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // called millions of times per map load, before the JIT would tier up
    public bool IsBlocked(Vector3 start, Vector3 direction, float length)
    {
        if (_nodes.Length == 0)
            return false;

        // Finite, or a ray along a box's face would give NaN, which the native minimum and maximum don't order.
        var inverse = Vector3.Clamp(Vector3.One / direction, new Vector3(-MaxInverse), new Vector3(MaxInverse));
        Span<int> open = stackalloc int[MaxDepth];
        var count = 1;
        open[0] = 0;
        while (count > 0)
        {
            ref readonly var node = ref _nodes[open[--count]];
            if (!node.IsHitByRay(start, inverse, length))
                continue;

            if (node.Count == 0)
            {
                open[count++] = node.First;
                open[count++] = node.Second;
                continue;
            }

            for (var i = node.First; i < node.First + node.Count; i++)
            {
                if (_triangles[i].IsHit(start, direction, length))
                    return true;
            }
        }

        return false;
    }

    public static Vector3 To(Core.Geometry.Vector3 point) => new(point.x, point.y, point.z);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private int Split(int first, int count, int depth, List<Node> nodes)
    {
        // The span is a view of the field's array, so the swaps in Partition reorder the triangles
        // themselves and both halves stay contiguous.
        var triangles = _triangles.AsSpan(first, count);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        // Centres get bounds of their own because the split sorts by centre; a large triangle
        // would stretch the box without moving the centres.
        var (minCenter, maxCenter) = (min, max);
        foreach (ref readonly var triangle in triangles)
        {
            (min, max) = (Vector3.MinNative(min, triangle.Min), Vector3.MaxNative(max, triangle.Max));
            (minCenter, maxCenter) = (Vector3.MinNative(minCenter, triangle.Center), Vector3.MaxNative(maxCenter, triangle.Center));
        }

        // The slot is taken before recursing, which puts the root at index 0. The entry is a leaf
        // for now and is overwritten once both children have their indices.
        var index = nodes.Count;
        nodes.Add(new Node(min, max, first, 0, count));
        if (count <= MaxLeafSize || depth == MaxDepth)
            return index;

        var size = maxCenter - minCenter;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        // Splits at the middle of the centres' range, not at the median: centres at 0, 1, 2, 3 and
        // 10 give the limit 5 and groups of four and one.
        var below = Partition(triangles, axis, minCenter[axis] + size[axis] / 2f);
        if (below == 0 || below == count)
            below = count / 2; // all centres coincide

        var left = Split(first, below, depth + 1, nodes);
        var right = Split(first + below, count - below, depth + 1, nodes);
        nodes[index] = new Node(min, max, left, right, 0);
        return index;
    }

    /// <summary>Moves the triangles whose centre is below the limit to the front, and returns their number.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static int Partition(Span<Triangle> triangles, int axis, float limit)
    {
        // Triangles before this index have their centre below the limit; those from it up to i do
        // not.
        var below = 0;
        for (var i = 0; i < triangles.Length; i++)
        {
            if (triangles[i].Center[axis] >= limit)
                continue;

            (triangles[below], triangles[i]) = (triangles[i], triangles[below]);
            below++;
        }

        return below;
    }

    /// <summary>
    /// A leaf holds <c>Count</c> triangles from index <c>First</c>. An inner node has <c>Count</c> 0 and the children <c>First</c> and
    /// <c>Second</c>.
    /// </summary>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Second, int Count)
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool IsHitByRay(Vector3 start, Vector3 inverse, float length)
        {
            // Distances at which the ray crosses the two planes of each axis. For a box from x = 2
            // to 4 and a ray along x from 0, they are 2 and 4: a length of 5 hits, a length of 1
            // leaves before it enters.
            var (a, b) = ((Min - start) * inverse, (Max - start) * inverse);
            var (near, far) = (Vector3.MinNative(a, b), Vector3.MaxNative(a, b));
            // The zero rejects boxes behind the start and lets a ray that starts inside a box
            // count as a hit.
            var enter = float.MaxNative(float.MaxNative(near.X, near.Y), float.MaxNative(near.Z, 0f));
            var leave = float.MinNative(float.MinNative(far.X, far.Y), float.MinNative(far.Z, length));
            return enter <= leave;
        }
    }

    private readonly struct Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        private readonly Vector3 _corner = a;
        private readonly Vector3 _toB = b - a;
        private readonly Vector3 _toC = c - a;

        public Vector3 Min => _corner + Vector3.MinNative(Vector3.Zero, Vector3.MinNative(_toB, _toC));

        public Vector3 Max => _corner + Vector3.MaxNative(Vector3.Zero, Vector3.MaxNative(_toB, _toC));

        public Vector3 Center => _corner + (_toB + _toC) / 3f;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool IsHit(Vector3 start, Vector3 direction, float length)
        {
            // Möller–Trumbore test: u and v are the hit point's weights towards b and c. Dividing
            // by the signed determinant makes both faces count, and a determinant near zero means
            // a parallel ray or a triangle without area.
            var across = Vector3.Cross(direction, _toC);
            var depth = Vector3.Dot(_toB, across);
            if (MathF.Abs(depth) < 1e-8f)
                return false;

            var delta = start - _corner;
            var u = Vector3.Dot(delta, across) / depth;
            if (u is < 0f or > 1f)
                return false;

            var over = Vector3.Cross(delta, _toB);
            var v = Vector3.Dot(direction, over) / depth;
            if (v < 0f || u + v > 1f)
                return false;

            var distance = Vector3.Dot(_toC, over) / depth;
            // Both ends are exclusive, so a surface at the start or exactly at the end does not
            // block. The distance counts multiples of the direction, which must have unit length
            // for it to match world units.
            return distance > 1e-4f && distance < length;
        }
    }
}
