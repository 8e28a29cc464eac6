using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Vek.Toolkit.Unplaced;

/// <summary>Resizes a label's rectangle to fit its text.</summary>
public sealed class LabelAutoGrow : Component
{
    /// <summary>Whether the width follows the text.</summary>
    public bool GrowWidth { get; set; }

    /// <summary>Whether the height follows the text.</summary>
    public bool GrowHeight { get; set; }

    /// <summary>Fits the rectangle to the text. Called automatically every frame.</summary>
    public void Configurate()
    {
        if (Get<Text>() is not { } label)
            return;

        var (size, textSize) = (label.Rect.SizeDelta, label.TextSize);
        var fitted = new Vector2(GrowWidth ? textSize.x : size.x, GrowHeight ? textSize.y : size.y);
        if (!fitted.x.IsApproximatelyEqual(size.x) || !fitted.y.IsApproximatelyEqual(size.y))
            label.Rect.SizeDelta = fitted;
    }

    protected override void OnStarted() => Configurate();

    protected override void OnLateUpdate() => Configurate();
}
