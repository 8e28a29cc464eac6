using System.Runtime.CompilerServices;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;

namespace Vek.Engine.Drawing;

/// <summary>
/// The draws of one render pass, sorted by queue, then by sorting order. Within those, opaque draws come first, grouped by material and
/// mesh for instancing; transparent ones follow back to front.
/// </summary>
internal sealed class DrawList
{
    private const uint TransparentBit = 0x8000_0000;

    private Draw[] _items = new Draw[256];
    private ulong[] _keys = new ulong[256];
    private Frustum _frustum;

    public int Count { get; private set; }

    public ref readonly Draw this[int index] => ref _items[index];

    public DrawnView View { get; private set; }

    public void Begin(in DrawnView view)
    {
        View = view;
        _frustum = new Frustum(view.ViewProjection);
        Count = 0;
    }

    public bool IsInView(in Bounds bounds) => _frustum.IsInView(bounds);

    /// <summary>Adds a draw, unless it is fully transparent or outside the frustum.</summary>
    public void Add(Mesh mesh, Material material, in WorldMatrix placement, int order = 0)
    {
        var opacity = material.Shader.OpacityOf(material);
        if (opacity <= 0f)
            return;

        var bounds = placement.Apply(mesh.Bounds);
        if (!_frustum.IsInView(bounds))
            return;

        if (Count == _items.Length)
        {
            Array.Resize(ref _items, Count * 2);
            Array.Resize(ref _keys, Count * 2);
        }

        var isFading = opacity < 1f;
        var isBlended = isFading || material.Shader.Blend != Blend.None;
        var place = isBlended ? TransparentBit | BackToFrontKey(_frustum.DepthOf(bounds.Center)) : Kind(mesh, material);
        _keys[Count] = (ulong)(ushort)material.Queue << 48 | (ulong)(ushort)(order + 0x8000) << 32 | place;
        _items[Count++] = new Draw(mesh, material, placement, isFading, placement.IsMirrored);
    }

    public void Sort() => Array.Sort(_keys, _items, 0, Count);

    // Positive floats sort like their bit patterns; inverted, the nearest gets the highest key. The low bits keep draws at the same depth
    // in submission order, or they would flicker.
    private uint BackToFrontKey(float depth) =>
        (~BitConverter.SingleToUInt32Bits(MathF.Max(0f, depth)) & 0x7FFF_FE00) | ((uint)Count & 0x1FF);

    private static uint Kind(Mesh mesh, Material material) =>
        ((uint)RuntimeHelpers.GetHashCode(material) << 16 | (ushort)RuntimeHelpers.GetHashCode(mesh)) & ~TransparentBit;

    internal readonly record struct Draw(Mesh Mesh, Material Material, WorldMatrix WorldMatrix, bool IsFading, bool IsMirrored)
    {
        public bool CanBatchWith(in Draw other) =>
            Mesh == other.Mesh && Material == other.Material && IsMirrored == other.IsMirrored;
    }
}
