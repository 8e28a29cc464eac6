/*
 * Guards operations that need a server, a room or a group: a caller gives up when a check returns
 * false. Each check ends in That, which passes the condition to Log.Assert and hands it back.
 * InGroup and InRoom chain their checks with &&, so the first failure stops the rest and only its
 * message is logged.
 */
using System.Diagnostics.CodeAnalysis;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Core.Logging;

namespace Vek.Cloud.Client;

/// <summary>Preconditions of room and group operations. Each logs one error line and returns false when it doesn't hold.</summary>
internal static class Require
{
    public static bool OnLobbyServer() => That(LobbyServerManager.Instance.IsAuthorized, "You are not on the lobby server");

    public static bool InGroup() => OnLobbyServer() && That(LobbyServerManager.Instance.IsInGroup, "You are not in the group");

    public static bool InRoom() =>
        That(GameServerManager.Instance.IsAuthorized, "You are not on the game server")
        && That(GameServerManager.Instance.IsInRoom, "You are not in the room");

    public static bool NotEmpty([NotNullWhen(true)] string? text, string error) => That(!string.IsNullOrEmpty(text), error);

    public static bool That(bool condition, string error)
    {
        Log.Assert(condition, error);
        return condition;
    }
}
