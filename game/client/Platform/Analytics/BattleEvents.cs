/*
 * Defines the analytics events of a battle. BattleBaseEvent supplies the common context, and the
 * kinds derived from it call its AddParams first and then add their own values. The kill counts
 * and the start time are in the shared AnalyticsState, so the order matters: the start event
 * clears the counts when it is created, and the finish event clears them once it has reported
 * them. The two game mode events stand apart and carry the mode in their name.
 */
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Statistics;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Network.Client;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>An analytics event that describes the current battle. Creating the one named "battle_started" resets the kill counts.</summary>
public class BattleBaseEvent : AnalyticsEvent
{
    public const string Started = "battle_started";

    public BattleBaseEvent(string eventName)
        : base(eventName)
    {
        // The reset belongs to the creation, not to the launch, so merely constructing a start
        // event clears the counts and moves the start time.
        if (eventName != Started)
            return;

        ResetCounts();
        SetStartTimestamp();
    }

    /// <summary>The hero's record in the battle, as it was when the event was created.</summary>
    protected BattleOpponent? CurPlayer { get; } = BattleConfigurationStorage.Instance.GetHeroOpponent();

    protected static void ResetCounts() => (State.KillsCount, State.DeathsCount) = (0, 0);

    /// <summary>
    /// These values are read when the parameters are built, except for CurPlayer, which dates from
    /// the creation of the event.
    /// </summary>
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        var match = MatchMakingScenario.Instance;
        parameters["battle_id"] = State.BattleId;
        // Null if the hero has no record in the battle; GetObjectsParams then sends the empty
        // text.
        parameters["tank_id"] = CurPlayer?.VehicleIdentifier.ToString();
        parameters["game_server"] = NetworkEngine.Instance.ConnectionConfig?.Host;
        parameters["map_id"] = match.CurrentMap.GetJsonPropertyName();
        parameters["battle_type"] = match.CurrentGameMode.ToString();
        parameters["battle_started_timestamp"] = StartTimestamp;
        parameters["kills"] = State.KillsCount;
        parameters["deaths"] = State.DeathsCount;
        parameters["battle_number"] = InternalLocalProfile.ComparativeTotalBattlesPlayed;
    }
}

public sealed class BattleEmojiSendEvent(string emojiName) : BattleBaseEvent("emoji_sent")
{
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        base.AddParams(parameters);
        parameters["emoji_id"] = emojiName;
    }
}

/// <summary>
/// Both kinds share one event name and differ only in the "action" parameter.
/// </summary>
public sealed class BattleInactivityEvent(BattleInactivityEvent.Type kind) : BattleBaseEvent("inactivity_actions")
{
    public enum Type
    {
        PopupShown = 0,
        Kicked = 1,
    }

    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        base.AddParams(parameters);
        // These are averages over the last samples rather than the values of this moment, so one
        // bad frame weighs little.
        parameters["ping"] = AnalyticsCounters.AvgPing;
        parameters["lag"] = AnalyticsCounters.AvgLag;
        parameters["fps"] = AnalyticsCounters.AvgFps;
        parameters["action"] = kind == Type.Kicked ? "kicked" : "popup_shown";
    }
}

/// <summary>The player has destroyed a vehicle, or has been destroyed.</summary>
public sealed class BattleKillEvent(string eventName, Vector2 position, Vector2 enemyPosition, string? enemyId, bool isBySuper)
    : BattleBaseEvent(eventName)
{
    /// <summary>
    /// The same parameters serve a kill and a death; only the event name tells which it was.
    /// </summary>
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        base.AddParams(parameters);
        parameters["coordinate_x"] = position.x;
        parameters["coordinate_y"] = position.y;
        parameters["enemy_coordinate_x"] = enemyPosition.x;
        parameters["enemy_coordinate_y"] = enemyPosition.y;
        parameters["enemy_tank_id"] = enemyId;
        parameters["by_super"] = isBySuper;
    }
}

/// <summary>The battle's result for the hero. Building its parameters resets the kill counts.</summary>
public sealed class BattleFinishAnalyticsEvent(string eventName, BattleResultParam result) : BattleBaseEvent(eventName)
{
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        base.AddParams(parameters);
        // Looks up the hero's own entry by user id. Without one the statistics are left out, but
        // "is_win" is still sent.
        if (result.Value.OpponentsResult?.Find(entry => entry.UserId == CurPlayer?.UserId) is { } own)
        {
            foreach (var (name, value) in new BattleStatistic(own).GetParams())
                parameters[name] = value;
        }

        parameters["is_win"] = CurPlayer?.TeamIndex == result.VictoryTeamIndex.Value;
        // This has to come after the base call, which reads the counts; done earlier, the event
        // would report 0 kills and 0 deaths.
        ResetCounts();
    }
}

/// <summary>
/// Each mode gives an event name of its own, and the player id is the only parameter.
/// </summary>
public sealed class GameModeStartedAnalyticsEvent(GameMode mode) : AnalyticsEvent("game_mode_started_" + mode.GetJsonPropertyName());

public sealed class GameModeFinishedAnalyticsEvent(GameMode mode) : AnalyticsEvent("game_mode_finished_" + mode.GetJsonPropertyName());
