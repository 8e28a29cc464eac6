/*
 * Selects the ports, initializer and log name in ApplicationWrapper, and carries a matching text
 * name for logs and serializers.
 */
using System.ComponentModel;
using System.Runtime.Serialization;

namespace Vek.Simulation.Servers;

/// <summary>The role of a server.</summary>
public enum ServerApplicationType : byte
{
    [Description("lobby")]
    [EnumMember(Value = "lobby")]
    LobbyServer = 0,

    [Description("battle")]
    [EnumMember(Value = "battle")]
    BattleServer = 1,

    /// <summary>A battle server inside the client.</summary>
    [Description("offline_battle")]
    [EnumMember(Value = "offline_battle")]
    OfflineBattleServer = 2,

    /// <summary>
    /// StartApplication rejects this role, though SwitchLog has a log name for it.
    /// </summary>
    [Description("match_making")]
    [EnumMember(Value = "match_making")]
    MatchMaking = 3,
}
