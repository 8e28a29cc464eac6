using System.Runtime.InteropServices;

namespace Vek.Engine.Drawing;

/// <summary>Tuning for machines that render in software, without a GPU.</summary>
internal static partial class SoftwareDrawing
{
    private const uint RendererName = 0x1F01;
    private const int TrimThreshold = -1;
    private const int TopPad = -2;
    private const int MapThreshold = -3;
    private const int MegaByte = 1024 * 1024;

    /// <summary>
    /// Stops the C allocator from returning freed memory to the OS. Mesa's software renderer allocates and frees in every frame, and
    /// trimming the heap each time can double the main thread's work. Does nothing with a GPU or outside Linux. Call it while a window is
    /// open.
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
            // Another GL library, or a libc without mallopt: this only costs performance.
        }
    }

    private static bool IsSoftware(string renderer) =>
        renderer.Contains("llvmpipe", StringComparison.Ordinal) || renderer.Contains("softpipe", StringComparison.Ordinal);

    [LibraryImport("libGL.so.1", EntryPoint = "glGetString")]
    private static partial nint Describe(uint what);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
