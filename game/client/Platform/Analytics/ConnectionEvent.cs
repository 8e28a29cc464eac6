using System.ComponentModel;
using Vek.Core.Collections;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>
/// A step of the start-up funnel, which is reported once in a process, up to the first lobby, tutorial or rejoined battle.
/// </summary>
public sealed class ConnectionEvent(ConnectionEvent.ConnectionEventStep step, bool isPassed, string reason)
    : AnalyticsEvent("connection_step_completed")
{
    /// <summary>Also launches the lobby event named after the step.</summary>
    public ConnectionEvent(ConnectionEventStep step, bool isPassed)
        : this(step, isPassed, "") => new LobbyEvent("connection__" + step).Launch();

    public enum ConnectionEventStep
    {
        [Description("version_check")]
        VersionCheck = 1,

        [Description("master_server_connection_established")]
        MasterServerConnected = 2,

        [Description("lobby_servers_list_received")]
        LobbyListReceived = 3,

        [Description("lobby_server_connected")]
        LobbyServerConnected = 4,

        [Description("user_id_exchange_complete")]
        UserIdExchange = 5,

        [Description("lobby_loaded")]
        LobbyLoaded = 6,

        [Description("tutorial_loaded")]
        TutorialLoaded = 7,

        [Description("battle_joined")]
        BattleReconnect = 8,

        [Description("kick_banner")]
        BattleKicked = 9,
    }

    public override void Launch()
    {
        if (State.IsFunnelFinished)
            return;

        // A start-up that goes backwards has failed at the step after the furthest one.
        if (step < State.FunnelStep)
        {
            new ConnectionEvent(State.FunnelStep + 1, isPassed: false).Launch();
            return;
        }

        State.FunnelStep = step;
        State.IsFunnelFinished =
            step is ConnectionEventStep.LobbyLoaded or ConnectionEventStep.TutorialLoaded or ConnectionEventStep.BattleReconnect;
        base.Launch();
    }

    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        parameters["connection_step"] = step.GetDescription();
        parameters["is_success"] = isPassed;
        parameters["server_compatible_versions"] = State.CurMinVersion;
        parameters["reason"] = reason;
    }
}
