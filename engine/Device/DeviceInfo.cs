using System.Reflection;
using System.Runtime.InteropServices;
using Vek.Core.Geometry;

namespace Vek.Engine.Device;

public enum ScreenOrientation
{
    Portrait,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
}

/// <summary>The kind of network connection that the machine has.</summary>
public enum Reachability
{
    None,
    Carrier,
    LocalNetwork,
}

/// <summary>Information about the device. Every property is settable, so that tests and settings can override it.</summary>
public static class DeviceInfo
{
    private static Rect? _safeArea;

    static DeviceInfo() => Reset();

    /// <summary>Screen width in pixels; the windowed host keeps it up to date.</summary>
    public static int ScreenWidth { get; set; }

    public static int ScreenHeight { get; set; }

    /// <summary>The unobstructed part of the screen, in pixels from the lower left. Defaults to the whole screen.</summary>
    public static Rect SafeArea
    {
        get => _safeArea ?? new Rect(0, 0, ScreenWidth, ScreenHeight);
        set => _safeArea = value;
    }

    /// <summary>Parts of the screen that the device's casing covers, such as a notch.</summary>
    public static IReadOnlyList<Rect> Cutouts { get; set; } = [];

    public static ScreenOrientation Orientation { get; set; }

    /// <summary>
    /// Screen density, which selects the phone or tablet layout. It is a setting, since a desktop's real DPI would make every window a
    /// tablet.
    /// </summary>
    public static float DotsPerInch { get; set; }

    public static bool IsMobile { get; set; }

    /// <summary>
    /// Network reachability. It is a setting, since a machine without a network can still play on its local servers and must not count as
    /// offline.
    /// </summary>
    public static Reachability Reachability { get; set; }

    /// <summary>Device id; empty by default. A desktop has no id that is both stable and secret, so the game generates its own.</summary>
    public static string UniqueId { get; set; } = "";

    /// <summary>The version as three numbers; the last one counts the releases.</summary>
    public static string ApplicationVersion { get; set; } = "";

    public static string OperatingSystem { get; set; } = "";

    public static string Model { get; set; } = "";

    public static string Processor { get; set; } = "";

    public static int MemoryMegabytes { get; set; }

    /// <summary>The system language as a two-letter code, with the region where it matters: "pl", "zh-TW".</summary>
    public static string Language { get; set; } = "";

    /// <summary>Resets all properties to this machine's values and the default settings.</summary>
    public static void Reset()
    {
        (ScreenWidth, ScreenHeight) = (1920, 1080);
        _safeArea = null;
        Cutouts = [];
        Orientation = ScreenOrientation.LandscapeLeft;
        DotsPerInch = 400f;
        IsMobile = false;
        Reachability = Reachability.LocalNetwork;
        UniqueId = "";
        ApplicationVersion = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "1.0.0";
        OperatingSystem = RuntimeInformation.OSDescription;
        Model = Environment.MachineName;
        Processor = $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";
        MemoryMegabytes = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024));
        Language = SystemLanguage.Read();
    }
}
