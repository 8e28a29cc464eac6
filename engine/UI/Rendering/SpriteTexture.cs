using System.Buffers;
using SkiaSharp;
using Vek.Engine.Materials;

namespace Vek.Engine.UI.Rendering;

/// <summary>A sprite rasterized at one size. As in the atlas, the first row is the top one and alpha is premultiplied.</summary>
internal sealed class SpriteTexture : Texture
{
    private readonly byte[] _pixels; // rented: while a window is resized, megabytes of garbage would remain of each size

    public SpriteTexture(Sprite sprite, int width, int height)
        : this(sprite, width, height, Rasterize(sprite, width, height))
    {
    }

    private SpriteTexture(Sprite sprite, int width, int height, byte[] pixels)
        : base(sprite.Name, width, height, pixels) => _pixels = pixels;

    /// <summary>In seconds of <see cref="Hosting.FrameTime.Elapsed"/>.</summary>
    public double LastPainted { get; set; }

    /// <summary>Whether the sprite has been rasterized at another size since.</summary>
    public bool IsOutdated { get; set; }

    public override void Destroy()
    {
        if (!IsDestroyed)
            ArrayPool<byte>.Shared.Return(_pixels);

        base.Destroy();
    }

    private static unsafe byte[] Rasterize(Sprite sprite, int width, int height)
    {
        var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = ArrayPool<byte>.Shared.Rent(format.BytesSize);
        fixed (byte* start = pixels)
        {
            using var surface = SKSurface.Create(format, (nint)start, format.RowBytes);
            surface.Canvas.Clear();
            sprite.Paint(surface.Canvas, 0, 0, width, height);
        }

        SKGraphics.PurgeResourceCache(); // it keeps scaled images
        return pixels;
    }
}
