/*
 * Sets its own rectangle's width and height to the preferred size that LayoutSizes reports, which
 * is at least the minimum.
 */
namespace Vek.Engine.UI.Layout;

/// <summary>Resizes its rectangle to the preferred size of its content.</summary>
public sealed class ContentFitter : LayoutRule, ILayoutController
{
    private bool _fitsWidth;
    private bool _fitsHeight;

    public bool FitsWidth
    {
        get => _fitsWidth;
        set => Change(ref _fitsWidth, value);
    }

    public bool FitsHeight
    {
        get => _fitsHeight;
        set => Change(ref _fitsHeight, value);
    }

    public void SetLayoutHorizontal()
    {
        if (_fitsWidth)
            Rect.Width = LayoutSizes.Preferred(Rect, 0);
    }

    /// <summary>
    /// Runs after the widths are set, so heights that depend on width are already measured.
    /// </summary>
    public void SetLayoutVertical()
    {
        if (_fitsHeight)
            Rect.Height = LayoutSizes.Preferred(Rect, 1);
    }
}
