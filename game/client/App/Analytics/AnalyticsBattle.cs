/*
 * Keeps the battle fields of AnalyticsState current from room, network and round events, and
 * launches an interruption event if the application loses focus during a battle. The constructor
 * starts the subscriptions and hands them to one keeper, through which Cleanup ends them together.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Profile;
using Grimtread.Model.Messages;
using Vek.Cloud.Client;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Network.Client;
using Vek.Toolkit.Cloud;

namespace Grimtread.Client.App.Analytics;

/// <summary>Follows the current battle for analytics: its id, the room's kill counts, and interruptions.</summary>
internal sealed class AnalyticsBattle : ICleanable
{
    private readonly CleanableKeeper _subscriptions = new();
    private bool _isInBattle;

    public AnalyticsBattle()
    {
        var events = CloudEngine.Instance.Events;
        events.OnRoomJoined += OnRoomJoined;
        // Captures the same events object that was subscribed to, so the handler is removed from
        // the right one.
        _subscriptions.Add(new Cleaner(() => events.OnRoomJoined -= OnRoomJoined));
        _subscriptions.Add(new NetworkEventObserver<BattleAnalyticsEvent>(OnBattleAnalyticsEvent));
        _subscriptions.Add(new EventObserver<RoundEvent>(OnRoundEvent));
        _subscriptions.Add(new EventObserver<ApplicationFocusEvent>(OnApplicationFocusEvent));
    }

    public void Cleanup() => _subscriptions.Cleanup();

    private static void OnRoomJoined(IRoom room) => AnalyticsState.Instance.BattleId = room.Hash;

    private static void OnBattleAnalyticsEvent(BattleAnalyticsEvent e)
    {
        // Assigned, not added: the message's totals replace what ClientEventsModule has counted
        // locally.
        AnalyticsState.Instance.KillsCount = e.KillCounter.Value;
        AnalyticsState.Instance.DeathsCount = e.DeathCounter.Value;
    }

    private void OnRoundEvent(RoundEvent e)
    {
        // Prepare leaves the flag as it was; Battle sets it and the other states clear it.
        if (e.RoundState != RoundState.Prepare)
            _isInBattle = e.RoundState == RoundState.Battle;
    }

    private void OnApplicationFocusEvent(ApplicationFocusEvent e)
    {
        if (!e.IsFocus && _isInBattle)
            new BattleInterruptionEvent(InternalLocalProfile.ComparativeTotalBattlesPlayed).Launch();
    }
}
