using System.Runtime.InteropServices;

namespace Vek.Engine.Drawing;

/// <summary>What a machine needs that draws without a graphics card.</summary>
internal static partial class SoftwareDrawing
{
    private const int TrimThreshold = -1;
    private const int TopPad = -2;
    private const int MapThreshold = -3;
    private const int MegaByte = 1024 * 1024;

    /// <summary>
    /// The software renderer takes and frees tens of megabytes in every frame. By default the C library hands them back to the system each
    /// time and gets them anew, which costs more than all the rest of the frame; here it keeps them.
    /// </summary>
    public static void KeepMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            _ = SetOption(TrimThreshold, 512 * MegaByte);
            _ = SetOption(TopPad, 16 * MegaByte);
            _ = SetOption(MapThreshold, 32 * MegaByte);
        }
        catch (EntryPointNotFoundException)
        {
            // a C library that has no such habit
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
