using Vek.Cloud.Messages;
using Vek.Network;
using Vek.Network.Server;

namespace Vek.Cloud.Players;

public static class ClientPeerExtentions
{
    /// <summary>Returns the peer's actor, or null before login.</summary>
    public static Actor? GetActor(this IClientPeer peer) => peer.PeerData as Actor;

    public static void SetActor(this IClientPeer peer, Actor actor) => peer.PeerData = actor;

    /// <summary>Sends a <see cref="ServerErrorEvent"/>, for a rejected action whose response can't carry the error.</summary>
    public static void SendError(this IClientPeer peer, ErrorCode code)
    {
        var error = NetworkPool.GetOperation<ServerErrorEvent>();
        error.Error.Code = code;
        peer.Send(error);
    }

    /// <summary>Sends a player's updated information to the peer.</summary>
    public static void SendPlayerInfo(this IClientPeer peer, PlayerParam player)
    {
        var info = NetworkPool.GetOperation<PlayerInfoEvent>();
        info.SetPlayer(player);
        peer.Send(info);
    }
}
