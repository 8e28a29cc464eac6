/*
 * Tells whether an idle player was shown the popup or kicked.
 */
using Vek.Core.Events;

namespace Grimtread.Client.Platform.Analytics;

// SHELL(flow)
public sealed class BattleInactivityEvent(BattleInactivityEvent.Type kind) : Event
{
    public enum Type
    {
        PopupShown = 0,
        Kicked = 1,
    }

    public Type Kind { get; } = kind;
}
