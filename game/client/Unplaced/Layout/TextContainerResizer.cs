using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Grows and shrinks a container with the text in it.</summary>
public sealed class TextContainerResizer : Component
{
    /// <summary>An unwrapped text that sizes its own rectangle, through a content fitter.</summary>
    public required Text Label { get; init; }

    public RectTransform? ContentToResize { get; init; }

    public BaseSizesData WidthSizeData { get; init; }

    public BaseSizesData HeightSizeData { get; init; }

    [NotCopied]
    public string Text
    {
        get => Label.Value;
        set
        {
            Label.Value = value;
            ResizeContent();
        }
    }

    public void ResizeContent()
    {
        if (ContentToResize == null)
            return;

        var text = Label.PreferredSize; // the label's rectangle isn't laid out while the container is hidden
        ContentToResize.Size = new Vector2(WidthSizeData.UpdateSize(text.x), HeightSizeData.UpdateSize(text.y));
    }

    /// <summary>The container's size on one axis when the text has its base size; fixed unless <paramref name="FitMode"/> is set.</summary>
    public readonly record struct BaseSizesData(bool FitMode, float BaseTextSize, float BaseContainerSize)
    {
        public float UpdateSize(float curTextSize) => FitMode ? BaseContainerSize + curTextSize - BaseTextSize : BaseContainerSize;
    }
}
