using SkiaSharp;
using Vek.Core.Logging;

namespace Vek.Engine.UI.Rendering;

/// <summary>
/// The texture atlas of all UI glyphs and sprites, each rasterized at its exact size on screen. That keeps them sharp at every resolution
/// and lets the UI be drawn in one batch.
/// </summary>
internal sealed class Atlas : IDisposable
{
    /// <summary>The number of horizontal subpixel positions for glyphs.</summary>
    public const int StepsPerPixel = 4;

    private const int Gap = 1;
    private const int InitialSize = 2048;
    private const int MaxSize = 4096;
    private const int SolidSize = 4;
    private const float RimSteps = 4f;

    private readonly Dictionary<ulong, Slot> _slots = [];
    private readonly List<Shelf> _shelves = [];
    private readonly SKRect[] _bounds = new SKRect[1];
    private readonly SKPaint _fill = new() { Color = SKColors.White, IsAntialias = true };
    private readonly SKPaint _rim = new()
    {
        Color = SKColors.White,
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeJoin = SKStrokeJoin.Round
    };

    private SKSurface? _surface;
    private int _nextShelf;
    private int _changedFrom;
    private int _changedTo;
    private bool _isShortageReported;

    public Atlas() => Clear(InitialSize);

    /// <summary>Width and height in pixels.</summary>
    public int Size { get; private set; }

    /// <summary>Whether an allocation has failed since the atlas was last cleared.</summary>
    public bool IsFull { get; private set; }

    /// <summary>A patch of plain white, for filled shapes.</summary>
    public Slot Solid { get; private set; }

    /// <summary>
    /// Returns the slot of a white glyph. The slot's offset leads from the glyph's origin on the baseline to its upper left pixel.
    /// </summary>
    /// <param name="size">Font size in pixels, rounded to eighths.</param>
    /// <param name="step">The subpixel offset, in units of 1 / <see cref="StepsPerPixel"/>.</param>
    /// <param name="rim">Outline width in pixels to rasterize instead of the glyph; 0 for the glyph itself.</param>
    public Slot Glyph(Font font, ushort glyph, float size, int step, float rim = 0f)
    {
        var (sizeEighths, rimSteps) = ((ulong)MathF.Round(size * 8f), (ulong)MathF.Round(rim * RimSteps));
        var key = (ulong)font.Number << 48 | (ulong)glyph << 32 | sizeEighths << 16 | rimSteps << 4 | (uint)step;
        if (!_slots.TryGetValue(key, out var slot))
            _slots[key] = slot = PaintGlyph(font, glyph, sizeEighths / 8f, (float)step / StepsPerPixel, rimSteps / RimSteps);

        return slot;
    }

    public Slot Sprite(Sprite sprite, int width, int height)
    {
        var key = 1ul << 63 | (ulong)sprite.Number << 32 | (ulong)width << 16 | (uint)height;
        if (_slots.TryGetValue(key, out var slot))
            return slot;

        slot = Place(width, height);
        if (slot.Width > 0)
            sprite.Paint(_surface!.Canvas, slot.X, slot.Y, width, height);

        return _slots[key] = slot;
    }

    /// <summary>Returns the rows that have changed since the last call, for uploading; false if there are none.</summary>
    public bool TakeChanges(out nint pixels, out int firstRow, out int rows)
    {
        (pixels, firstRow, rows) = (0, _changedFrom, _changedTo - _changedFrom);
        if (rows <= 0)
            return false;

        using var map = _surface!.PeekPixels();
        pixels = map.GetPixels(0, firstRow);
        (_changedFrom, _changedTo) = (int.MaxValue, 0);
        SKGraphics.PurgeResourceCache(); // it keeps every blur and scaled image, and none of them is painted again
        return true;
    }

    /// <summary>
    /// Clears a full atlas, after which the UI must be painted again. It doubles in size if even one frame didn't fit. Returns false if it
    /// can't grow further.
    /// </summary>
    public bool Reclaim(bool hasToGrow)
    {
        if (!hasToGrow || Size < MaxSize)
        {
            Clear(hasToGrow ? Size * 2 : Size);
            return true;
        }

        if (!_isShortageReported)
            Log.Warning($"[UI] the glyphs and sprites on the screen don't fit into {Size} x {Size} pixels; some are not shown");

        _isShortageReported = true;
        return false;
    }

    public void Dispose()
    {
        _surface?.Dispose();
        _fill.Dispose();
        _rim.Dispose();
    }

    private Slot PaintGlyph(Font font, ushort glyph, float size, float begin, float rim)
    {
        using var skiaFont = font.AtSize(size);
        skiaFont.GetGlyphWidths([glyph], default, _bounds);
        var bounds = _bounds[0];
        if (bounds.IsEmpty)
            return default;

        var left = (int)MathF.Floor(bounds.Left + begin - rim) - 1;
        var right = (int)MathF.Ceiling(bounds.Right + begin + rim) + 1;
        var top = (int)MathF.Floor(bounds.Top - rim) - 1;
        var bottom = (int)MathF.Ceiling(bounds.Bottom + rim) + 1;
        var slot = Place(right - left, bottom - top);
        if (slot.Width == 0)
            return slot;

        using var builder = new SKTextBlobBuilder();
        builder.AddRun([glyph], skiaFont, SKPoint.Empty);
        using var text = builder.Build();
        _rim.StrokeWidth = rim * 2f;
        _surface!.Canvas.DrawText(text, slot.X - left + begin, slot.Y - top, rim > 0f ? _rim : _fill);
        return slot with { OffsetX = (short)left, OffsetY = (short)top };
    }

    // Shelf packing: rows filled from the left. A slot may leave up to half of its row's height unused, or a few high and narrow sprites
    // would take half the atlas. Slots are never freed singly; a full atlas is cleared and refilled.
    private Slot Place(int width, int height)
    {
        Shelf? lowest = null;
        foreach (var shelf in _shelves)
        {
            if (height <= shelf.Height && shelf.End + width + Gap <= Size && (lowest == null || shelf.Height < lowest.Height))
                lowest = shelf;
        }

        var room = (height + Gap + 3) / 4 * 4;
        if ((lowest == null || height < lowest.Height / 2) && _nextShelf + room <= Size && width + Gap <= Size)
        {
            _shelves.Add(lowest = new Shelf(_nextShelf, room - Gap));
            _nextShelf += room;
        }

        if (lowest != null)
            return Take(lowest, width, height);

        IsFull = true;
        return default;
    }

    private Slot Take(Shelf shelf, int width, int height)
    {
        var slot = new Slot((ushort)shelf.End, (ushort)shelf.Top, (ushort)width, (ushort)height, 0, 0);
        shelf.End += width + Gap;
        _changedFrom = Math.Min(_changedFrom, shelf.Top);
        _changedTo = Math.Max(_changedTo, shelf.Top + height);
        return slot;
    }

    private void Clear(int size)
    {
        if (size != Size)
        {
            _surface?.Dispose();
            _surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
            Size = size;
        }

        _surface!.Canvas.Clear();
        _slots.Clear();
        _shelves.Clear();
        _nextShelf = 0;
        IsFull = false;
        Solid = Place(SolidSize, SolidSize);
        _surface.Canvas.DrawRect(Solid.X, Solid.Y, SolidSize, SolidSize, _fill);
        (_changedFrom, _changedTo) = (0, size);
    }

    /// <summary>
    /// A region of the atlas, in pixels from its upper left corner. Its width is 0 if there was nothing to paint or no space.
    /// </summary>
    internal readonly record struct Slot(ushort X, ushort Y, ushort Width, ushort Height, short OffsetX, short OffsetY);

    private sealed class Shelf(int top, int height)
    {
        public int Top { get; } = top;

        public int Height { get; } = height;

        public int End { get; set; }
    }
}
