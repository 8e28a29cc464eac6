using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>
/// Base of components that keep a rectangle inside the screen's safe area. Applied at the start and when the device rotates.
/// </summary>
public abstract class SafeAreaBase : Component
{
    private ScreenOrientation _curOrientation;

    public SafeAreaUtils.AnchoredSide AnchoredSide { get; init; }

    protected RectTransform Rect => (RectTransform)Transform;

    protected abstract void UpdateOffsets();

    protected override void OnStarted() => Apply();

    protected override void OnUpdate()
    {
        if (_curOrientation != DeviceInfo.Orientation)
            Apply();
    }

    private void Apply()
    {
        _curOrientation = DeviceInfo.Orientation;
        UpdateOffsets();
    }
}
