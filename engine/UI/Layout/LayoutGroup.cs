using Vek.Core.Geometry;

namespace Vek.Engine.UI.Layout;

/// <summary>The inner margin of a layout group, in canvas units.</summary>
public readonly record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all)
        : this(all, all, all, all)
    {
    }

    public float Horizontal => Left + Right;

    public float Vertical => Top + Bottom;
}

/// <summary>
/// Arranges the children of its rectangle. Axis 0 runs left to right and axis 1 top to bottom; positions are measured from the upper left
/// corner.
/// </summary>
public abstract class LayoutGroup : LayoutRule, ILayoutElement, ILayoutController
{
    private Padding _padding;
    private Alignment _childAlignment = Alignment.TopLeft;
    private Sizes _width = new(-1f, -1f, -1f);
    private Sizes _height = new(-1f, -1f, -1f);

    public Padding Padding
    {
        get => _padding;
        set => Change(ref _padding, value);
    }

    public Alignment ChildAlignment
    {
        get => _childAlignment;
        set => Change(ref _childAlignment, value);
    }

    public float MinWidth => _width.Min;

    public float PreferredWidth => _width.Preferred;

    public float FlexibleWidth => _width.Flexible;

    public float MinHeight => _height.Min;

    public float PreferredHeight => _height.Preferred;

    public float FlexibleHeight => _height.Flexible;

    public int LayoutPriority => 0;

    /// <summary>The children to arrange, in order: active rectangles that are not ignored.</summary>
    protected List<RectTransform> Children { get; } = [];

    /// <summary>Collects the children. Groups add the calculation of their width.</summary>
    public virtual void CalculateLayoutInputHorizontal()
    {
        Children.Clear();
        for (var i = 0; i < Rect.ChildCount; i++)
        {
            if (Rect.Children[i] is not RectTransform { Object.IsActive: true } child)
                continue;

            if (child.Object.Get<LayoutElement>() is not { IsIgnored: true, IsOn: true })
                Children.Add(child);
        }
    }

    public abstract void CalculateLayoutInputVertical();

    public abstract void SetLayoutHorizontal();

    public abstract void SetLayoutVertical();

    protected float TotalMinSize(int axis) => (axis == 0 ? _width : _height).Min;

    protected float TotalPreferredSize(int axis) => (axis == 0 ? _width : _height).Preferred;

    protected float TotalFlexibleSize(int axis) => (axis == 0 ? _width : _height).Flexible;

    protected void SetTotalSizes(int axis, float min, float preferred, float flexible)
    {
        if (axis == 0)
            _width = new Sizes(min, preferred, flexible);
        else
            _height = new Sizes(min, preferred, flexible);
    }

    protected float SizeOnAxis(int axis) => axis == 0 ? Rect.Width : Rect.Height;

    protected float PaddingOnAxis(int axis) => axis == 0 ? _padding.Horizontal : _padding.Vertical;

    /// <summary>Returns the child alignment as a fraction: 0 at the start of the axis, 1 at its end.</summary>
    protected float AlignmentOnAxis(int axis)
    {
        var shares = _childAlignment.Shares();
        return axis == 0 ? shares.x : 1f - shares.y;
    }

    /// <summary>Returns the position at which content of this size starts when aligned as a whole.</summary>
    protected float GetStartOffset(int axis, float requiredSpace)
    {
        var surplus = SizeOnAxis(axis) - requiredSpace - PaddingOnAxis(axis);
        return (axis == 0 ? _padding.Left : _padding.Top) + surplus * AlignmentOnAxis(axis);
    }

    /// <summary>Positions a child's leading edge on an axis, keeping its size.</summary>
    protected void SetChildAlongAxis(RectTransform child, int axis, float place, float scale = 1f) =>
        PlaceChild(child, axis, place, axis == 0 ? child.SizeDelta.x : child.SizeDelta.y, scale, DrivenValues.None);

    /// <summary>Positions a child's leading edge on an axis and sets its size along it.</summary>
    protected void SetChildSizeAlongAxis(RectTransform child, int axis, float place, float size, float scale = 1f) =>
        PlaceChild(child, axis, place, size, scale, axis == 0 ? DrivenValues.Width : DrivenValues.Height);

    private static void PlaceChild(RectTransform child, int axis, float place, float size, float scale, DrivenValues driven)
    {
        child.Driven |= DrivenValues.Anchors | DrivenValues.AnchoredPosition | driven;
        var (position, extent, pivot) = (child.AnchoredPosition, child.SizeDelta, child.Pivot);
        if (axis == 0)
        {
            position.x = place + size * pivot.x * scale;
            extent.x = size;
        }
        else
        {
            position.y = -place - size * (1f - pivot.y) * scale;
            extent.y = size;
        }

        child.AnchorMin = child.AnchorMax = Vector2.Up; // the upper left corner
        child.SizeDelta = extent;
        child.AnchoredPosition = position;
    }

    private readonly record struct Sizes(float Min, float Preferred, float Flexible);
}
