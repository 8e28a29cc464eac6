using Vek.Core.Geometry;
using Vek.Engine.UI.Pointers;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Dims its rectangle except for a hole with soft corners, which may move and resize. Pointers pass through the hole.</summary>
public sealed class Shade : Graphic, IHitFilter
{
    private RestingSize _pixels;

    /// <summary>The area that stays undimmed; if it is null or empty, everything is dimmed.</summary>
    public RectTransform? Hole { get; set; }

    public bool Catches(Vector2 pixel) => Hole is not { Width: > 0f, Height: > 0f } hole || !hole.Covers(pixel);

    internal override void Paint(Painter painter)
    {
        var area = Rect.Rect;
        if (Hole is not { Width: > 0f, Height: > 0f } hole)
        {
            painter.Fill(area, Color);
            return;
        }

        var (a, b) = (Rect.LocalPointAt(hole.PixelAt(hole.Rect.min)), Rect.LocalPointAt(hole.PixelAt(hole.Rect.max)));
        var (left, right) = (Math.Clamp(a.x, area.minX, area.maxX), Math.Clamp(b.x, area.minX, area.maxX));
        var (bottom, top) = (Math.Clamp(a.y, area.minY, area.maxY), Math.Clamp(b.y, area.minY, area.maxY));
        painter.Fill(new Rect(area.minX, area.minY, area.width, bottom - area.minY), Color);
        painter.Fill(new Rect(area.minX, top, area.width, area.maxY - top), Color);
        painter.Fill(new Rect(area.minX, bottom, left - area.minX, top - bottom), Color);
        painter.Fill(new Rect(right, bottom, area.maxX - right, top - bottom), Color);
        painter.Sprite(Sprite.Load("hole"), new Rect(a, b - a), Color, ref _pixels);
    }
}
