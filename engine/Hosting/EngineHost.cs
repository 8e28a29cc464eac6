using Vek.Engine.Animation;
using Vek.Engine.UI;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Routines;
using Vek.Engine.Scenes;
using Vek.Engine.Sound;
using Vek.Engine.Storage;

namespace Vek.Engine.Hosting;

/// <summary>
/// Runs the frame loop; only one host can exist per process. Subsystems hook in through <see cref="AddSystem"/>, game code through
/// components. Disposing the host destroys all scene objects.
/// </summary>
public abstract class EngineHost : IDisposable
{
    /// <summary>
    /// Enough for uneven frames at ten per second. After a longer one, the game goes on where it was instead of running every missed step.
    /// </summary>
    public const int MaxFixedStepsPerFrame = 8;

    private readonly FrameSystems[] _phases = [.. Enum.GetValues<FramePhase>().Select(_ => new FrameSystems())];
    private readonly SynchronizationContext? _contextBefore = SynchronizationContext.Current;
    private double _accumulator;

    protected EngineHost()
    {
        ThrowIfRunning();
        Current = this;
        SynchronizationContext.SetSynchronizationContext(MainThread);
        FrameTime.Reset();
        EngineParts.Join(this);
    }

    /// <summary>Raised when the window gains (true) or loses (false) keyboard focus.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Raised when the system puts the program to sleep (true) and wakes it (false). A minimised window runs on.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>Raised when the program quits, before anything is destroyed.</summary>
    public event Action? Quitting;

    public static EngineHost? Current { get; private set; }

    public bool IsQuitting { get; private set; }

    /// <summary>
    /// Whether rigid bodies are interpolated between fixed steps. If false, they are rendered at the pose of the last step.
    /// </summary>
    public bool IsSmooth { get; set; } = true;

    internal MainThread MainThread { get; } = new();

    /// <summary>
    /// Registers a callback that runs in each frame, sorted by <paramref name="order"/> within its phase, for the lifetime of the host.
    /// </summary>
    public void AddSystem(FramePhase phase, Action run, int order = 0) => _phases[(int)phase].Add(order, run);

    /// <summary>Ends the program after this frame. Components and listeners are notified immediately, and only once.</summary>
    public void Quit()
    {
        if (IsQuitting)
            return;

        IsQuitting = true;
        Notify(Callbacks.OnQuit);
        Listeners.Raise(Quitting);
        StoredSettings.Save();
    }

    public void NotifyFocusChanged(bool hasFocus)
    {
        Notify(hasFocus ? Callbacks.OnFocusGained : Callbacks.OnFocusLost);
        Listeners.Raise(FocusChanged, hasFocus);
    }

    public void NotifyPauseChanged(bool isPaused)
    {
        Notify(isPaused ? Callbacks.OnPause : Callbacks.OnResume);
        Listeners.Raise(PauseChanged, isPaused);
    }

    public virtual void Dispose()
    {
        if (Current != this)
            return;

        EngineScenes.Reset();
        PhysicsSpace.Reset();
        TweenRunner.Reset();
        Step.Reset();
        UISystem.Leave();
        SceneDrawing.Leave();
        SoundFrame.Leave();
        SynchronizationContext.SetSynchronizationContext(_contextBefore);
        Current = null;
        GC.SuppressFinalize(this);
    }

    protected static void ThrowIfRunning()
    {
        if (Current != null)
            throw new InvalidOperationException("the engine is already running in this process; dispose the other host first");
    }

    protected void RunFrame(float delta)
    {
        // A test runner replaces the context between a fixture's constructor and its test.
        SynchronizationContext.SetSynchronizationContext(MainThread);
        FrameTime.BeginFrame(delta);
        Run(FramePhase.Input);
        RunFixedSteps(delta);
        Run(FramePhase.Update);
        Run(FramePhase.LateUpdate);
        Run(FramePhase.Layout);
        Draw();
        Run(FramePhase.EndOfFrame);
    }

    /// <summary>Renders the frame, between layout and the end-of-frame callbacks.</summary>
    protected abstract void Draw();

    protected void Run(FramePhase phase) => _phases[(int)phase].Run();

    private static void Notify(Callbacks callback)
    {
        foreach (var component in EngineScenes.Find<Component>())
        {
            if (component.IsOn)
                component.Call(callback);
        }
    }

    private void RunFixedSteps(float delta)
    {
        _accumulator += Math.Min(delta, FrameTime.FixedDelta * MaxFixedStepsPerFrame);
        FrameTime.IsFixedStep = true;
        while (_accumulator >= FrameTime.FixedDelta)
        {
            _accumulator -= FrameTime.FixedDelta;
            Run(FramePhase.FixedStep);
        }

        FrameTime.IsFixedStep = false;
        FrameTime.StepFraction = IsSmooth ? (float)(_accumulator / FrameTime.FixedDelta) : 1f;
    }
}
