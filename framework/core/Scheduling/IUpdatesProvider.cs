namespace Vek.Core.Scheduling;

/// <summary>Where the client scheduler's ticks come from. Each <c>Register</c> operation adds to the same list as the event beside it.</summary>
public interface IUpdatesProvider
{
    event Timing.Handler? OnUpdate;

    event Timing.Handler? OnFixedUpdate;

    event Timing.Handler? OnLateUpdate;

    event Action? OnExit;

    /// <summary>Milliseconds of one fixed step.</summary>
    int FixedUpdateInterval { get; }

    void RegisterOnApplicationExit(Action handler);

    void UnregisterOnApplicationExit(Action handler);

    void RegisterUpdate(Timing.Handler handler);

    void UnregisterUpdate(Timing.Handler handler);

    void RegisterFixedUpdate(Timing.Handler handler);

    void UnregisterFixedUpdate(Timing.Handler handler);

    void RegisterLateUpdate(Timing.Handler handler);

    void UnregisterLateUpdate(Timing.Handler handler);
}
