/*
 * Holds size overrides that LayoutSizes reads along with those of the object's other components.
 * Each setter goes through Change, which queues a rebuild only if the value differs and the
 * component is on. The ignore flag is read by LayoutGroup when it collects children.
 */
namespace Vek.Engine.UI.Layout;

/// <summary>Overrides the layout size of its object. A negative value leaves that size to the content.</summary>
public sealed class LayoutElement : LayoutRule, ILayoutElement
{
    private bool _isIgnored;
    /// <summary>
    /// LayoutSizes skips negative values, so -1 lets another component's value through, while 0 is
    /// a real override.
    /// </summary>
    private float _minWidth = -1f;
    private float _minHeight = -1f;
    private float _preferredWidth = -1f;
    private float _preferredHeight = -1f;
    private float _flexibleWidth = -1f;
    private float _flexibleHeight = -1f;
    /// <summary>
    /// Above the 0 of images and layout groups, so a specified value wins even if it is smaller.
    /// </summary>
    private int _priority = 1;

    /// <summary>Whether the parent's layout group skips this object.</summary>
    public bool IsIgnored
    {
        get => _isIgnored;
        set => Change(ref _isIgnored, value);
    }

    public float MinWidth
    {
        get => _minWidth;
        set => Change(ref _minWidth, value);
    }

    public float MinHeight
    {
        get => _minHeight;
        set => Change(ref _minHeight, value);
    }

    public float PreferredWidth
    {
        get => _preferredWidth;
        set => Change(ref _preferredWidth, value);
    }

    public float PreferredHeight
    {
        get => _preferredHeight;
        set => Change(ref _preferredHeight, value);
    }

    public float FlexibleWidth
    {
        get => _flexibleWidth;
        set => Change(ref _flexibleWidth, value);
    }

    public float FlexibleHeight
    {
        get => _flexibleHeight;
        set => Change(ref _flexibleHeight, value);
    }

    public int LayoutPriority
    {
        get => _priority;
        set => Change(ref _priority, value);
    }

    /// <summary>
    /// Nothing to calculate: the sizes are set directly.
    /// </summary>
    void ILayoutElement.CalculateLayoutInputHorizontal()
    {
    }

    void ILayoutElement.CalculateLayoutInputVertical()
    {
    }
}
