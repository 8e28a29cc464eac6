/*
 * Calls Apply on creation and again when the safe area changes or, on mobile, when the orientation
 * does. Refresh stores the values it has handled, and OnUpdate compares them with the device's
 * current ones.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Base of components that follow every change of the safe area.</summary>
public abstract class SafeAreaTracker : Component
{
    private ScreenOrientation _lastOrientation;
    private Rect _lastSafeArea;

    protected abstract void Apply(RectTransform rect, Rect safeArea);

    /// <summary>
    /// Apply runs within this call, so a subclass must set whatever its Apply reads before calling
    /// the base method.
    /// </summary>
    protected override void OnCreated() => Refresh();

    protected override void OnUpdate()
    {
        if ((DeviceInfo.IsMobile && _lastOrientation != DeviceInfo.Orientation) || _lastSafeArea != DeviceInfo.SafeArea)
            Refresh();
    }

    private void Refresh()
    {
        (_lastOrientation, _lastSafeArea) = (DeviceInfo.Orientation, DeviceInfo.SafeArea);
        // Without a RectTransform the values are still stored, but nothing is applied.
        if (Transform is RectTransform rect)
            Apply(rect, _lastSafeArea);
    }
}
