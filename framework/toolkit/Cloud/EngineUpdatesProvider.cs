using Vek.Core.Scheduling;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Cloud;

/// <summary>
/// Ticks the client scheduler from the engine's frame: before all other components in the fixed step and the update, after them in the
/// late update. Also launches the application's focus and pause events.
/// </summary>
[CallbackOrder(-Order)]
public sealed class EngineUpdatesProvider : Component, IUpdatesProvider
{
    private const int Order = 10_000;

    private Timing.Handler? _update;
    private Timing.Handler? _fixedUpdate;
    private Timing.Handler? _lateUpdate;

    public event Action? OnExit;

    /// <summary>Raised before <see cref="ApplicationPauseEvent"/> is launched.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>Raised before <see cref="ApplicationFocusEvent"/> is launched.</summary>
    public event Action<bool>? FocusChanged;

    event Timing.Handler? IUpdatesProvider.OnUpdate
    {
        add => _update += value;
        remove => _update -= value;
    }

    event Timing.Handler? IUpdatesProvider.OnFixedUpdate
    {
        add => _fixedUpdate += value;
        remove => _fixedUpdate -= value;
    }

    event Timing.Handler? IUpdatesProvider.OnLateUpdate
    {
        add => _lateUpdate += value;
        remove => _lateUpdate -= value;
    }

    public int FixedUpdateInterval => (int)MathF.Round(FrameTime.FixedDelta * 1000f);

    /// <summary>Creates the provider on a scene object of its own, which survives scene changes.</summary>
    public static EngineUpdatesProvider CreateProvider()
    {
        var holder = new SceneObject(nameof(EngineUpdatesProvider));
        holder.SurviveSceneChange();
        var provider = holder.Add<EngineUpdatesProvider>();
        holder.Add(new LateTicker(provider));
        return provider;
    }

    protected override void OnFixedStep() => _fixedUpdate?.Invoke(ToMilliseconds(FrameTime.FixedDelta));

    protected override void OnUpdate() => _update?.Invoke(ToMilliseconds(FrameTime.Delta));

    protected override void OnQuit() => OnExit?.Invoke();

    protected override void OnFocus(bool hasFocus)
    {
        FocusChanged?.Invoke(hasFocus);
        new ApplicationFocusEvent(hasFocus).Launch();
    }

    protected override void OnPause(bool isPaused)
    {
        PauseChanged?.Invoke(isPaused);
        new ApplicationPauseEvent(isPaused).Launch();
    }

    protected override void OnDestroyed()
    {
        OnExit = null;
        _update = null;
        _fixedUpdate = null;
        _lateUpdate = null;
    }

    // Single precision on purpose: as a double, the step 0.02f would truncate to 19 ms.
    private static int ToMilliseconds(float seconds) => (int)(seconds * 1000f);

    /// <summary>A component has one order for all phases, so the late tick needs a component of its own.</summary>
    [CallbackOrder(Order)]
    private sealed class LateTicker(EngineUpdatesProvider provider) : Component
    {
        protected override void OnLateUpdate() => provider._lateUpdate?.Invoke(ToMilliseconds(FrameTime.Delta));
    }
}
