/*
 * Carries friend requests from clients to the backend and friend events from the backend to
 * clients. A request handler takes the user id from the peer's verified actor, builds a service
 * request and sends it through the context. Where the client expects an answer, a HeldResponse is
 * created first, and the callback fills and releases it once the backend has answered or failed.
 * Event handlers take the other direction and send a client event to the peers of the addressed
 * user. Init must run before any handler, as they all go through the stored context.
 */
using Grimtread.Model.Messages;
using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.Service;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Players.Social;

/// <summary>Relays friend requests to the backend, and its friend events to the players of this context.</summary>
public sealed class FriendsComponent : IContextComponent
{
    /// <summary>
    /// Set by Init and null until then.
    /// </summary>
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(LobbyRequestCode.GetFriends, IsRateLimited = true)]
    public INetworkResponse? OnGetFriendListRequest(INetworkRequest request, IClientPeer peer)
    {
        // A peer without a verified actor gets no response from this handler, and nothing is sent
        // to the backend.
        if (peer.GetVerifiedActor() is not { UserId: var userId })
            return null;

        Log.Info("friend component :: get friend request received, user id = " + userId);
        var held = new HeldResponse<GetFriendsResponse>(request, peer);
        // The handler returns before the answer arrives, so the callback works on the captured
        // held response and user id.
        _context.SendServiceRequest<ProfileFriendsGetResponse>(new ProfileFriendsGetRequest { UserId = { Value = userId } }, answer =>
        {
            // A null answer means the request failed. The flag lets the client tell that from a
            // friend list that is really empty.
            held.Response.IsServiceAvailable.Value = answer != null;
            if (answer == null)
                Log.Info("friend component :: get friend request failed, user id = " + userId);
            else
                held.Response.Friends.Set(answer.Friends.Params);
            // Stands outside the branches so that the client is answered on failure too.
            held.Release();
        });
        return null;
    }

    [RequestHandler(LobbyRequestCode.SetFriend, IsRateLimited = true)]
    public INetworkResponse? OnSetFriendRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { } actor)
            return null;

        var set = (SetFriendRequest)request;
        // The initiator is the verified actor, not a value from the request; only the friend and
        // the relationship come from the client.
        var relay = new ProfileFriendsSetRequest
        {
            InitiatorUserId = { Value = actor.UserId },
            AcceptorUserId = { Value = set.FriendUserId.Value },
            Relationship = { Value = set.Relationship.Value },
        };
        var held = new HeldResponse<SetFriendResponse>(request, peer);
        _context.SendServiceRequest<ProfileFriendsSetResponse>(relay, answer =>
        {
            // The pattern is false for a null answer as well as for a refusal, so a failed call
            // gives IsSuccessful false and Code 0.
            held.Response.IsSuccessful.Value = answer is { Successfully.Value: true };
            held.Response.Code.Value = answer?.Code.Value ?? 0;
            held.Release();
        });
        return null;
    }

    [RequestHandler(LobbyRequestCode.DeleteFriend, IsRateLimited = true)]
    public INetworkResponse? OnDeleteFriendRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { } actor)
            return null;

        var relay = new ProfileFriendsDeleteRequest
        {
            UserId = { Value = actor.UserId },
            FriendUserId = { Value = ((DeleteFriendRequest)request).FriendUserId.Value },
        };
        // Passing null instead of a callback means the outcome is not observed here, and the
        // handler gives the client no response.
        _context.SendServiceRequest(relay, null);
        return null;
    }

    [RequestHandler(LobbyRequestCode.IdentityFriends, IsRateLimited = true)]
    public INetworkResponse? OnIdentifyFriendsRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { } actor)
            return null;

        var identities = ((IdentityFriendsRequest)request).Friends.Params;
        Log.Info($"friend component :: identify friends request received from user id = {actor.UserId}, count = {identities.Count}");
        var relay = new ProfileFriendsIdentityRequest();
        // Clones go into the relay, so the outgoing request does not share its entries with the
        // incoming one.
        relay.Friends.Add(identities.Select(identity => identity.Clone()));
        var held = new HeldResponse<IdentityFriendsResponse>(request, peer);
        _context.SendServiceRequest<ProfileFriendsIdentityResponse>(relay, answer =>
        {
            Log.Info($"friend component :: identify friends service response received, result = {answer != null}");
            // A null answer adds an empty list, so the response is still released, without
            // friends.
            held.Response.Friends.Add(answer?.Friends.Params ?? []);
            held.Release();
        });
        return null;
    }

    [ServiceEventHandler(ServiceEventCode.FriendStatus)]
    public void OnServiceFriendStatusEvent(IServiceEvent serviceEvent)
    {
        var change = (Service.FriendStatusEvent)serviceEvent;
        // The event is built inside the callback, so each of the user's peers is sent its own
        // instance.
        _context.ForEachPeerOf(
            change.DestinationUserId.Value, peer => peer.Send(new FriendStatusEvent { Status = { Value = change.Status.Value } }));
    }

    /// <summary>
    /// Works like the status handler but forwards the whole friend entry; the destination user id
    /// only selects the peers.
    /// </summary>
    [ServiceEventHandler(ServiceEventCode.FriendInfo)]
    public void OnServiceFriendInfoEvent(IServiceEvent serviceEvent)
    {
        var change = (Service.FriendInfoEvent)serviceEvent;
        _context.ForEachPeerOf(change.DestinationUserId.Value, peer =>
        {
            var friend = change.Friend.Value;
            Log.Info($"friends :: friend info received for user id = {change.DestinationUserId.Value}; friend = {friend}");
            peer.Send(new FriendInfoEvent { Friend = { Value = friend } });
        });
    }
}
