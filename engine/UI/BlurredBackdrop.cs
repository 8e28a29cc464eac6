using Vek.Engine.Device;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>
/// Shows the scene blurred behind the UI, so that a window in front is readable. The blur is only rendered while a backdrop is visible.
/// </summary>
public sealed class BlurredBackdrop : Graphic
{
    /// <summary>The placeholder texture of quads that show the blurred scene.</summary>
    internal static readonly object Blurred = new();

    private static BlurredBackdrop? _frozen;

    private (int Width, int Height) _snapshotSize;

    public BlurredBackdrop() => CatchesPointer = false;

    /// <summary>A frozen backdrop has its snapshot, so neither the scene nor the blur has to be rendered.</summary>
    internal static bool HidesScene => _frozen?._snapshotSize == ScreenSize;

    private static (int, int) ScreenSize => (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);

    /// <summary>
    /// Keeps showing the next frame's scene and stops rendering the scene behind it. Only for a backdrop that is opaque and covers the
    /// whole screen. Disabling the backdrop unfreezes it.
    /// </summary>
    public void Freeze() => (_frozen, _snapshotSize) = (this, default);

    public void Unfreeze()
    {
        if (_frozen == this)
            _frozen = null;
    }

    /// <summary>The renderer has just blurred the current scene.</summary>
    internal static void OnSnapshotTaken() => _frozen?._snapshotSize = ScreenSize;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Unfreeze();
    }

    internal override void Paint(Painter painter) => painter.Backdrop(Blurred, Rect.Rect, Color);
}
