using System.Runtime.InteropServices;
using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>A UI vertex in its GPU layout: position in pixels from the lower left, colour with premultiplied alpha.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Vertex
{
    public float X;
    public float Y;
    public float U;
    public float V;
    public uint Color;

    /// <summary>Additive white light, 0 to 255 per channel, applied where the texture is opaque.</summary>
    public uint Light;

    public static uint Pack(Color color)
    {
        var alpha = Share(color.A);
        return (uint)(Share(color.R) * alpha * 255f + 0.5f)
            | (uint)(Share(color.G) * alpha * 255f + 0.5f) << 8
            | (uint)(Share(color.B) * alpha * 255f + 0.5f) << 16
            | (uint)(alpha * 255f + 0.5f) << 24;
    }

    public static uint PackLight(float light) => (uint)(Share(light) * 255f + 0.5f) * 0x010101u;

    private static float Share(float value) => Math.Clamp(value, 0f, 1f);
}
