namespace Vek.Core.Events;

/// <summary>Something that happened, as a small object of its own class.</summary>
public interface IEvent
{
    /// <summary>Calls every observer of exactly this class, in the order of subscription, before it returns.</summary>
    void Launch();
}
