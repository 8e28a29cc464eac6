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

/// <summary>How the machine reaches the network.</summary>
public enum Reachability
{
    None,
    Carrier,
    LocalNetwork,
}

/// <summary>What the program knows of the machine. Everything can be set, so that a test or a setting decides.</summary>
public static class DeviceInfo
{
    private static Rect? _safeArea;

    static DeviceInfo() => Reset();

    /// <summary>In pixels; the windowed host keeps it up to date.</summary>
    public static int ScreenWidth { get; set; }

    public static int ScreenHeight { get; set; }

    /// <summary>The part of the screen that nothing covers, in pixels from the lower left; all of it unless set.</summary>
    public static Rect SafeArea
    {
        get => _safeArea ?? new Rect(0, 0, ScreenWidth, ScreenHeight);
        set => _safeArea = value;
    }

    /// <summary>The parts of the screen that the casing covers.</summary>
    public static IReadOnlyList<Rect> Cutouts { get; set; } = [];

    public static ScreenOrientation Orientation { get; set; }

    /// <summary>
    /// Decides between the layouts for phones and tablets. A desktop's own figure would call every window a tablet, so that this is
    /// a setting.
    /// </summary>
    public static float DotsPerInch { get; set; }

    public static bool IsMobile { get; set; }

    /// <summary>
    /// A setting too: a machine that plays against a server of its own has no other network, and would be told that it is offline.
    /// </summary>
    public static Reachability Reachability { get; set; }

    /// <summary>Empty: a desktop has none that lasts and that nobody else can read, so that the game makes its own.</summary>
    public static string UniqueId { get; set; } = "";

    /// <summary>Three numbers; the last one counts the releases.</summary>
    public static string ApplicationVersion { get; set; } = "";

    public static string OperatingSystem { get; set; } = "";

    public static string Model { get; set; } = "";

    public static string Processor { get; set; } = "";

    public static int MemoryMegabytes { get; set; }

    /// <summary>Two letters, and the region where it matters: "pl", "zh-TW".</summary>
    public static string Language { get; set; } = "";

    /// <summary>What this machine says of itself, and the usual settings.</summary>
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
        Language = ReadLanguage();
    }

    /// <summary>The program itself knows no cultures, so the environment is asked: "pl_PL.UTF-8" means Polish.</summary>
    private static string ReadLanguage()
    {
        foreach (var name in new[] { "LC_ALL", "LC_MESSAGES", "LANG" })
        {
            var value = Environment.GetEnvironmentVariable(name)?.Split('.', '@')[0].Replace('_', '-');
            if (value is { Length: >= 2 } && value != "POSIX")
                return value.StartsWith("zh", StringComparison.Ordinal) ? value : value.Split('-')[0];
        }

        return "en";
    }
}
