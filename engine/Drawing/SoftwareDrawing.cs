using System.Runtime.InteropServices;

namespace Vek.Engine.Drawing;

/// <summary>What a machine needs that draws without a graphics card.</summary>
internal static partial class SoftwareDrawing
{
    private const uint RendererName = 0x1F01;
    private const int TrimThreshold = -1;
    private const int TopPad = -2;
    private const int MapThreshold = -3;
    private const int MegaByte = 1024 * 1024;

    /// <summary>
    /// Mesa's software renderer takes and frees memory in every frame. Depending on how the heap happens to lie, the C library hands it
    /// back to the system each time and gets it anew, which doubles the work of the main thread; here it keeps it. Machines with a
    /// graphics card, and other systems, are left as they are. To call while a window is open.
    /// </summary>
    public static void KeepMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            if (!IsSoftware(Marshal.PtrToStringUTF8(Describe(RendererName)) ?? ""))
                return;

            _ = SetOption(TrimThreshold, 512 * MegaByte);
            _ = SetOption(TopPad, 16 * MegaByte);
            _ = SetOption(MapThreshold, 32 * MegaByte);
        }
        catch (TypeLoadException)
        {
            // Another graphics library, or a C library without such an option: all it costs is time.
        }
    }

    private static bool IsSoftware(string renderer) =>
        renderer.Contains("llvmpipe", StringComparison.Ordinal) || renderer.Contains("softpipe", StringComparison.Ordinal);

    [LibraryImport("libGL.so.1", EntryPoint = "glGetString")]
    private static partial nint Describe(uint what);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
