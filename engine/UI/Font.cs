using HarfBuzzSharp;
using SkiaSharp;
using Vek.Core.Logging;
using Vek.Engine.Device;

namespace Vek.Engine.UI;

/// <summary>
/// A typeface from the "fonts" folder, or one of the system's for characters that it lacks. Its metrics are fractions of the font size, so
/// text lays out the same at every resolution.
/// </summary>
public sealed class Font
{
    private const string Folder = "fonts";
    private const string Ending = ".ttf";

    private static readonly Dictionary<string, Font> Loaded = [];
    private static int _lastNumber;

    private readonly Dictionary<int, Glyph> _glyphs = [];
    private readonly Dictionary<int, Font?> _fallbacks = [];
    private readonly Dictionary<long, float> _kerning = [];
    private readonly HarfBuzzSharp.Font? _shaper;
    private readonly HarfBuzzSharp.Buffer _buffer = new() { Flags = BufferFlags.RemoveDefaultIgnorables };

    private Font(string name, SKTypeface typeface, HarfBuzzSharp.Font? shaper)
    {
        Name = name;
        Typeface = typeface;
        _shaper = shaper;
        using var font = AtSize(Grid);
        Ascent = -font.Metrics.Ascent / Grid;
        Descent = font.Metrics.Descent / Grid;
    }

    /// <summary>The heavy font, for titles and numbers.</summary>
    public static Font Black => Load("Roboto-Black");

    /// <summary>The font for body text.</summary>
    public static Font Medium => Load("Roboto-Medium");

    public string Name { get; }

    /// <summary>Distance from the baseline to the top of the line.</summary>
    public float Ascent { get; }

    /// <summary>Distance from the baseline to the bottom of the line.</summary>
    public float Descent { get; }

    internal SKTypeface Typeface { get; }

    /// <summary>
    /// The font size for measuring, since small sizes are quantized. Without any font on the machine, glyphs have no size.
    /// </summary>
    private float Grid => Math.Max(Typeface.UnitsPerEm, 1);

    internal int Number { get; } = ++_lastNumber;

    /// <summary>
    /// Returns the font with that file name, without the extension. A missing one is logged once and replaced by another.
    /// </summary>
    public static Font Load(string name)
    {
        if (!Loaded.TryGetValue(name, out var font))
            Loaded[name] = font = Read(name);

        return font;
    }

    /// <summary>Creates the Skia font for rasterizing at this size in pixels.</summary>
    internal SKFont AtSize(float size) => new(Typeface, size)
    {
        Subpixel = true,
        LinearMetrics = true,
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.Slight
    };

    internal Glyph GlyphOf(int codepoint)
    {
        if (_glyphs.TryGetValue(codepoint, out var glyph))
            return glyph;

        using var font = AtSize(Grid);
        var index = font.GetGlyph(codepoint);
        return _glyphs[codepoint] = new Glyph(index, font.GetGlyphWidths([index])[0] / Grid);
    }

    /// <summary>Returns the system's font for a character that this font lacks; null if it has the character, or if no font does.</summary>
    internal Font? FallbackFor(int codepoint)
    {
        if (codepoint < 0x80 || GlyphOf(codepoint).Index != 0)
            return null;

        if (!_fallbacks.TryGetValue(codepoint, out var font))
            _fallbacks[codepoint] = font = FindSystemFont(codepoint);

        return font;
    }

    /// <summary>
    /// Returns the glyphs of a text in one script, from left to right: Arabic letters are joined, an emoji of several characters is one.
    /// </summary>
    internal ShapedGlyph[] Shape(ReadOnlySpan<char> text)
    {
        _buffer.ClearContents();
        _buffer.AddUtf16(text);
        _buffer.GuessSegmentProperties();
        _shaper!.Shape(_buffer);
        return Array.ConvertAll([.. _buffer.GlyphInfos.Zip(_buffer.GlyphPositions)], ToShapedGlyph);
    }

    /// <summary>Returns the kerning between two code points, as a fraction of the font size; negative moves them closer.</summary>
    internal float Kerning(int left, int right)
    {
        if (_shaper == null)
            return 0f;

        var key = (long)left << 32 | (uint)right;
        if (!_kerning.TryGetValue(key, out var value))
            _kerning[key] = value = ShapedKerning(_shaper, left, right);

        return value;
    }

    private static Font Read(string name)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, Folder);
        var path = Path.Combine(folder, name + Ending);
        if (Open(name, path) is { } font)
            return font;

        Log.Error($"[UI] font \"{name}\" is missing or damaged: put {name}{Ending} into the folder \"{Folder}\" beside the program");
        var others = Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + Ending) : [];
        return others.Select(other => Open(name, other)).FirstOrDefault(other => other != null) ?? new Font(name, SKTypeface.Default, null);
    }

    private static Font? Open(string name, string path)
    {
        var typeface = File.Exists(path) ? SKTypeface.FromFile(path) : null;
        if (typeface == null)
            return null;

        using var blob = ReadBlob(path);
        using var face = new Face(blob, 0);
        return new Font(name, typeface, CreateShaper(face, typeface));
    }

    // Blob.FromFile finds no path with special letters on Windows, and Blob.FromStream refers to memory that moves.
    private static unsafe Blob ReadBlob(string path)
    {
        var data = File.ReadAllBytes(path);
        fixed (byte* start = data)
            return new Blob((nint)start, data.Length, MemoryMode.Duplicate);
    }

    private static HarfBuzzSharp.Font CreateShaper(Face face, SKTypeface typeface)
    {
        var shaper = new HarfBuzzSharp.Font(face);
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        return shaper;
    }

    private Font? FindSystemFont(int codepoint)
    {
        // "und-Zsye" prefers a font for emoji to one that only has a few of them.
        var typeface = SKFontManager.Default.MatchCharacter(null, Typeface.FontStyle, [DeviceInfo.Language, "und-Zsye"], codepoint);
        if (typeface == null)
            return null;

        var name = $"system: {typeface.FamilyName} {typeface.FontWeight}";
        if (!Loaded.TryGetValue(name, out var font))
        {
            using var face = new Face((_, tag) => ReadTable(typeface, tag));
            Loaded[name] = font = new Font(name, typeface, CreateShaper(face, typeface));
        }

        return font;
    }

    private static unsafe Blob ReadTable(SKTypeface typeface, Tag tag)
    {
        if (!typeface.TryGetTableData(tag, out var table))
            return Blob.Empty;

        fixed (byte* bytes = table)
            return new Blob((nint)bytes, table.Length, MemoryMode.Duplicate);
    }

    private ShapedGlyph ToShapedGlyph((GlyphInfo Info, GlyphPosition Position) glyph) => new(
        (ushort)glyph.Info.Codepoint, (int)glyph.Info.Cluster,
        glyph.Position.XAdvance / Grid, glyph.Position.XOffset / Grid, glyph.Position.YOffset / Grid);

    // Only the shaper reads the kerning table, so each pair is shaped once and cached.
    private float ShapedKerning(HarfBuzzSharp.Font shaper, int left, int right)
    {
        _buffer.ClearContents();
        _buffer.AddCodepoints([left, right]);
        _buffer.GuessSegmentProperties();
        shaper.Shape(_buffer);
        var shaped = _buffer.GlyphPositions;
        var isLigature = shaped.Length != 2;
        return isLigature ? 0f : shaped[0].XAdvance / Grid - GlyphOf(left).Advance;
    }

    internal readonly record struct Glyph(ushort Index, float Advance);

    /// <param name="Source">The index of the glyph's first char in the text.</param>
    internal readonly record struct ShapedGlyph(ushort Index, int Source, float Advance, float OffsetX, float OffsetY);
}
