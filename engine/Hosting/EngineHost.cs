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
/// Runs the frames of the one engine in this process. Areas of the engine take part through <see cref="AddSystem"/>; game code
/// through components. Ending the host destroys everything that it ran.
/// </summary>
public abstract class EngineHost : IDisposable
{
    /// <summary>After a stall the game slows down for a moment instead of working through all that was missed.</summary>
    public const int MaxFixedStepsPerFrame = 5;

    private readonly FrameSystems[] _phases = [.. Enum.GetValues<FramePhase>().Select(_ => new FrameSystems())];
    private readonly SynchronizationContext? _contextBefore = SynchronizationContext.Current;
    private double _notStepped;

    protected EngineHost()
    {
        ThrowIfRunning();
        Current = this;
        SynchronizationContext.SetSynchronizationContext(MainThread);
        FrameTime.Reset();
        EngineParts.Join(this);
    }

    /// <summary>The program lost (false) or got the keyboard.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The window was minimised (true) or came back.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>The program ends; everything still stands.</summary>
    public event Action? Quitting;

    public static EngineHost? Current { get; private set; }

    public bool IsQuitting { get; private set; }

    /// <summary>
    /// Shows moving bodies on their way between two fixed steps, so that they glide at any frame rate. False: where the last step
    /// left them.
    /// </summary>
    public bool IsSmooth { get; set; } = true;

    internal MainThread MainThread { get; } = new();

    /// <summary>Has the system run in each frame from the next one on, at its place in the phase. It lives as long as the host.</summary>
    public void AddSystem(FramePhase phase, Action run, int order = 0) => _phases[(int)phase].Add(order, run);

    /// <summary>Ends the program after this frame. Components and listeners are told at once, once.</summary>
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
            throw new InvalidOperationException("the engine runs already in this process; end the other host first");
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
        _notStepped = Math.Min(_notStepped + delta, FrameTime.FixedDelta * MaxFixedStepsPerFrame);
        FrameTime.IsFixedStep = true;
        while (_notStepped >= FrameTime.FixedDelta)
        {
            _notStepped -= FrameTime.FixedDelta;
            Run(FramePhase.FixedStep);
        }

        FrameTime.IsFixedStep = false;
        FrameTime.StepFraction = IsSmooth ? (float)(_notStepped / FrameTime.FixedDelta) : 1f;
    }
}
