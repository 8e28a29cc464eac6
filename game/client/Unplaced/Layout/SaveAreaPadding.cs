/*
 * Offsets the rectangle from its starting position by the inset on one side, each time the base
 * tracker calls Apply.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Moves the whole rectangle inwards by the safe-area inset, converted to canvas units.</summary>
public sealed class SaveAreaPadding : SafeAreaTracker
{
    private Vector2 _position;

    public enum PaddingSide
    {
        Left = 0,
        Right = 1,
    }

    public PaddingSide Side { get; init; }

    protected override void OnCreated()
    {
        // Must come before the base call, which runs Apply at once and reads this position.
        _position = ((RectTransform)Transform).AnchoredPosition;
        base.OnCreated();
    }

    protected override void Apply(RectTransform rect, Rect safeArea)
    {
        var pixels = Side == PaddingSide.Left ? safeArea.x : safeArea.maxX - DeviceInfo.ScreenWidth;
        // Dividing by the canvas factor turns pixels into canvas units: an inset of 90 at factor
        // 1.5 moves the rectangle by 60. Without a CanvasScaler above, pixels are used as they
        // are.
        rect.AnchoredPosition = _position + new Vector2(pixels / (Object.InParents<CanvasScaler>()?.Factor ?? 1f), 0f);
    }
}
