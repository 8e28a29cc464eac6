/*
 * Stores one mesh vertex in 36 bytes, packing normal and colour in the constructor and unpacking
 * them in the properties, so both read back rounded.
 */
using System.Runtime.InteropServices;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Meshes;

/// <summary>A vertex in its GPU layout. Normal and colour are packed into four bytes each.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex
{
    /// <summary>
    /// Sum of the fields: 12 + 8 + 8 + 4 + 4 bytes. It must change with them.
    /// </summary>
    public const int Size = 36;

    public readonly Vector3 Position;
    public readonly Vector2 Uv;
    public readonly Vector2 Uv2;
    private readonly uint _normal;
    private readonly uint _color;

    public Vertex(Vector3 position, Vector3 normal, Color color, Vector2 uv = default, Vector2 uv2 = default)
    {
        Position = position;
        Uv = uv;
        Uv2 = uv2;
        _normal = Signed(normal.x) | Signed(normal.y) << 8 | Signed(normal.z) << 16;
        _color = Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;
    }

    /// <summary>
    /// The sbyte casts restore the sign: -1 is stored as 129 and reads back as -127 / 127.
    /// </summary>
    public Vector3 Normal => new((sbyte)_normal / 127f, (sbyte)(_normal >> 8) / 127f, (sbyte)(_normal >> 16) / 127f);

    public Color Color => new((_color & 0xFF) / 255f, (_color >> 8 & 0xFF) / 255f, (_color >> 16 & 0xFF) / 255f, (_color >> 24) / 255f);

    /// <summary>
    /// The byte cast stops a negative value's sign bits from spilling into the neighbouring
    /// components.
    /// </summary>
    private static uint Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1f, 1f) * 127f);

    private static uint Byte(float value) => (uint)MathF.Round(MathOperations.Clamp01(value) * 255f);
}
