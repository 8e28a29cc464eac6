namespace Vek.Core.Scheduling;

/// <summary>
/// Where the client scheduler's ticks come from. Each <c>Register</c> operation adds to the same list as the event beside it.
/// </summary>
public interface IUpdatesProvider
{
    event Timing.Handler? OnUpdate;

    event Timing.Handler? OnFixedUpdate;

    event Timing.Handler? OnLateUpdate;

    event Action? OnExit;

    /// <summary>Milliseconds of one fixed step.</summary>
    int FixedUpdateInterval { get; }

    void RegisterOnApplicationExit(Action handler) => OnExit += handler;

    void UnregisterOnApplicationExit(Action handler) => OnExit -= handler;

    void RegisterUpdate(Timing.Handler handler) => OnUpdate += handler;

    void UnregisterUpdate(Timing.Handler handler) => OnUpdate -= handler;

    void RegisterFixedUpdate(Timing.Handler handler) => OnFixedUpdate += handler;

    void UnregisterFixedUpdate(Timing.Handler handler) => OnFixedUpdate -= handler;

    void RegisterLateUpdate(Timing.Handler handler) => OnLateUpdate += handler;

    void UnregisterLateUpdate(Timing.Handler handler) => OnLateUpdate -= handler;
}
