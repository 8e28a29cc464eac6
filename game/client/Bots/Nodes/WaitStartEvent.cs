/*
 * Turns a one-time event into a lasting result: the handler sets a flag, which Process polls.
 */
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>Succeeds once a <see cref="StartBotsEvent"/> has been raised.</summary>
public sealed class WaitStartEvent : EndPoint, ICleanable
{
    private readonly EventObserver<StartBotsEvent> _eventObserver;
    /// <summary>
    /// Never set back, so the node succeeds at once when it is entered again.
    /// </summary>
    private bool _isCompleted;

    public WaitStartEvent() => _eventObserver = new(OnStartBotsEvent);

    public override Result Process() => _isCompleted ? Result.Success : Result.Running;

    public void Cleanup() => _eventObserver.Unsubscribe();

    private void OnStartBotsEvent(StartBotsEvent e)
    {
        _isCompleted = true;
        // One event is enough, so the observer is released early; Cleanup may therefore run twice.
        Cleanup();
    }
}
