using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Engine.UI;

namespace Vek.Engine.Hosting;

/// <summary>Runs the engine in a desktop window.</summary>
public sealed class WindowedHost : EngineHost
{
    private static readonly TimeSpan MaxCloseDelay = TimeSpan.FromSeconds(1.5);

    /// <summary>The time between two frames of a minimised window: enough for a battle to go on, and little work for a laptop.</summary>
    private static readonly TimeSpan MinimisedFrameDelay = TimeSpan.FromMilliseconds(35);

    private readonly NativeWindow _window;
    private readonly FrameLimiter _limiter = new();
    private readonly Action _runFrameInsidePump; // a delegate per frame would be garbage
    private string? _screenshotPath;
    private bool _hadFocus = true;
    private bool _wasAsleep;
    private TimeSpan _lastFrame;
    private CancellationToken _cancellation;
    private Func<bool>? _isSaving;
    private TimeSpan? _closeDeadline;

    public WindowedHost(WindowOptions options)
        : this(OpenWindow(options)) => FrameCap = options.FrameCap;

    private WindowedHost(NativeWindow window)
    {
        _window = window;
        _runFrameInsidePump = RunFrameInsidePump;
        Quitting += window.KeepPlace;
        window.HandleSignOut(CloseAtOnce);
    }

    /// <summary>Raised when a frame has been rendered, before it is presented.</summary>
    public event Action? FrameRendered;

    /// <summary>The maximum frame rate; 0 for no limit.</summary>
    public int FrameCap { get; set; }

    /// <summary>Runs frames without drawing them, to fast-forward to a moment.</summary>
    public bool SkipsRendering { get; set; }

    /// <summary>
    /// Runs frames until the window is closed, <see cref="EngineHost.Quit"/> is called or the token is cancelled. After a stall the frame's
    /// delta is clamped, so that the game continues where it was. A minimised window keeps running, or the server would drop the player.
    /// </summary>
    /// <param name="isSaving">While it returns true, closing and cancellation are postponed, by at most 1.5 seconds.</param>
    public void Run(CancellationToken cancellation = default, Func<bool>? isSaving = null)
    {
        (_lastFrame, _cancellation, _isSaving) = (Clock.Elapsed, cancellation, isSaving);
        _window.PumpEvents(_runFrameInsidePump); // a window that was closed during start-up doesn't wait for the slow first frame
        while (!IsQuitting && !IsClosed())
            StepOnce(TakeDelta());

        Quit();
    }

    /// <summary>Runs one frame with the given delta in seconds, however long it really takes: for benchmarks and screenshots.</summary>
    public void StepOnce(float delta)
    {
        _window.PumpEvents(_runFrameInsidePump);
        if (!IsQuitting) // as a frame inside the call may have asked for
            RunPacedFrame(delta);
    }

    /// <summary>Writes the next rendered frame to a PNG file, once the images that it shows have been generated.</summary>
    public void SaveScreenshot(string path) => _screenshotPath = path;

    public override void Dispose()
    {
        if (Current != this)
            return;

        base.Dispose();
        _window.Dispose();
    }

    /// <summary>Ends the game as <see cref="Run"/> does when the window is closed, but before this method returns.</summary>
    internal void CloseAtOnce()
    {
        while (!IsQuitting && _window.TryRunClosingFrame())
        {
        }

        Quit();
    }

    protected override void Draw()
    {
        if (_window.IsMinimised || SkipsRendering)
            return;

        Render();
        if (_screenshotPath != null && Sprite.WaitForMissing())
            Render();

        Listeners.Raise(FrameRendered);
        if (_screenshotPath is { } path)
            WriteScreenshot(path);

        _window.Present();
    }

    private void Render()
    {
        _window.BeginFrame();
        Run(FramePhase.Draw);
    }

    private static NativeWindow OpenWindow(WindowOptions options)
    {
        ThrowIfRunning();
        return new NativeWindow(options);
    }

    /// <summary>Keeps the game going while the player moves or resizes the window on Windows.</summary>
    private void RunFrameInsidePump()
    {
        if (IsQuitting)
            return;

        _window.HandleEvents();
        if (IsClosed())
            Quit();
        else
            RunPacedFrame(TakeDelta());
    }

    /// <summary>Returns whether the player or the system has closed the game, and nothing has to be saved any more.</summary>
    private bool IsClosed()
    {
        if (!_cancellation.IsCancellationRequested && !_window.IsCloseRequested)
            return false;

        _closeDeadline ??= Clock.Elapsed + MaxCloseDelay;
        return Clock.Elapsed >= _closeDeadline || _isSaving?.Invoke() != true;
    }

    private void RunPacedFrame(float delta)
    {
        if (_window.HasFocus != _hadFocus)
            NotifyFocusChanged(_hadFocus = _window.HasFocus);

        if (_window.IsAsleep != _wasAsleep)
            NotifyPauseChanged(_wasAsleep = _window.IsAsleep);

        RunFrame(delta);
        if (_window.IsMinimised)
            Thread.Sleep(MinimisedFrameDelay);
        else
            _limiter.Wait(_window.ChoosePace(FrameCap));
    }

    /// <summary>Returns the time since the last frame in seconds, as far as the game makes up for it.</summary>
    private float TakeDelta()
    {
        var now = Clock.Elapsed;
        var delta = MathF.Min((float)(now - _lastFrame).TotalSeconds, FrameTime.FixedDelta * MaxFixedStepsPerFrame);
        _lastFrame = now;
        return delta;
    }

    private void WriteScreenshot(string path)
    {
        _screenshotPath = null;
        try
        {
            File.WriteAllBytes(path, NativeWindow.EncodeScreenshot());
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Engine] The screenshot could not be written to {path}: {exception.Message}");
        }
    }
}
