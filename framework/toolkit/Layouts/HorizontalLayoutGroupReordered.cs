using Vek.Engine.UI.Layout;

namespace Vek.Toolkit.Layouts;

/// <summary>A row whose last child stands first.</summary>
public sealed class HorizontalLayoutGroupReordered : HorizontalLayout
{
    public HorizontalLayoutGroupReordered() => IsReversed = true;
}
