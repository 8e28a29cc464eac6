using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Engine.UI;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Layouts;

/// <summary>Gives the rectangle of a text the size of its letters.</summary>
public sealed class LabelAutoGrow : Component
{
    /// <summary>Set in the template.</summary>
    public bool GrowWidth { get; set; }

    /// <summary>Set in the template.</summary>
    public bool GrowHeight { get; set; }

    /// <summary>Happens by itself in every frame.</summary>
    public void Configurate()
    {
        if (Get<Text>() is not { } label)
            return;

        var (size, letters) = (label.Rect.SizeDelta, label.TextSize);
        var fitted = new Vector2(GrowWidth ? letters.x : size.x, GrowHeight ? letters.y : size.y);
        if (!fitted.x.IsApproximatelyEqual(size.x) || !fitted.y.IsApproximatelyEqual(size.y))
            label.Rect.SizeDelta = fitted;
    }

    protected override void OnStarted() => Configurate();

    protected override void OnLateUpdate() => Configurate();
}
