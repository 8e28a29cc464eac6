using Vek.Engine.UI.Layout;

namespace Vek.Toolkit.Unplaced;

/// <summary>A horizontal layout with its children in reverse order.</summary>
public sealed class HorizontalLayoutGroupReordered : HorizontalLayout
{
    public HorizontalLayoutGroupReordered() => IsReversed = true;
}
