/*
 * Keeps triangles in CPU arrays and copies them to GPU buffers on demand. Fill checks and stores
 * the data and marks it as changed without touching the GPU. The next Bind creates the vertex
 * array if there is none, and calls Upload when the mark is set. Upload overwrites the GPU buffers
 * while they are large enough and replaces them otherwise. The CPU copy stays in place afterwards,
 * so the triangles can still be read back. Destroy, or else the finalizer, drops the GPU handles.
 */
using Raylib_cs;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Meshes;

/// <summary>
/// A triangle mesh; front faces wind clockwise. It can be refilled at any time, even every frame, and its vertices are readable without a
/// window.
/// </summary>
public sealed class Mesh
{
    private const int UnsignedByte = Rlgl.UNSIGNED_BYTE;
    private const int SignedByte = 0x1400;

    /// <summary>
    /// Both arrays can be longer than their contents. VertexCount and IndexCount mark where the
    /// valid data ends; entries beyond that may be left over from an earlier fill.
    /// </summary>
    private Vertex[] _vertices = [];
    private ushort[] _indices = [];
    private bool _isChanged = true;
    private GraphicsHandle _array = new(GraphicsKind.VertexArray);
    private GraphicsHandle _vertexBuffer = new(GraphicsKind.VertexBuffer);
    private GraphicsHandle _indexBuffer = new(GraphicsKind.VertexBuffer);
    /// <summary>
    /// Counts the vertices the GPU buffer has room for, not those in use. Upload compares
    /// VertexCount with it to choose between overwriting and replacing.
    /// </summary>
    private int _vertexCapacity;
    private int _indexCapacity;

    public Mesh(string name) => Name = name;

    public Mesh(string name, ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices)
        : this(name) => Fill(vertices, indices);

    ~Mesh() => DropHandles();

    public string Name { get; }

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, VertexCount);

    /// <summary>Three indices per triangle; empty for a non-indexed mesh.</summary>
    public ReadOnlySpan<ushort> Indices => _indices.AsSpan(0, IndexCount);

    public int VertexCount { get; private set; }

    public int IndexCount { get; private set; }

    /// <summary>
    /// Six indices make two triangles, however many vertices they share; without indices, six
    /// vertices make two.
    /// </summary>
    public int TriangleCount => (IndexCount > 0 ? IndexCount : VertexCount) / 3;

    /// <summary>The bounding box in mesh space.</summary>
    public Bounds Bounds { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>A version number that increases with each <see cref="Fill"/>.</summary>
    internal long Version { get; private set; }

    /// <summary>Replaces all triangles. The internal arrays only grow, so refilling at a steady size doesn't allocate.</summary>
    public void Fill(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices = default)
    {
        // With indices the vertex count is free: 4 vertices and 6 indices make two triangles.
        // Without indices, the vertices themselves must come in threes. This check and the next
        // run before anything is stored, so a rejected fill leaves the previous triangles intact.
        if (indices.Length % 3 != 0 || indices.Length == 0 && vertices.Length % 3 != 0)
            throw new ArgumentException(
                $"\"{Name}\" has {indices.Length} indices and {vertices.Length} vertices, which don't form whole triangles");

        foreach (var index in indices)
        {
            if (index >= vertices.Length)
                throw new ArgumentException($"\"{Name}\" refers to vertex {index} of {vertices.Length}");
        }

        // At least doubling keeps gradual growth from reallocating each time: going from 100 to
        // 101 vertices makes room for 200, while a jump to 500 allocates exactly 500.
        if (vertices.Length > _vertices.Length)
            _vertices = new Vertex[Math.Max(vertices.Length, _vertices.Length * 2)];

        if (indices.Length > _indices.Length)
            _indices = new ushort[Math.Max(indices.Length, _indices.Length * 2)];

        vertices.CopyTo(_vertices);
        indices.CopyTo(_indices);
        (VertexCount, IndexCount) = (vertices.Length, indices.Length);
        Bounds = BoundsOf(vertices);
        _isChanged = true;
        Version++;
    }

    /// <summary>Frees the GPU memory. Renderers that still use the mesh draw nothing.</summary>
    public void Destroy()
    {
        IsDestroyed = true;
        DropHandles();
        GC.SuppressFinalize(this);
    }

    /// <summary>Returns a triangle's vertex; three successive corners make a triangle, with or without an index buffer.</summary>
    internal Vertex CornerAt(int corner) => Vertices[IndexCount > 0 ? Indices[corner] : corner];

    public override string ToString() => $"{Name} ({TriangleCount} triangles)";

    /// <summary>Binds the mesh for the next draw call, uploading it if it has changed.</summary>
    internal void Bind()
    {
        // A new vertex array has no attributes or index buffer attached. Zero capacities make
        // Upload create fresh buffers, which attaches them, and the changed mark makes sure that
        // Upload runs even if the data is old.
        if (_array.Number == 0)
        {
            _array.Number = Rlgl.LoadVertexArray();
            (_vertexCapacity, _indexCapacity, _isChanged) = (0, 0, true);
        }

        Rlgl.EnableVertexArray(_array.Number);
        if (!_isChanged)
            return;

        _isChanged = false;
        Upload();
    }

    private static Bounds BoundsOf(ReadOnlySpan<Vertex> vertices)
    {
        if (vertices.IsEmpty)
            return default;

        // Starting from the first vertex, not from zero, keeps the origin out of the box of a mesh
        // that lies elsewhere.
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (ref readonly var vertex in vertices)
        {
            var at = vertex.Position;
            min = new Vector3(MathF.Min(min.x, at.x), MathF.Min(min.y, at.y), MathF.Min(min.z, at.z));
            max = new Vector3(MathF.Max(max.x, at.x), MathF.Max(max.y, at.y), MathF.Max(max.z, at.z));
        }

        return Bounds.Between(min, max);
    }

    /// <summary>
    /// Needs the mesh's vertex array to be bound, because OpenGL records the attribute layout and
    /// the index buffer in the bound array. Bind enables it just before the call.
    /// </summary>
    private unsafe void Upload()
    {
        fixed (Vertex* vertices = _vertices)
        {
            if (VertexCount <= _vertexCapacity)
            {
                Rlgl.UpdateVertexBuffer(_vertexBuffer.Number, vertices, VertexCount * Vertex.Size, 0);
            }
            else
            {
                _vertexBuffer.Drop();
                // Loads the whole array, spare room included, so the GPU buffer has the same
                // capacity as the CPU array. Later fills that fit then take the cheaper branch
                // above.
                _vertexBuffer.Number = Rlgl.LoadVertexBuffer(vertices, _vertices.Length * Vertex.Size, false);
                _vertexCapacity = _vertices.Length;
                // Attributes refer to the buffer that is bound when they are set, so they must be
                // described again after each replacement, while the new buffer is still bound.
                DescribeVertices();
            }
        }

        // A fill without indices leaves an existing index buffer and its capacity alone, ready for
        // a later indexed fill.
        if (IndexCount == 0)
            return;

        fixed (ushort* indices = _indices)
        {
            if (IndexCount <= _indexCapacity)
            {
                Rlgl.UpdateVertexBufferElements(_indexBuffer.Number, indices, IndexCount * sizeof(ushort), 0);
            }
            else
            {
                _indexBuffer.Drop();
                _indexBuffer.Number = Rlgl.LoadVertexBufferElement(indices, _indices.Length * sizeof(ushort), false);
                _indexCapacity = _indices.Length;
            }
        }
    }

    /// <summary>
    /// The offsets are bytes within a Vertex and must match its field layout: 12 for the position,
    /// 8 for each UV pair, then 3 signed bytes of normal at 28 and 4 colour bytes at 32. Byte 31
    /// isn't read. Normalized bytes reach the shader as fractions, so a colour byte of 255 arrives
    /// as 1.
    /// </summary>
    private static void DescribeVertices()
    {
        Describe(VertexSlot.Position, 3, Rlgl.FLOAT, false, 0);
        Describe(VertexSlot.Uv, 2, Rlgl.FLOAT, false, 12);
        Describe(VertexSlot.Uv2, 2, Rlgl.FLOAT, false, 20);
        Describe(VertexSlot.Normal, 3, SignedByte, true, 28);
        Describe(VertexSlot.Color, 4, UnsignedByte, true, 32);
    }

    private static void Describe(uint slot, int components, int type, bool isNormalized, int offset)
    {
        Rlgl.SetVertexAttribute(slot, components, type, isNormalized, Vertex.Size, offset);
        Rlgl.EnableVertexAttribute(slot);
    }

    private void DropHandles()
    {
        _array.Drop();
        _vertexBuffer.Drop();
        _indexBuffer.Drop();
    }
}
