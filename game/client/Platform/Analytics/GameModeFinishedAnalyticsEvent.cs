/*
 * Carries the game mode that has just been finished.
 */
using Grimtread.Model;
using Vek.Core.Events;

namespace Grimtread.Client.Platform.Analytics;

// SHELL(flow)
public sealed class GameModeFinishedAnalyticsEvent(GameMode mode) : Event
{
    public GameMode Mode => mode;
}
