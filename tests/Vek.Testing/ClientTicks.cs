/*
 * Raises the update events only when a test calls it, on the caller's thread and in the order
 * fixed, normal, late.
 */
using Vek.Core.Scheduling;

namespace Vek.Testing;

/// <summary>A manually stepped update provider, for a client without an engine.</summary>
public sealed class ClientTicks : IUpdatesProvider
{
    public event Timing.Handler? OnUpdate;

    public event Timing.Handler? OnFixedUpdate;

    public event Timing.Handler? OnLateUpdate;

    public event Action? OnExit;

    public int FixedUpdateInterval => 20;

    public void Quit() => OnExit?.Invoke();

    public void Frame(int milliseconds)
    {
        // Runs once per frame and reports 20 ms whatever the frame's length, so `Frame(2)` still
        // gives fixed handlers 20.
        FixedUpdate();
        Update(milliseconds);
        LateUpdate(milliseconds);
    }

    public void FixedUpdate() => OnFixedUpdate?.Invoke(FixedUpdateInterval);

    public void Update(int milliseconds) => OnUpdate?.Invoke(milliseconds);

    public void LateUpdate(int milliseconds) => OnLateUpdate?.Invoke(milliseconds);
}
