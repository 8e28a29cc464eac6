using SkiaSharp;
using Vek.Engine.Materials;

namespace Vek.Engine.UI.Rendering;

/// <summary>A sprite rasterized at one size. As in the atlas, the first row is the top one and alpha is premultiplied.</summary>
internal sealed class SpriteTexture(Sprite sprite, int width, int height)
    : Texture(sprite.Name, width, height, Rasterize(sprite, width, height))
{
    /// <summary>In seconds of <see cref="Hosting.FrameTime.Elapsed"/>.</summary>
    public float LastPainted { get; set; }

    /// <summary>Whether the sprite has been rasterized at another size since.</summary>
    public bool IsOutdated { get; set; }

    private static unsafe byte[] Rasterize(Sprite sprite, int width, int height)
    {
        var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[format.BytesSize];
        fixed (byte* start = pixels)
        {
            using var surface = SKSurface.Create(format, (nint)start, format.RowBytes);
            sprite.Paint(surface.Canvas, 0, 0, width, height);
        }

        SKGraphics.PurgeResourceCache(); // it keeps scaled images
        return pixels;
    }
}
