/*
 * Computes a square camouflage texture on the CPU, pixel by pixel, by blending three colours with
 * thresholded tiled noise, then uploads it with repeat wrapping.
 */
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>Generates a vehicle's paint: a tileable texture of a base colour with soft-edged patches of two others.</summary>
public static class Skin
{
    private const int Size = 64;

    public static Texture Camouflage(string name, Color main, Color second, Color third, int seed)
    {
        var pixels = new byte[Size * Size * 4];
        var noise = new TiledNoise(seed);
        for (var y = 0; y < Size; y++)
        {
            for (var x = 0; x < Size; x++)
            {
                // Dividing by Size stops at 63/64, so the first column is not repeated when the
                // texture tiles.
                var (u, v) = (x / (float)Size, y / (float)Size);
                // The weight is 0 at noise 0.56 and reaches 1 near 0.602, which gives the narrow
                // soft edge. The third colour is blended afterwards and so lies on top; its
                // offsets sample elsewhere to keep the patches from coinciding.
                var color = Color.Lerp(main, second, (noise.At(u, v, 4) - 0.56f) * 24f);
                color = Color.Lerp(color, third, (noise.At(u + 0.37f, v + 0.61f, 5) - 0.64f) * 24f);
                var at = (y * Size + x) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (Byte(color.R), Byte(color.G), Byte(color.B), 255);
            }
        }

        var skin = new Texture(name, Size, Size) { Wrap = TextureWrap.Repeat };
        skin.SetPixels(0, 0, Size, Size, pixels);
        return skin;
    }

    /// <summary>
    /// Clamps before the cast, since an out-of-range value would not convert to a meaningful byte.
    /// Fractions are dropped: 0.5 gives 127.
    /// </summary>
    private static byte Byte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f);
}
