namespace Vek.Core.Events;

/// <summary>A notification that something happened. Each kind of event has its own class.</summary>
public interface IEvent
{
    /// <summary>Synchronously invokes all observers of this exact type, in subscription order.</summary>
    void Launch();
}
