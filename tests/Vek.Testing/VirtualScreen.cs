using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vek.Testing;

/// <summary>A private X server for a test, on which no other window can take the pointer or the focus.</summary>
public sealed class VirtualScreen : IDisposable
{
    public const string DisplayVariable = "DISPLAY";

    private static VirtualScreen? _ofProcess;

    private readonly Process _server;

    public VirtualScreen(int width = 1280, int height = 720)
    {
        _server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24 -nolisten tcp -noreset")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Display = ":" + _server.StandardOutput.ReadLine();
    }

    /// <summary>The value of DISPLAY for programs that are to use this screen.</summary>
    public string Display { get; }

    /// <summary>Returns the screen on which this process opens its windows. It lasts until the process ends.</summary>
    public static VirtualScreen ForThisProcess()
    {
        if (_ofProcess != null)
            return _ofProcess;

        var screen = _ofProcess = new VirtualScreen();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => screen.Dispose();
        Environment.SetEnvironmentVariable(DisplayVariable, screen.Display);
        _ = SetNativeVariable(DisplayVariable, screen.Display, overwrite: 1); // native code doesn't see the managed environment
        return screen;
    }

    /// <summary>Sends real X input events, for instance "mousemove 10 20 click 1". Pixels count from the upper left corner.</summary>
    public void Send(string xdotoolArguments)
    {
        using var tool = Process.Start(
            new ProcessStartInfo("xdotool", xdotoolArguments) { Environment = { [DisplayVariable] = Display } })!;
        tool.WaitForExit();
        Assert.Equal(0, tool.ExitCode);
    }

    /// <summary>
    /// Returns when it manages windows: one that opens before that can wait for ever to be shown. Replaces one that a failed test has left.
    /// </summary>
    public Process StartWindowManager()
    {
        const string Started = "started";
        var start = new ProcessStartInfo("openbox", ["--replace", "--startup", "echo " + Started]) { RedirectStandardOutput = true };
        start.Environment[DisplayVariable] = Display;
        var process = Process.Start(start)!;
        string? line;
        do
            line = process.StandardOutput.ReadLine();
        while (line is not (null or Started));

        Assert.Equal(Started, line);
        return process;
    }

    public void Dispose()
    {
        _server.Kill();
        _server.Dispose();
    }

    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetNativeVariable(string name, string value, int overwrite);
}
