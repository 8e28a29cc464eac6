using System.Runtime.InteropServices;

namespace Vek.Core.Threading;

/// <summary>The precision with which the process's threads sleep and wait.</summary>
public static class SleepPrecision
{
    /// <summary>
    /// Lets threads sleep for single milliseconds on Windows, where they otherwise sleep for up to 16. With a window, SDL does so.
    /// </summary>
    public static void Refine()
    {
        if (OperatingSystem.IsWindows())
            _ = BeginPeriod(milliseconds: 1);
    }

    [DllImport("winmm", EntryPoint = "timeBeginPeriod")]
    private static extern uint BeginPeriod(uint milliseconds);
}
