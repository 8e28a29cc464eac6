using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>
/// Turns graphics into quads. Unrotated elements at the canvas's own scale are snapped to whole pixels; rotated or scaled ones are not, so
/// that they animate smoothly.
/// </summary>
internal sealed class Painter(Atlas atlas, LargeSprites largeSprites)
{
    private const int MaxSpriteSize = 1024;

    private CanvasMatrix _matrix;
    private Color _tint;
    private uint _light;
    private bool _isUpright;
    private bool _isSteady;
    private bool _isPixelPerfect;
    private float _unit;

    public QuadList Quads { get; } = new();

    /// <summary>Pixels per canvas unit.</summary>
    public float CanvasScale { get; private set; }

    /// <summary>Pixels per local unit of the current graphic, without a control's press scale.</summary>
    public float Scale { get; private set; }

    /// <summary>The UV of the centre of the atlas's white patch.</summary>
    private TexturePart Plain
    {
        get
        {
            var whole = PartOf(atlas.Solid);
            var (u, v) = ((whole.Left + whole.Right) * 0.5f, (whole.Bottom + whole.Top) * 0.5f);
            return new TexturePart(u, v, u, v);
        }
    }

    public void Begin(Canvas canvas)
    {
        CanvasScale = canvas.ScaleFactor;
        _isPixelPerfect = canvas.IsPixelPerfect;
    }

    /// <summary>Makes the following calls paint in screen pixels, outside any canvas.</summary>
    public void BeginScreen()
    {
        _matrix = new CanvasMatrix(new Vector2(1f, 0f), new Vector2(0f, 1f), Vector2.Zero);
        (_tint, _light) = (Color.White, Vertex.PackLight(0f));
        (_isUpright, _isSteady, _isPixelPerfect) = (true, true, true);
        CanvasScale = Scale = _unit = 1f;
    }

    /// <summary>Sets the graphic that the following calls paint.</summary>
    public void Begin(Graphic graphic, in InheritedLook surroundings)
    {
        var matrix = CanvasMatrix.Of(graphic.Rect);
        _matrix = surroundings.Apply(matrix);
        _tint = surroundings.Tint;
        _light = Vertex.PackLight(graphic.Light + surroundings.Light);
        _isUpright = matrix.IsUpright;
        _isSteady = surroundings.IsSteady;
        Scale = _isUpright ? matrix.Right.x : MathF.Max(matrix.Right.Length, matrix.Up.Length);
        _unit = Scale * surroundings.Scale;
    }

    /// <summary>Intersects the clip rectangle with an area in the graphic's local space.</summary>
    public void NarrowWindow(Rect area) => Quads.Window = Quads.Window.Within(Edges.Round(_matrix, area));

    /// <summary>Paints a solid rectangle.</summary>
    public void Fill(Rect area, Color color)
    {
        Quad(null, Snapped(area, isResting: true), Plain, Vertex.Pack(color * _tint));
    }

    /// <summary>Paints a solid quad with corners in the graphic's local space.</summary>
    public void Fill(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color color)
    {
        var (u, v) = (Plain.Left, Plain.Top);
        var packed = Vertex.Pack(color * _tint);
        Quads.Add(
            null,
            Corner(_matrix.Apply(a), u, v, packed),
            Corner(_matrix.Apply(b), u, v, packed),
            Corner(_matrix.Apply(c), u, v, packed),
            Corner(_matrix.Apply(d), u, v, packed));
    }

    /// <summary>Paints part of a separate texture, whose UV origin is at the lower left.</summary>
    public void Texture(object texture, Rect area, TexturePart part, Color color) =>
        Quad(texture, Snapped(area, isResting: true), part, Vertex.Pack(color * _tint));

    /// <summary>Paints the part of a full-screen texture that lies under the area.</summary>
    public void Backdrop(object texture, Rect area, Color color)
    {
        var edges = Edges.Round(_matrix, area);
        var (width, height) = ((float)DeviceInfo.ScreenWidth, (float)DeviceInfo.ScreenHeight);
        var part = new TexturePart(edges.Left / width, edges.Bottom / height, edges.Right / width, edges.Top / height);
        Quad(texture, Snapped(area, isResting: true), part, Vertex.Pack(color * _tint));
    }

    /// <summary>Paints a sprite that fills the area; its bleed extends past the edges.</summary>
    public void Sprite(Sprite sprite, Rect area, Color color, ref RestingSize pixels)
    {
        var size = sprite.Size;
        if (area.width <= 0f || area.height <= 0f || size.x <= 0f || size.y <= 0f || !sprite.TryPrepare())
            return;

        if (sprite.IsSliced)
            SlicedSprite(sprite, area, color, ref pixels);
        else if (area.width * Scale > MaxSpriteSize && sprite.Bitmap is { } bitmap) // the atlas would blur it
            Texture(bitmap, area, new TexturePart(0f, 0f, 1f, 1f), color);
        else
            WholeSprite(sprite, area, color, ref pixels);
    }

    /// <summary>Paints a sprite centred on a screen pixel, regardless of the graphic's transform.</summary>
    /// <param name="turn">Rotation in radians, counter-clockwise.</param>
    public void ParticleSprite(Sprite sprite, Vector2 pixel, float size, float turn, Color color)
    {
        var art = sprite.FullSize * CanvasScale;
        var slot = atlas.Sprite(sprite, PixelCount(art.x), PixelCount(art.y));
        if (slot.Width == 0)
            return;

        var (sin, cos) = MathF.SinCos(turn);
        var (right, up) = (new Vector2(cos, sin) * (size * 0.5f), new Vector2(-sin, cos) * (size * 0.5f));
        var (part, packed) = (PartOf(slot), Vertex.Pack(color * _tint));
        Quads.Add(
            null,
            Corner(pixel - right - up, part.Left, part.Bottom, packed),
            Corner(pixel - right + up, part.Left, part.Top, packed),
            Corner(pixel + right + up, part.Right, part.Top, packed),
            Corner(pixel + right - up, part.Right, part.Bottom, packed));
    }

    /// <summary>Paints a circular sector of a sprite, starting at the top.</summary>
    /// <param name="amount">Fraction of the full circle, 0 to 1.</param>
    public void SpriteSector(Sprite sprite, Rect area, Color color, ref RestingSize pixels, float amount, bool isClockwise)
    {
        if (amount <= 0f || area.width <= 0f || area.height <= 0f || !sprite.TryPrepare())
            return;

        if (amount >= 1f)
        {
            Sprite(sprite, area, color, ref pixels);
            return;
        }

        var full = WithBleed(area, sprite);
        var (width, height) = PixelSize(full, ref pixels);
        var part = PartOf(atlas.Sprite(sprite, width, height));
        var packed = Vertex.Pack(color * _tint);
        var center = SectorCorner(0.5f, 0.5f, full, part, packed);
        var previous = SectorCorner(0.5f, 1f, full, part, packed);
        ReadOnlySpan<float> turns = [0.125f, 0.375f, 0.625f, 0.875f, 1f]; // where the edge of the square has its corners
        foreach (var corner in turns)
        {
            var turn = Math.Min(corner, amount);
            var (x, y) = OnSquare(turn);
            var next = SectorCorner(isClockwise ? x : 1f - x, y, full, part, packed);
            Quads.Add(null, center, previous, next, next);
            previous = next;
            if (turn >= amount)
                break;
        }
    }

    /// <summary>Paints laid-out text, given its upper left corner.</summary>
    /// <param name="rim">Outline width in canvas units to paint instead of the glyphs; 0 paints the glyphs.</param>
    public void Glyphs(TextLayout layout, in TextStyle style, Vector2 corner, Color color, float scale, float rim)
    {
        var packed = Vertex.Pack(color * _tint);
        var isResting = _isUpright && _isSteady && IsNear(Scale, scale);
        foreach (ref readonly var glyph in layout.Glyphs)
        {
            var tint = glyph.Color is { } own && rim == 0f ? Vertex.Pack(own.WithAlpha(own.A * color.A) * _tint) : packed;
            var place = new Vector2(corner.x + glyph.X, corner.y + glyph.Y);
            if (glyph.IsUnderlined && rim == 0f)
                Underline(glyph, place, tint);

            if (glyph.IsSpace)
                continue;

            if (glyph.Sprite != PositionedGlyph.NoSprite)
                InlineSprite(style.Sprites[glyph.Sprite], glyph, place, tint, scale, rim);
            else if (isResting)
                SnappedGlyph(glyph.Fallback ?? style.Font, glyph, place, tint, scale, rim);
            else
                TransformedGlyph(glyph.Fallback ?? style.Font, glyph, place, tint, scale, rim);
        }
    }

    private static bool IsNear(float a, float b) => MathF.Abs(a - b) <= 0.001f * b;

    private void SnappedGlyph(Font font, in PositionedGlyph glyph, Vector2 place, uint color, float scale, float rim)
    {
        var pixel = _matrix.Apply(place);
        var steps = (int)MathF.Round(pixel.x * Atlas.StepsPerPixel);
        var x = steps >> 2;
        var slot = atlas.Glyph(font, glyph.Glyph, glyph.Size * scale, steps & 3, rim * scale);
        if (slot.Width == 0)
            return;

        var (left, top) = (x + slot.OffsetX, MathF.Round(pixel.y) - slot.OffsetY);
        Quad(null, new Edges(left, top - slot.Height, left + slot.Width, top), PartOf(slot), color);
    }

    private void TransformedGlyph(Font font, in PositionedGlyph glyph, Vector2 place, uint color, float scale, float rim)
    {
        var slot = atlas.Glyph(font, glyph.Glyph, glyph.Size * scale, 0, rim * scale);
        if (slot.Width == 0)
            return;

        var (left, top) = (place.x + slot.OffsetX / scale, place.y - slot.OffsetY / scale);
        LocalQuad(null, new Edges(left, top - slot.Height / scale, left + slot.Width / scale, top), PartOf(slot), color);
    }

    private void Underline(in PositionedGlyph glyph, Vector2 place, uint color)
    {
        var top = place.y - glyph.Size * 0.1f;
        LocalQuad(null, new Edges(place.x, top - glyph.Size * 0.06f, place.x + glyph.Advance, top), Plain, color);
    }

    private void InlineSprite(Sprite sprite, in PositionedGlyph glyph, Vector2 place, uint color, float scale, float rim)
    {
        if (rim > 0f)
            return;

        var height = glyph.Size;
        var slot = atlas.Sprite(sprite, PixelCount(glyph.Advance * scale), PixelCount(height * scale));
        var bottom = place.y - height * 0.15f; // slightly below the baseline, like round glyphs
        var white = (color >> 24) * 0x01010101u; // sprites keep their own colours
        if (slot.Width > 0)
            LocalQuad(null, new Edges(place.x, bottom, place.x + glyph.Advance, bottom + height), PartOf(slot), white);
    }

    private void WholeSprite(Sprite sprite, Rect area, Color color, ref RestingSize pixels)
    {
        var full = WithBleed(area, sprite);
        var (width, height) = PixelSize(full, ref pixels);
        var place = Snapped(full, pixels.IsResting);
        if (_isUpright && Quads.Window.Within(place).IsEmpty)
            return; // a list opens faster if it rasterizes only what it shows

        var texture = largeSprites.Find(sprite, width, height);
        var part = texture == null ? PartOf(atlas.Sprite(sprite, width, height)) : new TexturePart(0f, 1f, 1f, 0f);
        Quad(texture, place, part, Vertex.Pack(color * _tint));
    }

    private void SlicedSprite(Sprite sprite, Rect area, Color color, ref RestingSize pixels)
    {
        // Art with fixed ends only, such as a bar, is scaled to the height of its rectangle, and its ends with it.
        var size = sprite.Slice.Vertical == 0f ? area.height / sprite.Size.y : 1f;
        var scale = pixels.Follow(new Vector2(Scale * size, 0f), new Vector2(CanvasScale * size, 0f)).x;
        var art = sprite.FullSize * scale;
        var slot = atlas.Sprite(sprite, PixelCount(art.x), PixelCount(art.y));
        if (slot.Width == 0)
            return;

        var bleed = sprite.Bleed * size;
        var full = new Rect(area.x - bleed.Left, area.y - bleed.Bottom, area.width + bleed.Horizontal, area.height + bleed.Vertical);
        var edges = Snapped(full, pixels.IsResting);

        // The borders keep their size, and shrink together where the rectangle is too small for them.
        var (slice, border) = (sprite.Slice, sprite.Slice * size);
        var unit = _isUpright ? _unit : 1f;
        var unitX = unit * Math.Min(1f, full.width / Math.Max(border.Horizontal, 0.001f));
        var unitY = unit * Math.Min(1f, full.height / Math.Max(border.Vertical, 0.001f));
        Span<float> xs = [edges.Left, edges.Left + border.Left * unitX, edges.Right - border.Right * unitX, edges.Right];
        Span<float> ys = [edges.Bottom, edges.Bottom + border.Bottom * unitY, edges.Top - border.Top * unitY, edges.Top];
        var whole = PartOf(slot);
        var (perUnitX, perUnitY) = (whole.Width / sprite.FullSize.x, whole.Height / sprite.FullSize.y);
        Span<float> us = [whole.Left, whole.Left + slice.Left * perUnitX, whole.Right - slice.Right * perUnitX, whole.Right];
        Span<float> vs = [whole.Bottom, whole.Bottom + slice.Bottom * perUnitY, whole.Top - slice.Top * perUnitY, whole.Top];
        var packed = Vertex.Pack(color * _tint);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var place = new Edges(xs[column], ys[row], xs[column + 1], ys[row + 1]);
                if (!place.IsEmpty)
                    Quad(null, place, new TexturePart(us[column], vs[row], us[column + 1], vs[row + 1]), packed);
            }
        }
    }

    private (int Width, int Height) PixelSize(Rect full, ref RestingSize pixels)
    {
        var size = new Vector2(full.width, full.height);
        var wanted = pixels.Follow(size * Scale, size * CanvasScale);
        return (PixelCount(wanted.x), PixelCount(wanted.y));
    }

    private TexturePart PartOf(in Atlas.Slot slot)
    {
        var texel = 1f / atlas.Size;
        return new TexturePart(slot.X * texel, (slot.Y + slot.Height) * texel, (slot.X + slot.Width) * texel, slot.Y * texel);
    }

    private static int PixelCount(float size) => Math.Clamp((int)MathF.Round(size), 1, MaxSpriteSize);

    private static Rect WithBleed(Rect area, Sprite sprite)
    {
        var (x, y) = (area.width / sprite.Size.x, area.height / sprite.Size.y);
        var bleed = sprite.Bleed;
        return new Rect(
            area.x - bleed.Left * x, area.y - bleed.Bottom * y, area.width + bleed.Horizontal * x, area.height + bleed.Vertical * y);
    }

    /// <summary>Returns the area in pixels, snapped when at rest; for a rotated graphic, the area in local space.</summary>
    private Edges Snapped(Rect area, bool isResting)
    {
        if (!_isUpright)
            return new Edges(area.minX, area.minY, area.maxX, area.maxY);

        var (min, max) = (_matrix.Apply(area.min), _matrix.Apply(area.max));
        return isResting && _isSteady && _isPixelPerfect && IsNear(Scale, CanvasScale)
            ? new Edges(MathF.Round(min.x), MathF.Round(min.y), MathF.Round(max.x), MathF.Round(max.y))
            : new Edges(min.x, min.y, max.x, max.y);
    }

    /// <summary>Adds a quad, given in pixels for an unrotated graphic and in local space otherwise.</summary>
    private void Quad(object? texture, Edges place, TexturePart part, uint color)
    {
        if (!_isUpright)
        {
            LocalQuad(texture, place, part, color);
            return;
        }

        Quads.Add(
            texture,
            Corner(new Vector2(place.Left, place.Bottom), part.Left, part.Bottom, color),
            Corner(new Vector2(place.Left, place.Top), part.Left, part.Top, color),
            Corner(new Vector2(place.Right, place.Top), part.Right, part.Top, color),
            Corner(new Vector2(place.Right, place.Bottom), part.Right, part.Bottom, color));
    }

    private void LocalQuad(object? texture, Edges place, TexturePart part, uint color) => Quads.Add(
        texture,
        Corner(_matrix.Apply(new Vector2(place.Left, place.Bottom)), part.Left, part.Bottom, color),
        Corner(_matrix.Apply(new Vector2(place.Left, place.Top)), part.Left, part.Top, color),
        Corner(_matrix.Apply(new Vector2(place.Right, place.Top)), part.Right, part.Top, color),
        Corner(_matrix.Apply(new Vector2(place.Right, place.Bottom)), part.Right, part.Bottom, color));

    private Vertex SectorCorner(float x, float y, Rect area, TexturePart part, uint color) => Corner(
        _matrix.Apply(new Vector2(area.x + area.width * x, area.y + area.height * y)),
        part.Left + part.Width * x,
        part.Bottom + part.Height * y,
        color);

    private Vertex Corner(Vector2 pixel, float u, float v, uint color) =>
        new() { X = pixel.x, Y = pixel.y, U = u, V = v, Color = color, Light = _light };

    /// <summary>
    /// Returns where a ray from the centre, at a fraction of a clockwise turn from the top, meets the edge of the unit square.
    /// </summary>
    private static (float X, float Y) OnSquare(float turn)
    {
        var angle = turn * MathF.Tau;
        var (x, y) = (MathF.Sin(angle), MathF.Cos(angle));
        var reach = 0.5f / MathF.Max(MathF.Abs(x), MathF.Abs(y));
        return (0.5f + x * reach, 0.5f + y * reach);
    }
}
