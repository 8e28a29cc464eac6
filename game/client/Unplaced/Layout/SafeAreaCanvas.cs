/*
 * Turns the safe area into anchors each time the base tracker calls Apply.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Anchors a full-screen rectangle to the safe area.</summary>
public sealed class SafeAreaCanvas : SafeAreaTracker
{
    protected override void Apply(RectTransform rect, Rect safeArea)
    {
        // Anchors are fractions: on a screen 2000 wide, a safe area from x 100 to 1900 gives 0.05
        // to 0.95.
        var screen = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        (rect.AnchorMin, rect.AnchorMax) = (safeArea.min / screen, safeArea.max / screen);
    }
}
