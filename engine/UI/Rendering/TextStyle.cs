using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>A text's base style, before tags. Sizes are in canvas units.</summary>
internal readonly record struct TextStyle(
    Font Font,
    float Size,
    float LineSpacing,
    bool HasTags,
    bool IsUpperCase,
    IReadOnlyList<Sprite> Sprites);

/// <summary>A laid-out glyph or inline sprite. (X, Y) is its origin on the baseline, from the text's upper left corner with y up.</summary>
internal struct PositionedGlyph
{
    public const int NoSprite = -1;

    public ushort Glyph;

    /// <summary>The system's font that the glyph is from, or null for the text's own.</summary>
    public Font? Fallback;

    public int Sprite;

    /// <summary>The index of its first char in the source text.</summary>
    public int Source;

    public float X;
    public float Y;
    public float Advance;
    public float Size;
    public Color? Color;
    public bool IsUnderlined;
    public bool IsSpace;
}
