using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vek.Engine.Tests.Drawing;

/// <summary>Gives tests that open a window a screen: the one that is there, else a virtual one that ends with the tests.</summary>
internal static partial class VirtualScreen
{
    private const string Display = "DISPLAY";

    public static void Need()
    {
        if (!OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(Display)))
            return;

        var screen = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x720x24 -nolisten tcp -noreset")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => screen.Kill();
        var name = ":" + screen.StandardOutput.ReadLine();
        Environment.SetEnvironmentVariable(Display, name);
        SetForNativeCode(Display, name, 1); // which does not see the line above
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetForNativeCode(string name, string value, int overwrite);
}
