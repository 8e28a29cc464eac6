using Vek.Core.Geometry;

namespace Vek.Engine.Device;

/// <summary>What the program knows of the machine. All of it can be set, so that a test or a setting decides.</summary>
public static class DeviceInfo
{
    private static Rect? _safeArea;

    /// <summary>In pixels; the windowed host keeps it up to date.</summary>
    public static int ScreenWidth { get; set; } = 1920;

    public static int ScreenHeight { get; set; } = 1080;

    /// <summary>The part of the screen that nothing covers, in pixels from the lower left; all of it unless set.</summary>
    public static Rect SafeArea
    {
        get => _safeArea ?? new Rect(0, 0, ScreenWidth, ScreenHeight);
        set => _safeArea = value;
    }
}
