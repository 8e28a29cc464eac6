using Vek.Core.Geometry;
using Vek.Engine.Device;

namespace Vek.Toolkit.Unplaced;

public static class TabletManager
{
    private const float MaxPhoneDiagonal = 6.5f;

    private static bool? _isTablet;

    /// <summary>
    /// Checks whether the screen is tablet-sized. The result is cached, so that layouts don't change when the window is resized.
    /// </summary>
    public static bool IsTablet() => _isTablet ??= DeviceDiagonalSizeInInches() > MaxPhoneDiagonal;

    public static float DeviceDiagonalSizeInInches() =>
        new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight).Length / DeviceInfo.DotsPerInch;

    /// <summary>Clears the cached result, for tests.</summary>
    public static void Reset() => _isTablet = null;
}
