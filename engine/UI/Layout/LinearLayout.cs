/*
 * Stacks children along the main axis and aligns each one separately on the other. The calculate
 * pass adds up child sizes along the main axis and takes the largest across it, then stores the
 * totals in the base class. The set pass reads those totals back to divide the space that the
 * rectangle really got, so it relies on the calculate pass of the same axis. SizesOf and ScaleOf
 * supply the same child figures to both passes, which keeps totals and placement consistent.
 */
namespace Vek.Engine.UI.Layout;

/// <summary>Arranges the children in a row or a column.</summary>
public abstract class LinearLayout : LayoutGroup
{
    private float _spacing;
    /// <summary>
    /// Tuple elements are fields, so each can be passed to Change by reference.
    /// </summary>
    private (bool Width, bool Height) _controls;
    private (bool Width, bool Height) _expands;
    private (bool Width, bool Height) _usesScale;
    private bool _isReversed;

    public float Spacing
    {
        get => _spacing;
        set => Change(ref _spacing, value);
    }

    /// <summary>Whether the children are arranged in reverse order.</summary>
    public bool IsReversed
    {
        get => _isReversed;
        set => Change(ref _isReversed, value);
    }

    /// <summary>Whether the group sets each child's width from its layout sizes; otherwise a child keeps its own.</summary>
    public bool ControlsChildWidth
    {
        get => _controls.Width;
        set => Change(ref _controls.Width, value);
    }

    public bool ControlsChildHeight
    {
        get => _controls.Height;
        set => Change(ref _controls.Height, value);
    }

    /// <summary>Whether all children share the leftover width, even those that aren't flexible.</summary>
    public bool ExpandsChildWidth
    {
        get => _expands.Width;
        set => Change(ref _expands.Width, value);
    }

    public bool ExpandsChildHeight
    {
        get => _expands.Height;
        set => Change(ref _expands.Height, value);
    }

    /// <summary>Whether a child's scale counts towards the width that it takes.</summary>
    public bool UsesChildScaleWidth
    {
        get => _usesScale.Width;
        set => Change(ref _usesScale.Width, value);
    }

    public bool UsesChildScaleHeight
    {
        get => _usesScale.Height;
        set => Change(ref _usesScale.Height, value);
    }

    /// <summary>The axis along which the children are stacked.</summary>
    protected abstract int MainAxis { get; }

    public override void CalculateLayoutInputHorizontal()
    {
        // Refills Children, which the later passes of both axes use, so it must come before the
        // calculation.
        base.CalculateLayoutInputHorizontal();
        CalculateAlongAxis(0);
    }

    public override void CalculateLayoutInputVertical() => CalculateAlongAxis(1);

    public override void SetLayoutHorizontal() => SetChildrenAlongAxis(0);

    public override void SetLayoutVertical() => SetChildrenAlongAxis(1);

    /// <summary>
    /// Children preferring 50 and 70, with spacing 10 and 10 of padding in total, give 50 + 70 + 10
    /// + 10 = 140 along the main axis and 70 + 10 = 80 across it.
    /// </summary>
    protected void CalculateAlongAxis(int axis)
    {
        var isMain = axis == MainAxis;
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Children)
        {
            var size = SizesOf(child, axis);
            var scale = ScaleOf(child, axis);
            var (childMin, childPreferred, childFlexible) = (size.Min * scale, size.Preferred * scale, size.Flexible * scale);
            min = isMain ? min + childMin : Math.Max(min, childMin);
            preferred = isMain ? preferred + childPreferred : Math.Max(preferred, childPreferred);
            flexible = isMain ? flexible + childFlexible : Math.Max(flexible, childFlexible);
        }

        // Spacing lies only between children; the Max keeps an empty group from getting a negative
        // gap count.
        var between = PaddingOnAxis(axis) + (isMain ? Math.Max(0, Children.Count - 1) * _spacing : 0f);
        min += between;
        SetTotalSizes(axis, min, Math.Max(min, preferred + between), flexible);
    }

    protected void SetChildrenAlongAxis(int axis)
    {
        if (axis == MainAxis)
            SetInLine(axis);
        else
            SetAcross(axis);
    }

    /// <summary>
    /// Below the preferred total, children shrink toward their minimum; above it, flexible children
    /// take the surplus, or the whole block is aligned if there are none.
    /// </summary>
    private void SetInLine(int axis)
    {
        var size = SizeOnAxis(axis);
        var (min, preferred, flexible) = (TotalMinSize(axis), TotalPreferredSize(axis), TotalFlexibleSize(axis));
        var surplus = size - preferred;
        var place = axis == 0 ? Padding.Left : Padding.Top;
        var share = 0f;
        // The stored total includes the padding, which GetStartOffset subtracts itself, so it is
        // taken out here to avoid counting it twice.
        if (surplus > 0f && flexible == 0f)
            place = GetStartOffset(axis, preferred - PaddingOnAxis(axis));
        else if (surplus > 0f)
            share = surplus / flexible;

        // How far children grow from minimum to preferred: totals of 100 and 200 in a size of 150
        // give 0.5. Below the minimum it stays 0, so children overflow rather than shrink further.
        // Equal totals would divide by zero.
        var towardPreferred = min == preferred ? 0f : Math.Clamp((size - min) / (preferred - min), 0f, 1f);
        for (var i = 0; i < Children.Count; i++)
        {
            // Reversal changes only the order of placement; Children itself keeps its order.
            var child = Children[_isReversed ? Children.Count - 1 - i : i];
            var sizes = SizesOf(child, axis);
            var scale = ScaleOf(child, axis);
            var extent = sizes.Min + (sizes.Preferred - sizes.Min) * towardPreferred + sizes.Flexible * share;
            SetChild(child, axis, place, extent, scale);
            place += extent * scale + _spacing;
        }
    }

    /// <summary>
    /// A child takes the inner space up to its preferred size, but at least its minimum. With
    /// minimum 50 and preferred 120, an inner space of 200 gives 120, 80 gives 80 and 30 gives 50.
    /// A flexible child isn't held to its preferred size.
    /// </summary>
    private void SetAcross(int axis)
    {
        var size = SizeOnAxis(axis);
        var inner = size - PaddingOnAxis(axis);
        foreach (var child in Children)
        {
            var sizes = SizesOf(child, axis);
            var scale = ScaleOf(child, axis);
            var maxSize = sizes.Flexible > 0f ? size : sizes.Preferred;
            var extent = Math.Min(Math.Max(inner, sizes.Min), Math.Max(maxSize, sizes.Min));
            SetChild(child, axis, GetStartOffset(axis, extent * scale), extent, scale);
        }
    }

    /// <summary>
    /// A child whose size isn't controlled is aligned within its slot instead of resized: 40 wide
    /// in a slot of 100, centred, it moves by (100 - 40) * 0.5 = 30.
    /// </summary>
    private void SetChild(RectTransform child, int axis, float place, float extent, float scale)
    {
        if (IsSet(_controls, axis))
        {
            SetChildSizeAlongAxis(child, axis, place, extent, scale);
            return;
        }

        var own = axis == 0 ? child.SizeDelta.x : child.SizeDelta.y;
        SetChildAlongAxis(child, axis, place + (extent - own) * AlignmentOnAxis(axis), scale);
    }

    /// <summary>
    /// An uncontrolled child reports its current size as both minimum and preferred, so it never
    /// shrinks. Expanding raises the weight to at least 1, which gives inflexible children a share
    /// too.
    /// </summary>
    private (float Min, float Preferred, float Flexible) SizesOf(RectTransform child, int axis)
    {
        var own = axis == 0 ? child.SizeDelta.x : child.SizeDelta.y;
        var (min, preferred, flexible) = IsSet(_controls, axis)
            ? (LayoutSizes.Min(child, axis), LayoutSizes.Preferred(child, axis), LayoutSizes.Flexible(child, axis))
            : (own, own, 0f);

        return (min, preferred, IsSet(_expands, axis) ? Math.Max(flexible, 1f) : flexible);
    }

    /// <summary>
    /// Returns 1 when scale doesn't count, so callers can multiply without checking.
    /// </summary>
    private float ScaleOf(RectTransform child, int axis)
    {
        if (!IsSet(_usesScale, axis))
            return 1f;

        return axis == 0 ? child.LocalScale.x : child.LocalScale.y;
    }

    private static bool IsSet((bool Width, bool Height) setting, int axis) => axis == 0 ? setting.Width : setting.Height;
}

/// <summary>Arranges the children in a row, from left to right.</summary>
public class HorizontalLayout : LinearLayout
{
    protected override int MainAxis => 0;
}

/// <summary>Arranges the children in a column, from top to bottom.</summary>
public class VerticalLayout : LinearLayout
{
    /// <summary>
    /// Heights add up, while the widest child decides the column's width.
    /// </summary>
    protected override int MainAxis => 1;
}
