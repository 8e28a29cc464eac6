using Vek.Cloud.Messages;
using Vek.Network;
using Vek.Network.Server;

namespace Vek.Cloud.Players;

public static class ClientPeerExtentions
{
    /// <summary>The player behind the peer; none before the login.</summary>
    public static Actor? GetActor(this IClientPeer peer) => peer.PeerData as Actor;

    public static void SetActor(this IClientPeer peer, Actor actor) => peer.PeerData = actor;

    /// <summary>Refuses something that has no response of its own.</summary>
    public static void SendError(this IClientPeer peer, ErrorCode code)
    {
        var error = NetworkPool.GetOperation<ServerErrorEvent>();
        error.Error.Code = code;
        peer.Send(error);
    }

    /// <summary>Tells the peer what has changed about a player.</summary>
    public static void SendPlayerInfo(this IClientPeer peer, PlayerParam player)
    {
        var info = NetworkPool.GetOperation<PlayerInfoEvent>();
        info.SetPlayer(player);
        peer.Send(info);
    }
}
