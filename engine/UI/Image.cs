using Vek.Core.Geometry;
using Vek.Engine.UI.Layout;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Which part of an image its fill amount shows.</summary>
public enum ImageFill
{
    /// <summary>The whole image, regardless of the fill amount.</summary>
    None,

    /// <summary>From one side to the other.</summary>
    Horizontal,

    /// <summary>A sector around the centre, starting at the top.</summary>
    Radial
}

/// <summary>Draws a sprite or a solid colour in its rectangle.</summary>
public sealed class Image : Graphic, ILayoutElement
{
    private Sprite? _sprite;
    private RestingSize _pixels;

    /// <summary>The sprite to draw; null fills the rectangle with the colour.</summary>
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value)
                return;

            _sprite = value;
            _pixels = default;
            if (IsOn)
                LayoutQueue.AddParentOf(Rect);
        }
    }

    /// <summary>Whether the sprite keeps its aspect ratio, centred in the rectangle.</summary>
    public bool KeepsProportions { get; set; }

    /// <summary>Whether the sprite keeps its aspect ratio and covers the whole rectangle; the excess is clipped.</summary>
    public bool Covers { get; set; }

    public ImageFill Fill { get; set; }

    /// <summary>The visible fraction, 0 to 1; see <see cref="Fill"/>.</summary>
    public float FillAmount { get; set; } = 1f;

    /// <summary>Whether a horizontal fill starts at the right side.</summary>
    public bool FillsFromRight { get; set; }

    public bool FillsClockwise { get; set; } = true;

    float ILayoutElement.MinWidth => 0f;

    float ILayoutElement.PreferredWidth => _sprite is { IsSliced: false } ? _sprite.Size.x : 0f;

    float ILayoutElement.FlexibleWidth => -1f;

    float ILayoutElement.MinHeight => 0f;

    float ILayoutElement.PreferredHeight => _sprite is { IsSliced: false } ? _sprite.Size.y : 0f;

    float ILayoutElement.FlexibleHeight => -1f;

    int ILayoutElement.LayoutPriority => 0;

    void ILayoutElement.CalculateLayoutInputHorizontal()
    {
    }

    void ILayoutElement.CalculateLayoutInputVertical()
    {
    }

    internal override void Paint(Painter painter)
    {
        var amount = Math.Clamp(FillAmount, 0f, 1f);
        var area = (KeepsProportions || Covers) && _sprite != null ? Proportional(Rect.Rect, _sprite.Size) : Rect.Rect;
        switch (Fill)
        {
            case ImageFill.Horizontal:
                PaintClipped(painter, area, Part(area, amount));
                break;
            case ImageFill.None when Covers:
                PaintClipped(painter, area, Rect.Rect);
                break;
            case ImageFill.Radial when _sprite != null:
                painter.SpriteSector(_sprite, area, Color, ref _pixels, amount, FillsClockwise);
                break;
            default:
                PaintWhole(painter, area);
                break;
        }
    }

    private void PaintClipped(Painter painter, Rect area, Rect clip)
    {
        var window = painter.Quads.Window;
        painter.NarrowWindow(clip);
        PaintWhole(painter, area);
        painter.Quads.Window = window;
    }

    private void PaintWhole(Painter painter, Rect area)
    {
        if (_sprite == null)
            painter.Fill(area, Color);
        else
            painter.Sprite(_sprite, area, Color, ref _pixels);
    }

    private Rect Part(Rect area, float amount) =>
        new(FillsFromRight ? area.x + area.width * (1f - amount) : area.x, area.y, area.width * amount, area.height);

    private Rect Proportional(Rect area, Vector2 size)
    {
        var (across, up) = (area.width / size.x, area.height / size.y);
        var scale = Covers ? Math.Max(across, up) : Math.Min(across, up);
        var fitted = size * scale;
        return new Rect(area.center - fitted * 0.5f, fitted);
    }
}
