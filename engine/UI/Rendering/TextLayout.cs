using System.Globalization;
using System.Text;
using Vek.Core.Geometry;

namespace Vek.Engine.UI.Rendering;

/// <summary>Lays out the glyphs of a text: tags, kerning and line breaks. Its buffers are reused.</summary>
internal sealed class TextLayout
{
    private const float Centered = 0.5f;

    private readonly List<Line> _lines = [];
    private PositionedGlyph[] _glyphs = new PositionedGlyph[16];
    private int _count;
    private TextStyle _style;
    private float _pen;
    private int _lineStart;
    private int _lastBreak;
    private int _previous;

    /// <summary>The positioned glyphs, in reading order.</summary>
    public ReadOnlySpan<PositionedGlyph> Glyphs => _glyphs.AsSpan(0, _count);

    /// <summary>The width of the widest line and the total height.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Whether a word was longer than the wrap width and had to be split.</summary>
    public bool HasBrokenWord { get; private set; }

    /// <param name="width">The wrap width; infinity disables wrapping.</param>
    /// <param name="alignment">Aligns lines within the widest one: 0 is left, 1 is right. Centred lines get similar lengths.</param>
    public void Arrange(ReadOnlySpan<char> text, in TextStyle style, float width, float alignment = 0f)
    {
        _style = style;
        BreakLines(text, width);
        if (alignment == Centered && _lines.Count > 1 && float.IsFinite(width))
            Balance(text, width);
        PlaceLines(alignment);
    }

    private void BreakLines(ReadOnlySpan<char> text, float width)
    {
        (_count, HasBrokenWord) = (0, false);
        _lines.Clear();
        BeginLine(0);
        ReadGlyphs(text, width);
        EndLine(_count);
    }

    /// <summary>Wraps at the narrowest width that needs no more lines, so that the last line is not a single word.</summary>
    private void Balance(ReadOnlySpan<char> text, float width)
    {
        var (lines, tooNarrow) = (_lines.Count, width / 2f);
        while (width - tooNarrow > _style.Size)
        {
            var middle = (width + tooNarrow) / 2f;
            BreakLines(text, middle);
            if (_lines.Count > lines || HasBrokenWord)
                tooNarrow = middle;
            else
                width = middle;
        }

        BreakLines(text, width);
    }

    private void ReadGlyphs(ReadOnlySpan<char> text, float width)
    {
        var tags = new TagReader(_style.Size);
        for (var at = 0; at < text.Length;)
        {
            if (_style.HasTags && text[at] == '<' && tags.Read(text[at..]) is { Length: > 0 } tag)
            {
                if (tag.IsLineBreak)
                    BreakLine();
                else if (tag.Sprite >= 0)
                    AddSprite(tag.Sprite, tags, at, width);

                at += tag.Length;
                continue;
            }

            Rune.DecodeFromUtf16(text[at..], out var rune, out var length); // a lone surrogate decodes to U+FFFD
            if (rune.Value == '\n')
                BreakLine();
            else if (IsInvisible(rune))
                _previous = 0;
            else if (_style.Font.FallbackFor(rune.Value) is { } fallback)
                length = AddForeignText(text[at..], fallback, tags, at, width);
            else
                AddGlyph(rune, tags, at, width);

            at += length;
        }
    }

    private void AddGlyph(Rune rune, in TagReader tags, int source, float width)
    {
        if (_style.IsUpperCase)
            rune = rune.Value == 'ß' ? new Rune('ẞ') : Rune.ToUpperInvariant(rune); // Invariant casing leaves the sharp s small.

        var glyph = _style.Font.GlyphOf(rune.Value);
        if (_previous != 0)
            _pen += _style.Font.Kerning(_previous, rune.Value) * tags.Size;

        var isSpace = rune.Value is ' ' or '\t';
        var advance = glyph.Advance * tags.Size;
        if (!isSpace && _pen + advance > width)
            WrapLine();

        Add(
            new PositionedGlyph { Glyph = glyph.Index, Sprite = PositionedGlyph.NoSprite, IsSpace = isSpace, Advance = advance },
            tags,
            source);
        _previous = rune.Value;
        if (isSpace || rune.Value is '-' or '/' or 0x2013 or 0x2014)
            _lastBreak = _count;
    }

    /// <summary>Adds the characters at the start of the text that need the same fallback font, and returns their length in chars.</summary>
    private int AddForeignText(ReadOnlySpan<char> text, Font font, in TagReader tags, int source, float width)
    {
        var (length, next) = (0, 0);
        while (next < text.Length)
        {
            Rune.DecodeFromUtf16(text[next..], out var first, out _);
            var isInvisible = IsInvisible(first);
            var isForeign = !isInvisible && _style.Font.FallbackFor(first.Value) == font;
            if (!isForeign && !isInvisible && first.Value != ' ')
                break;

            next += StringInfo.GetNextTextElementLength(text[next..]);
            if (isForeign)
                length = next; // the spaces between two words belong to them, since the words may run from right to left
        }

        foreach (var glyph in font.Shape(text[..length]))
        {
            var advance = glyph.Advance * tags.Size;
            if (_pen + advance > width)
                WrapLine();

            var shaped = new PositionedGlyph { Glyph = glyph.Index, Fallback = font, Sprite = PositionedGlyph.NoSprite, Advance = advance };
            Add(shaped, tags, source + glyph.Source);
            _glyphs[_count - 1].X += glyph.OffsetX * tags.Size;
            _glyphs[_count - 1].Y = glyph.OffsetY * tags.Size;
        }

        _previous = 0;
        return length;
    }

    /// <summary>Whether the character has no glyph of its own, such as a variation selector or a mark of the writing direction.</summary>
    private static bool IsInvisible(Rune rune) =>
        rune.Value is '\r' or >= 0xFE00 and <= 0xFE0F || Rune.GetUnicodeCategory(rune) == UnicodeCategory.Format;

    private void AddSprite(int number, in TagReader tags, int source, float width)
    {
        if (number >= _style.Sprites.Count)
            return;

        var size = _style.Sprites[number].Size;
        var advance = size.y <= 0f ? 0f : tags.Size * size.x / size.y;
        if (_pen + advance > width)
            WrapLine();

        Add(new PositionedGlyph { Sprite = number, Advance = advance }, tags, source);
        _previous = 0;
        _lastBreak = _count;
    }

    private void Add(PositionedGlyph glyph, in TagReader tags, int source)
    {
        if (_count == _glyphs.Length)
            Array.Resize(ref _glyphs, _count * 2);

        glyph.X = _pen;
        glyph.Source = source;
        glyph.Size = tags.Size;
        glyph.Color = tags.Color;
        glyph.IsUnderlined = tags.IsUnderlined;
        _glyphs[_count++] = glyph;
        _pen += glyph.Advance;
    }

    private void BreakLine()
    {
        EndLine(_count);
        BeginLine(_count);
    }

    /// <summary>Wraps before a glyph that doesn't fit: after the last word, or here if one word is longer than the line.</summary>
    private void WrapLine()
    {
        if (_count == _lineStart)
            return; // not even one glyph fits; the line can't get shorter

        HasBrokenWord |= _lastBreak <= _lineStart;
        var end = _lastBreak > _lineStart ? _lastBreak : _count;
        EndLine(end);
        var moved = end < _count ? _glyphs[end].X : _pen;
        for (var i = end; i < _count; i++)
            _glyphs[i].X -= moved;

        var pen = _pen - moved;
        BeginLine(end);
        _pen = pen;
    }

    private void BeginLine(int start)
    {
        (_lineStart, _lastBreak, _pen, _previous) = (start, start, 0f, 0);
    }

    private void EndLine(int end)
    {
        var last = end;
        while (last > _lineStart && _glyphs[last - 1].IsSpace)
            last--;

        var size = 0f;
        for (var i = _lineStart; i < end; i++)
            size = Math.Max(size, _glyphs[i].Size);

        var width = last == _lineStart ? 0f : _glyphs[last - 1].X + _glyphs[last - 1].Advance;
        _lines.Add(new Line(_lineStart, end, width, size == 0f ? _style.Size : size));
    }

    private void PlaceLines(float alignment)
    {
        var widest = 0f;
        foreach (var line in _lines)
            widest = Math.Max(widest, line.Width);

        var y = 0f;
        foreach (var line in _lines)
        {
            var height = (_style.Font.Ascent + _style.Font.Descent) * line.Size;
            var baseLine = y - _style.Font.Ascent * line.Size - height * (_style.LineSpacing - 1f) * 0.5f;
            for (var i = line.Start; i < line.End; i++)
            {
                _glyphs[i].X += (widest - line.Width) * alignment;
                _glyphs[i].Y += baseLine;
            }

            y -= height * _style.LineSpacing;
        }

        Size = new Vector2(widest, -y);
    }

    private readonly record struct Line(int Start, int End, float Width, float Size);
}
