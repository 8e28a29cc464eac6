/*
 * Observes scenario, scene, destruction and vehicle slot events and launches the matching
 * analytics events. The handlers are static and keep no state of their own; kills and deaths are
 * counted in AnalyticsState, which AnalyticsBattle overwrites when a message with totals arrives.
 * The constructor reads the slots from LocalProfile, so that manager must exist first. Cleanup
 * ends the subscriptions.
 */
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Vehicles;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Scenarios;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;
using FunnelStep = Grimtread.Client.Platform.Analytics.ConnectionEvent.ConnectionEventStep;

namespace Grimtread.Client.App.Analytics;

/// <summary>Derives analytics events from other client events: connection steps, scenes, kills and unlocked vehicles.</summary>
internal sealed class ClientEventsModule : ICleanable
{
    /// <summary>
    /// Only the states listed here are reported; OnEpisodeEvent ignores the rest. Each gives a
    /// lobby event name and a funnel step.
    /// </summary>
    private static readonly Dictionary<ScenarioState, (string EventName, FunnelStep Step)> ConnectionSteps = new()
    {
        [ScenarioState.MasterServer] = ("connection_master_server_ok", FunnelStep.MasterServerConnected),
        [ScenarioState.ChooseLobbyServer] = ("connection_choose_server_ok", FunnelStep.LobbyListReceived),
        [ScenarioState.ConnectLobbyServer] = ("connection_lobby_server_ok", FunnelStep.LobbyServerConnected),
        [ScenarioState.AuthrorizedOnLobbyServer] = ("connection_auth_server_ok", FunnelStep.UserIdExchange),
    };

    private readonly CleanableKeeper _subscriptions = new();

    public ClientEventsModule()
    {
        var slots = LocalProfile.Instance.Slots.VehicleSlots;
        slots.OnChange += OnVehicleSlotsChanged;
        _subscriptions.Add(new Cleaner(() => slots.OnChange -= OnVehicleSlotsChanged));
        _subscriptions.Add(new EventObserver<EpisodeEvent>(OnEpisodeEvent));
        _subscriptions.Add(new EventObserver<SceneContextEvent>(OnSceneContextEvent));
        _subscriptions.Add(new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyedEvent));
    }

    public void Cleanup() => _subscriptions.Cleanup();

    private static void OnEpisodeEvent(EpisodeEvent e)
    {
        // The matchmaking scenario and the support link number their states from 1 as well.
        if (e.State is not ScenarioState state || !ConnectionSteps.TryGetValue(state, out var entry))
            return;

        new LobbyEvent(entry.EventName).Launch();
        new ConnectionEvent(entry.Step, e.IsCompleted).Launch();
    }

    private static void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsConfigured(SceneName.LobbyScene))
        {
            new ConnectionEvent(FunnelStep.LobbyLoaded, isPassed: true).Launch();
            new LobbyOpenEvent().Launch();
        }
        else if (e.IsConfigured(SceneName.BattleScene) && RejoinManager.Instance.IsRejoin)
        {
            new ConnectionEvent(FunnelStep.BattleReconnect, isPassed: true).Launch();
        }
    }

    private static void OnCharacterDestroyedEvent(CharacterDestroyedEvent e)
    {
        var victim = e.Character;
        var characters = CharacterManager.Instance;
        // Goes on only for a vehicle that still has a view, because the events below take their
        // position from it.
        if (victim.CharacterType != CharacterType.Vehicle
            || characters.GetCharacterBehaviour(victim.CharacterId) is not CharacterBehaviour view)
            return;

        // Falls back to the victim's own position if the damager has no view, for instance because
        // it is already gone.
        var damagerPosition =
            (characters.GetCharacterBehaviour(victim.DamagerCharacterId) as CharacterBehaviour)?.Position2d ?? victim.Position;
        var isBySuper = victim.ReceivedDamageType == DamageType.Ability;
        if (victim.IsHeroVehicle())
        {
            // Damage from the death area is reported as "zone" instead of looking up an owner.
            var killer = victim.ReceivedDamageType == DamageType.DeathArea ? "zone" : VehicleNameOf(victim.DamagerOwnerId);
            AnalyticsState.Instance.DeathsCount++;
            new BattleKillEvent("tank_destroyed", view.Position2d, damagerPosition, killer, isBySuper).Launch();
        }
        else if (victim.DamagerOwnerId == OwnerManager.Instance.GetHeroOwner()?.OwnerId)
        {
            // Reached only if the victim isn't the hero's vehicle, so destroying oneself counts as
            // a death and not as a kill. With no hero owner the comparison with null is false and
            // nothing is counted. The positions swap places against the event above: the hero's
            // side comes first in both, then the opponent's.
            AnalyticsState.Instance.KillsCount++;
            new BattleKillEvent("enemy_killed", damagerPosition, view.Position2d, VehicleNameOf(victim.OwnerId), isBySuper).Launch();
        }
    }

    /// <summary>
    /// Gives null if the owner or its opponent data isn't found, and the event is then launched
    /// without a vehicle name.
    /// </summary>
    private static string? VehicleNameOf(byte ownerId) =>
        OwnerManager.Instance.GetOwner(ownerId)?.GetOpponent()?.VehicleIdentifier.ToString();

    private static void OnVehicleSlotsChanged(List<VehicleSlot>? slots, List<VehicleSlot>? previous)
    {
        // With no earlier list there is nothing to compare, so the first filling of the slots
        // doesn't report each owned vehicle as unlocked.
        if (slots == null || previous == null)
            return;

        foreach (var slot in slots)
        {
            // Reports a rise from level 0 to 1, or a new slot that already has a level, but not a
            // rise from 1 to 2.
            if (slot.Level > 0 && !previous.Exists(old => old.VehicleConfigId == slot.VehicleConfigId && old.Level > 0))
                new LobbyTankEvent("tank_unlocked", slot.VehicleConfigId).Launch();
        }
    }
}
