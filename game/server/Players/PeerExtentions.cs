using Vek.Cloud.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Network.Dispatch;
using Vek.Network.Server;

namespace Grimtread.Server.Players;

public static class PeerExtentions
{
    public static Profile? GetProfile(this Actor actor) => actor.CustomData as Profile;

    /// <summary>The profile of a logged-in player, or null.</summary>
    public static Profile? GetProfile(this IClientPeer peer) => peer.GetActor()?.GetProfile();

    /// <summary>
    /// Returns the profile, or throws when the peer is not logged in; the dispatcher turns the exception into an error response.
    /// </summary>
    public static Profile RequireProfile(this IClientPeer peer) =>
        peer.GetProfile() ?? throw new RequestRefusedException($"Peer {peer.PeerId} has not logged in.");

    /// <summary>
    /// The actor whose user id has been proven, by the lobby's login or at the entrance of a battle room. Null while the id is only the
    /// client's claim.
    /// </summary>
    public static Actor? GetVerifiedActor(this IClientPeer peer) =>
        peer.GetActor() is { } actor && (actor.GetProfile() != null || peer.Context is IBattleRoom) ? actor : null;

    /// <summary>True while the peer is connected and in this context. Test it after waiting for the backend.</summary>
    public static bool IsIn(this IClientPeer peer, IContext context) => !peer.Destroying && peer.Context == context;

    /// <summary>Calls back for every peer of the context that has proven to be this user.</summary>
    public static void ForEachPeerOf(this BaseContext context, int userId, Action<IClientPeer> callback) =>
        context.ForEachPeer(peer =>
        {
            if (peer.GetVerifiedActor()?.UserId == userId)
                callback(peer);
        });
}
