using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using SkiaSharp;
using Vek.Engine.Materials;

namespace Vek.Engine.UI.Rendering;

/// <summary>
/// Scales textures down to their size on screen, several times faster than Skia with mipmaps: a window may open with 20 new images.
/// </summary>
internal static class Downscaler
{
    /// <summary>Returns an upright image in which each pixel is the average of the texture's area that it covers.</summary>
    /// <param name="width">In pixels, at most the texture's width.</param>
    /// <param name="height">In pixels, at most the texture's height.</param>
    public static SKImage Scale(Texture texture, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var source = MemoryMarshal.Cast<byte, uint>(texture.Pixels);
        var target = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var columns = new Vector128<float>[texture.Width + 1]; // the last one stays zero
        var step = (float)texture.Height / height;
        for (var y = 0; y < height; y++)
        {
            var (from, to) = (y * step, MathF.Min((y + 1) * step, texture.Height));
            Array.Clear(columns);
            for (var row = (int)from; row < to; row++)
                AddRow(columns, source.Slice(row * texture.Width, texture.Width), (MathF.Min(row + 1, to) - MathF.Max(row, from)) / step);

            Average(columns, target.Slice((height - 1 - y) * width, width)); // a texture's first row is its lowest
        }

        bitmap.SetImmutable(); // so that the image shares its pixels
        return SKImage.FromBitmap(bitmap);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // the first window would open before the JIT tiers up
    private static void AddRow(Span<Vector128<float>> columns, ReadOnlySpan<uint> row, float weight)
    {
        for (var x = 0; x < row.Length; x++)
        {
            var channels = Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalarUnsafe(row[x]).AsByte()));
            columns[x] += Vector128.ConvertToSingle(channels.AsInt32()) * weight;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Average(ReadOnlySpan<Vector128<float>> columns, Span<uint> target)
    {
        var step = (columns.Length - 1f) / target.Length;
        for (var x = 0; x < target.Length; x++)
        {
            var (from, to) = (x * step, (x + 1) * step);
            var (first, last) = ((int)from, (int)to);
            var sum = columns[first] * (first + 1 - from) + columns[last] * (to - last);
            for (var column = first + 1; column < last; column++)
                sum += columns[column];

            var channels = Vector128.ConvertToInt32(sum / step + Vector128.Create(0.5f)).AsUInt32();
            var words = Vector128.Narrow(channels, channels);
            target[x] = Vector128.Narrow(words, words).AsUInt32()[0];
        }
    }
}
