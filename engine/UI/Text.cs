using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.UI.Layout;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>
/// A text label with rich-text tags: &lt;color=#RRGGBB&gt; or &lt;color=white&gt;, &lt;size=52&gt; or &lt;size=240%&gt; and &lt;u&gt;, each
/// with its closing tag, and &lt;br&gt; and &lt;sprite=1&gt;. Turn <see cref="HasTags"/> off for text that players wrote.
/// </summary>
public sealed class Text : Graphic, ILayoutElement
{
    private static readonly TextLayout Scratch = new();

    private readonly TextLayout _layout = new();
    private string _value = "";
    private Font _font = Font.Medium;
    private float _fontSize = 32f;
    private float _minFontSize;
    private float _lineSpacing = 1f;
    private Alignment _alignment = Alignment.Center;
    private bool _hasTags = true;
    private bool _isUpperCase;
    private bool _isWrapped;
    private IReadOnlyList<Sprite> _sprites = [];

    private RestingSize _pixels;
    private TextStyle _arrangedStyle;
    private Vector2 _arrangedIn;
    private bool _isArranged;
    private Vector2 _naturalSize;
    private bool _isMeasured;

    public string Value
    {
        get => _value;
        set => Change(ref _value, value ?? "");
    }

    public Font Font
    {
        get => _font;
        set => Change(ref _font, value);
    }

    /// <summary>Font size in canvas units.</summary>
    public float FontSize
    {
        get => _fontSize;
        set => Change(ref _fontSize, value);
    }

    /// <summary>Text that doesn't fit its rectangle shrinks down to this size; 0 lets it overflow instead.</summary>
    public float MinFontSize
    {
        get => _minFontSize;
        set => Change(ref _minFontSize, value);
    }

    /// <summary>Multiplier of the font's line height.</summary>
    public float LineSpacing
    {
        get => _lineSpacing;
        set => Change(ref _lineSpacing, value);
    }

    public Alignment Alignment
    {
        get => _alignment;
        set => Change(ref _alignment, value);
    }

    public bool HasTags
    {
        get => _hasTags;
        set => Change(ref _hasTags, value);
    }

    public bool IsUpperCase
    {
        get => _isUpperCase;
        set => Change(ref _isUpperCase, value);
    }

    /// <summary>Whether lines longer than the rectangle are word-wrapped.</summary>
    public bool IsWrapped
    {
        get => _isWrapped;
        set => Change(ref _isWrapped, value);
    }

    /// <summary>The sprites that sprite tags refer to by index.</summary>
    public IReadOnlyList<Sprite> Sprites
    {
        get => _sprites;
        set => Change(ref _sprites, value);
    }

    /// <summary>Width of an outline around the glyphs, for text over the battlefield; 0 for no outline.</summary>
    public float OutlineWidth { get; set; }

    public Color OutlineColor { get; set; } = Color.Hex("#161A21");

    /// <summary>The size of the text as laid out in the current rectangle.</summary>
    public Vector2 TextSize => Arranged().Size;

    float ILayoutElement.MinWidth => 0f;

    float ILayoutElement.PreferredWidth => PreferredSize.x;

    float ILayoutElement.FlexibleWidth => -1f;

    float ILayoutElement.MinHeight => 0f;

    float ILayoutElement.PreferredHeight => _isWrapped ? PreferredHeight(Rect.Width) : PreferredSize.y;

    float ILayoutElement.FlexibleHeight => -1f;

    int ILayoutElement.LayoutPriority => 0;

    /// <summary>The size of the text without wrapping.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            if (!_isMeasured)
            {
                Scratch.Arrange(_value, Style(_fontSize), float.PositiveInfinity);
                (_naturalSize, _isMeasured) = (Scratch.Size, true);
            }

            return _naturalSize;
        }
    }

    /// <summary>Returns the height of the text when wrapped at this width.</summary>
    public float PreferredHeight(float width)
    {
        Scratch.Arrange(_value, Style(_fontSize), width);
        return Scratch.Size.y;
    }

    /// <summary>Returns the local x at which a glyph starts; past the end, where the next one would start.</summary>
    /// <param name="index">The index of the glyph's first char in <see cref="Value"/>.</param>
    public float GlyphStart(int index)
    {
        var layout = Arranged();
        var left = Corner(layout.Size).x;
        foreach (ref readonly var glyph in layout.Glyphs)
        {
            if (glyph.Source >= index)
                return left + glyph.X;
        }

        return layout.Glyphs.IsEmpty ? left : left + layout.Glyphs[^1].X + layout.Glyphs[^1].Advance;
    }

    void ILayoutElement.CalculateLayoutInputHorizontal()
    {
    }

    void ILayoutElement.CalculateLayoutInputVertical()
    {
    }

    internal override void Paint(Painter painter)
    {
        if (_value.Length == 0)
            return;

        var layout = Arranged();
        var corner = Corner(layout.Size);
        var scale = _pixels.Follow(new Vector2(painter.Scale, 0f), new Vector2(painter.CanvasScale, 0f)).x;
        if (OutlineWidth > 0f)
            painter.Glyphs(layout, _arrangedStyle, corner, OutlineColor.WithAlpha(OutlineColor.A * Color.A), scale, OutlineWidth);

        painter.Glyphs(layout, _arrangedStyle, corner, Color, scale, 0f);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        _isArranged = _isMeasured = false;
        if (!IsOn)
            return;

        LayoutQueue.Add(Rect);
        LayoutQueue.AddParentOf(Rect);
    }

    private TextStyle Style(float size) => new(_font, size, _lineSpacing, _hasTags, _isUpperCase, _sprites);

    private Vector2 Corner(Vector2 size)
    {
        var area = Rect.Rect;
        var shares = _alignment.Shares();
        return new Vector2(area.x + (area.width - size.x) * shares.x, area.maxY - (area.height - size.y) * (1f - shares.y));
    }

    private TextLayout Arranged()
    {
        var room = Rect.Size;
        if (_isArranged && room.IsEqual(_arrangedIn))
            return _layout;

        (_isArranged, _arrangedIn) = (true, room);
        var size = _fontSize;
        Arrange(size, room.x);
        while (_minFontSize > 0f && size > _minFontSize && (_layout.HasBrokenWord || _layout.Size.x > room.x || _layout.Size.y > room.y))
        {
            // Unwrapped text can shrink to fit in one step; wrapped text reflows at each size.
            var fit = _isWrapped ? 0.94f : Math.Min(0.99f, Math.Min(room.x / _layout.Size.x, room.y / _layout.Size.y));
            size = Math.Max(_minFontSize, size * fit);
            Arrange(size, room.x);
        }

        return _layout;
    }

    private void Arrange(float size, float width)
    {
        _arrangedStyle = Style(size);
        _layout.Arrange(_value, _arrangedStyle, _isWrapped ? width : float.PositiveInfinity, _alignment.Shares().x);
    }
}
