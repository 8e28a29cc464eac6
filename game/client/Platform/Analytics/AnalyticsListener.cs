/*
 * Passes analytics events on to a sink as a name with parameters. The constructor registers one
 * observer for each listed kind, and all of them lead to OnAnalyticsEvent. The observers stay
 * registered until Cleanup.
 */
using Grimtread.Client.Session.Profile;
using Vek.Core.Cleaning;
using Vek.Core.Events;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>Forwards analytics events from the event bus to the sink.</summary>
public sealed class AnalyticsListener : ICleanable
{
    private readonly IAnalyticsSink _sink;
    private readonly CleanableKeeper _observers = new();
    private bool _isUserIdSet;

    public AnalyticsListener(IAnalyticsSink sink)
    {
        // Set before the first observer exists, because the handler uses it.
        _sink = sink;

        // The bus delivers by exact type, so every kind needs an observer of its own.
        Forward<SessionEvent>();
        Forward<ForceUpdateEvent>();
        Forward<ConnectionEvent>();
        Forward<MatchMakingEventBase>();
        Forward<MatchMakingBattleFound>();
        Forward<LobbyEvent>();
        Forward<SoftCurrencyEvent>();
        Forward<LobbyChangeLangEvent>();
        Forward<LobbyChangeNameEvent>();
        Forward<LobbyTankEvent>();
        Forward<LobbyOpenEvent>();
        Forward<BattleEmojiSendEvent>();
        Forward<BattleInactivityEvent>();
        Forward<BattleKillEvent>();
        Forward<BattleFinishAnalyticsEvent>();
        Forward<BattleBaseEvent>();
        Forward<BattleInterruptionEvent>();
        Forward<GameModeStartedAnalyticsEvent>();
        Forward<GameModeFinishedAnalyticsEvent>();
        Forward<SimpleClientAnalyticEvent>();
        Forward<SimplePlaytimeEvent>();
        Forward<PlaytimeEvent>();
        Forward<TutorialStepAnalyticsEvent>();
    }

    public void Cleanup() => _observers.Cleanup();

    /// <summary>
    /// A new kind of event reaches the sink only once the constructor has a Forward call for it,
    /// even if its base class is listed.
    /// </summary>
    private void Forward<T>() where T : AnalyticsEvent => _observers.Add(new EventObserver<T>(OnAnalyticsEvent));

    private void OnAnalyticsEvent(AnalyticsEvent e)
    {
        // An event that comes before the login is sent without a user id, and the check repeats
        // until an id is there.
        if (!_isUserIdSet && LocalProfile.Instance.User.LocalUserIdString is { Length: > 0 } userId)
        {
            _sink.SetUserId(userId);
            _isUserIdSet = true;
        }

        // The parameters are built just once here, since building them can reset the kill counts.
        _sink.Send(e.EventName, e.GetObjectsParams());
    }
}
