namespace Vek.Engine.UI.Layout;

/// <summary>A component that reports its object's size to the layout. A negative value means unspecified.</summary>
public interface ILayoutElement
{
    float MinWidth { get; }

    float PreferredWidth { get; }

    /// <summary>The weight by which it shares the leftover width.</summary>
    float FlexibleWidth { get; }

    float MinHeight { get; }

    float PreferredHeight { get; }

    float FlexibleHeight { get; }

    /// <summary>If several components of an object specify a value, the highest priority wins.</summary>
    int LayoutPriority { get; }

    /// <summary>Calculates the widths. Runs first, from the leaves to the root.</summary>
    void CalculateLayoutInputHorizontal();

    /// <summary>Calculates the heights. Runs when all widths are set.</summary>
    void CalculateLayoutInputVertical();
}

/// <summary>A component that sets the size or position of its own rectangle or of its children.</summary>
public interface ILayoutController
{
    /// <summary>Sets widths and x positions. Runs from the root to the leaves.</summary>
    void SetLayoutHorizontal();

    /// <summary>Sets heights and y positions. Runs last.</summary>
    void SetLayoutVertical();
}
