using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>How the letters of a text are set, before any tag changes it. Sizes are canvas units.</summary>
internal readonly record struct TextStyle(
    Font Font,
    float Size,
    float LineSpacing,
    bool HasTags,
    bool IsUpperCase,
    IReadOnlyList<Sprite> Sprites);

/// <summary>
/// One placed letter or picture. (X, Y) is its start on the base line, y up, measured from the upper left corner of the text.
/// </summary>
internal struct PositionedGlyph
{
    public const int NoSprite = -1;

    public ushort Glyph;
    public int Sprite;

    /// <summary>Where its first char stands in the text.</summary>
    public int Source;

    public float X;
    public float Y;
    public float Advance;
    public float Size;
    public Color? Color;
    public bool IsUnderlined;
    public bool IsSpace;
}
