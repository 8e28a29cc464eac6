using Grimtread.Client.UI.Layout;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Puts a hint bubble above its target, or below it when it would leave the top of the screen.</summary>
public sealed class PopupBubbleAdapter : Component
{
    public required RectTransform Hint { get; init; }

    public required RectTransform Arrow { get; init; }

    public void UpdatePosition(Transform target)
    {
        Transform.Position = target.Position with { z = 0f };
        SetHintOffset(isArrowDown: true);
        if (!ScreenMath.IsInScreenBounds(Hint))
            SetHintOffset(Hint.GetWorldVertexes()[1].y < DeviceInfo.ScreenHeight);
    }

    public void SetHintOffset(bool isArrowDown) =>
        Hint.AnchoredPosition = Hint.AnchoredPosition with { y = (isArrowDown ? 1f : -1f) * (Hint.Height / 2f - Arrow.Height) };
}
