/*
 * Holds a battle event's name, fixed when the event is created.
 */
using Vek.Core.Events;

namespace Grimtread.Client.Platform.Analytics;

// SHELL(flow)
public class BattleBaseEvent(string eventName) : Event
{
    public string EventName => eventName;
}
