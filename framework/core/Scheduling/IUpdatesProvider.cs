/*
 * Supplies the frame phases and exit signal that drive TimingManager, whose constructor subscribes
 * through the Register methods. Those have default bodies, so an implementer only has to provide
 * the events and FixedUpdateInterval.
 */
namespace Vek.Core.Scheduling;

/// <summary>Tick source of the client scheduler. The <c>Register</c> methods subscribe to the corresponding events.</summary>
public interface IUpdatesProvider
{
    event Timing.Handler? OnUpdate;

    event Timing.Handler? OnFixedUpdate;

    event Timing.Handler? OnLateUpdate;

    event Action? OnExit;

    /// <summary>The fixed timestep in milliseconds.</summary>
    int FixedUpdateInterval { get; }

    /// <summary>
    /// Default bodies are reachable only through a reference typed as the interface, not through an
    /// implementing class that doesn't declare them.
    /// </summary>
    void RegisterOnApplicationExit(Action handler) => OnExit += handler;

    void UnregisterOnApplicationExit(Action handler) => OnExit -= handler;

    void RegisterUpdate(Timing.Handler handler) => OnUpdate += handler;

    void UnregisterUpdate(Timing.Handler handler) => OnUpdate -= handler;

    void RegisterFixedUpdate(Timing.Handler handler) => OnFixedUpdate += handler;

    void UnregisterFixedUpdate(Timing.Handler handler) => OnFixedUpdate -= handler;

    void RegisterLateUpdate(Timing.Handler handler) => OnLateUpdate += handler;

    void UnregisterLateUpdate(Timing.Handler handler) => OnLateUpdate -= handler;
}
