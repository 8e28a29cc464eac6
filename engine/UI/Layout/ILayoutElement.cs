namespace Vek.Engine.UI.Layout;

/// <summary>A component that says how much room its object needs. Below 0 means no opinion.</summary>
public interface ILayoutElement
{
    float MinWidth { get; }

    float PreferredWidth { get; }

    /// <summary>Its share of the room that is left over.</summary>
    float FlexibleWidth { get; }

    float MinHeight { get; }

    float PreferredHeight { get; }

    float FlexibleHeight { get; }

    /// <summary>Where several components of an object have an opinion, the highest number is heard.</summary>
    int LayoutPriority { get; }

    /// <summary>Works the widths out. Runs first, from the leaves to the root.</summary>
    void CalculateLayoutInputHorizontal();

    /// <summary>Works the heights out. Runs when all widths are set.</summary>
    void CalculateLayoutInputVertical();
}

/// <summary>A component that sets the size or place of its own rectangle or of its children.</summary>
public interface ILayoutController
{
    /// <summary>Sets widths and horizontal places. Runs from the root to the leaves.</summary>
    void SetLayoutHorizontal();

    /// <summary>Sets heights and vertical places. Runs last.</summary>
    void SetLayoutVertical();
}
