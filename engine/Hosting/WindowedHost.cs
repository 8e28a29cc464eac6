using Raylib_cs;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Engine.Device;

namespace Vek.Engine.Hosting;

/// <summary>The engine in a window of the desktop.</summary>
public sealed class WindowedHost : EngineHost
{
    private string? _screenshotPath;
    private int _frameCap;
    private bool _hadFocus = true;
    private bool _wasMinimised;

    public WindowedHost(WindowOptions options)
        : base(() => Open(options)) => FrameCap = options.FrameCap;

    /// <summary>The picture is complete and not yet on the screen.</summary>
    public event Action? FrameRendered;

    /// <summary>The most frames a second; 0 draws as many as the machine can.</summary>
    public int FrameCap
    {
        get => _frameCap;
        set => Raylib.SetTargetFPS(_frameCap = value);
    }

    /// <summary>
    /// Runs frames until the window is closed, <see cref="EngineHost.Quit"/> is called or the token says so. The frame after a stall counts
    /// no more than the fixed steps that it may hold, so that the game goes on where it was instead of jumping.
    /// </summary>
    public void Run(CancellationToken cancellation = default)
    {
        var last = Clock.Elapsed;
        while (!IsQuitting && !cancellation.IsCancellationRequested && !Raylib.WindowShouldClose())
        {
            var now = Clock.Elapsed;
            var delta = MathF.Min((float)(now - last).TotalSeconds, FrameTime.FixedDelta * MaxFixedStepsPerFrame);
            last = now;
            ReadWindow();
            RunFrame(delta);
        }

        Quit();
    }

    /// <summary>Runs one frame of the given length, however long it really takes: for benchmarks and pictures that must not vary.</summary>
    public void StepOnce(float delta)
    {
        ReadWindow();
        RunFrame(delta);
    }

    /// <summary>Writes the next finished picture to a PNG file.</summary>
    public void SaveScreenshot(string path) => _screenshotPath = path;

    public override void Dispose()
    {
        if (Current != this)
            return;

        base.Dispose();
        Raylib.CloseWindow();
    }

    protected override void Draw()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.Black);
        if (!_wasMinimised)
            Run(FramePhase.Draw);

        Listeners.Raise(FrameRendered);
        if (_screenshotPath != null)
            WriteScreenshot();

        Raylib.EndDrawing();
    }

    private static void Open(WindowOptions options)
    {
        // Asked first, since the window package ends the whole process when it finds no display.
        if (OperatingSystem.IsLinux() && !HasVariable("DISPLAY") && !HasVariable("WAYLAND_DISPLAY"))
            throw new InvalidOperationException("no window can be opened here: there is no display (DISPLAY is not set)");

        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // A minimised window goes on running, or the server would lose a player who only waits for a match.
        Raylib.SetConfigFlags(ConfigFlags.AlwaysRunWindow | (options.IsResizable ? ConfigFlags.ResizableWindow : 0));
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("no window can be opened here: does the display offer OpenGL?");

        Raylib.SetExitKey(KeyboardKey.Null);
        ReadSize();
    }

    private static bool HasVariable(string name) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));

    private static void ReadSize() =>
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    private void ReadWindow()
    {
        ReadSize();
        bool hasFocus = Raylib.IsWindowFocused();
        if (hasFocus != _hadFocus)
            NotifyFocusChanged(_hadFocus = hasFocus);

        bool isMinimised = Raylib.IsWindowMinimized();
        if (isMinimised != _wasMinimised)
            NotifyPauseChanged(_wasMinimised = isMinimised);
    }

    private void WriteScreenshot()
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        if (!Raylib.ExportImage(image, _screenshotPath!))
            Log.Error($"[Engine] The picture could not be written to {_screenshotPath}");

        Raylib.UnloadImage(image);
        _screenshotPath = null;
    }
}
