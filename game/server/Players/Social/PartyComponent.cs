/*
 * Carries party actions from clients to the party service and the service's party events to
 * clients. Requests that need the service's result go through the context with a callback, which
 * fills a HeldResponse and releases it. Invitations, operations and messages go out over
 * ServiceBus with no callback. Event handlers pick the addressed user's peers in this context and
 * send each a client event. Init must run first, because the stored context is used for requests,
 * events and Kick alike.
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

/// <summary>Relays party requests to the party service, which checks every rule, and its events to the players of this context.</summary>
public sealed class PartyComponent : IContextComponent
{
    /// <summary>
    /// Null until Init has stored the context, so neither Kick nor a handler may run earlier.
    /// </summary>
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    /// <summary>Removes the user from whichever party they are in.</summary>
    public void Kick(int targetUserId)
    {
        LogInfo("kick player from all parties, target user id = " + targetUserId);
        // Author and target are the same user, so Kick(7) asks in the name of user 7 to remove
        // user 7, with AnyParty in place of a party id. The null callback means the caller does
        // not learn the result.
        _context.SendServiceRequest(CreateKick(targetUserId, targetUserId, Service.KickPartyRequest.AnyParty), null);
    }

    [RequestHandler(LobbyRequestCode.CreateParty, IsRateLimited = true)]
    public INetworkResponse? OnCreatePartyRequest(INetworkRequest request, IClientPeer peer)
    {
        // Without a verified actor the request is dropped: no service call and no response from
        // this handler.
        if (peer.GetVerifiedActor() is not { UserId: var userId })
            return null;

        LogInfo("create party request received, user id = " + userId);
        var held = new HeldResponse<CreatePartyResponse>(request, peer);
        _context.SendServiceRequest<Service.CreatePartyResponse>(new Service.CreatePartyRequest { UserId = { Value = userId } }, answer =>
        {
            LogInfo($"create party response received, user id = {userId}, ok = {answer != null}");
            // When the service gave no answer, Copy leaves the party unset, and the response is
            // released all the same.
            Copy(answer?.Party, held.Response.Party);
            held.Release();
        });
        return null;
    }

    [RequestHandler(LobbyRequestCode.GetParty, IsRateLimited = true)]
    public INetworkResponse? OnGetPartyProfileRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { UserId: var userId })
            return null;

        LogInfo("get party profile request received, user id = " + userId);
        // RemoveIfAlone takes the client's first-launch flag, so the service is asked to remove a
        // party of one only when the client reports a fresh start.
        var relay = new Service.GetPartyRequest
        {
            UserId = { Value = userId },
            RemoveIfAlone = { Value = ((GetPartyProfileRequest)request).IsFirstApplicationLaunch.Value },
        };
        var held = new HeldResponse<GetPartyProfileResponse>(request, peer);
        _context.SendServiceRequest<Service.GetPartyResponse>(relay, answer =>
        {
            LogInfo($"get party profile response received, user id = {userId}, ok = {answer != null}");
            // Separates a failed service call from a user without a party; in both cases the party
            // in the response stays unset.
            held.Response.IsServiceAvailable.Value = answer != null;
            Copy(answer?.Party, held.Response.Party);
            held.Release();
        });
        return null;
    }

    [RequestHandler(LobbyRequestCode.KickParty, IsRateLimited = true)]
    public INetworkResponse? OnKickRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { } actor)
            return null;

        var kick = (KickPartyRequest)request;
        // Values are read out before the call, so the callback captures plain values and not the
        // request's parameters.
        var (target, partyId) = (kick.TargetUserId.Value, kick.PartyId.Value);
        LogInfo($"kick request received, victim user id = {target}, party id = {partyId}");
        var held = new HeldResponse<KickPartyResponse>(request, peer);
        // The author is the verified actor, while target and party come from the client. Unlike
        // Kick, this names one party and waits for the result.
        _context.SendServiceRequest<Service.KickPartyResponse>(CreateKick(actor.UserId, target, partyId), answer =>
        {
            LogInfo($"kick service response received, victim user id = {target}, ok = {answer != null}");
            // Without an answer, Result keeps its initial value, and the client still gets the
            // response.
            if (answer != null)
                held.Response.Result.Value = answer.Result.Value;
            held.Release();
        });
        return null;
    }

    /// <summary>
    /// One-way: the client gets no response from this handler. Invitations from the service reach
    /// the invited user's peers through OnServiceInviteEvent.
    /// </summary>
    [RequestHandler(LobbyRequestCode.InviteParty, IsRateLimited = true)]
    public INetworkResponse? OnInviteRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { UserId: var userId })
            return null;

        var invite = (InvitePartyRequest)request;
        var (target, partyId) = (invite.TargetUserId.Value, invite.PartyId.Value);
        LogInfo($"invite request received, target user id = {target}, party id = {partyId}, author user id = {userId}");
        ServiceBus.Send(new Service.InvitePartyRequest
        {
            AuthorUserId = { Value = userId },
            TargetUserId = { Value = target },
            PartyId = { Value = partyId },
        });
        return null;
    }

    [RequestHandler(LobbyRequestCode.JoinParty, IsRateLimited = true)]
    public INetworkResponse? OnJoinPartyRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { UserId: var userId })
            return null;

        var partyId = ((JoinPartyRequest)request).PartyId.Value;
        LogInfo($"join request received, user id = {userId}, party id = {partyId}");
        var relay = new Service.JoinPartyRequest { UserId = { Value = userId }, PartyId = { Value = partyId } };
        var held = new HeldResponse<JoinPartyResponse>(request, peer);
        held.Response.Result.Value = false;
        _context.SendServiceRequest<Service.JoinPartyResponse>(relay, answer =>
        {
            LogInfo($"join request service response received, user id = {userId}, ok = {answer != null}");
            // The joined party reaches the client only when the service answered with an
            // initialised one.
            Copy(answer?.Party, held.Response.Party);
            held.Release();
        });
        return null;
    }

    /// <summary>
    /// One-way like OnInviteRequest. The code is passed on uninterpreted, so a new operation code
    /// needs no change in this handler.
    /// </summary>
    [RequestHandler(LobbyRequestCode.OperationParty, IsRateLimited = true)]
    public INetworkResponse? OnOperationRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetVerifiedActor() is not { UserId: var userId })
            return null;

        var operation = (OperationPartyRequest)request;
        var (target, partyId, code) = (operation.TargetUserId.Value, operation.PartyId.Value, operation.Code.Value);
        LogInfo($"operation request received, target user id = {target}, party id = {partyId}, author user id = {userId}, code = {code}");
        ServiceBus.Send(new Service.OperationPartyRequest
        {
            TargetUserId = { Value = target },
            PartyId = { Value = partyId },
            Code = { Value = code },
            AuthorUserId = { Value = userId },
        });
        return null;
    }

    [RequestHandler(LobbyRequestCode.PartyMessage, IsRateLimited = true)]
    public INetworkResponse? OnMessageRequest(INetworkRequest request, IClientPeer peer)
    {
        var message = (PartyMessageRequest)request;
        // An empty message is dropped like one from an unverified peer: nothing is sent and null
        // is returned.
        if (peer.GetVerifiedActor() is not { UserId: var userId } || message.Data.Data.Length == 0)
            return null;

        LogInfo($"message request received, target party id = {message.PartyId.Value}, author user id = {userId}");
        ServiceBus.Send(new Service.PartyMessageRequest
        {
            PartyId = { Value = message.PartyId.Value },
            AuthorUserId = { Value = userId },
            Data = { Value = message.Data.Data },
        });
        // Returned straight after the send, so it tells the client that the message was passed on,
        // not that anyone received it. It needs no HeldResponse because no service answer is
        // awaited.
        return request.CreateResponse<PartyMessageResponse>();
    }

    /// <summary>
    /// UserId is the recipient, so the service addresses one user per event, and each of that
    /// user's peers here is told.
    /// </summary>
    [ServiceEventHandler(ServiceEventCode.Party)]
    public void OnServicePartyEvent(IServiceEvent serviceEvent)
    {
        var change = (Service.PartyEvent)serviceEvent;
        _context.ForEachPeerOf(change.UserId.Value, peer =>
        {
            var partyEvent = new PartyEvent();
            // If the service's party is uninitialised, the event is still sent, with its party
            // unset.
            Copy(change.Party, partyEvent.Party);
            peer.Send(partyEvent);
        });
    }

    [ServiceEventHandler(ServiceEventCode.InviteParty)]
    public void OnServiceInviteEvent(IServiceEvent serviceEvent)
    {
        var invite = (Service.InvitePartyEvent)serviceEvent;
        _context.ForEachPeerOf(invite.UserId.Value, peer => peer.Send(new InvitePartyEvent { Party = { Value = invite.Party.Value } }));
    }

    [ServiceEventHandler(ServiceEventCode.OperationParty)]
    public void OnServiceOperationEvent(IServiceEvent serviceEvent)
    {
        var operation = (Service.OperationPartyEvent)serviceEvent;
        // The target user selects the peers and is left out of the client event, which carries
        // only the party, the author and the code.
        _context.ForEachPeerOf(operation.TargetUserId.Value, peer => peer.Send(new OperationPartyEvent
        {
            PartyId = { Value = operation.PartyId.Value },
            AuthorUserId = { Value = operation.AuthorUserId.Value },
            Code = { Value = operation.Code.Value },
        }));
    }

    [ServiceEventHandler(ServiceEventCode.PartyMessage)]
    public void OnServiceMessageEvent(IServiceEvent serviceEvent)
    {
        var message = (Service.PartyMessageEvent)serviceEvent;
        // The payload is forwarded unread: OnMessageRequest put the client's Data.Data into the
        // service's Data.Value, and this reverses that step.
        _context.ForEachPeerOf(message.TargetUserId.Value, peer => peer.Send(new PartyMessageEvent
        {
            AuthorUserId = { Value = message.AuthorUserId.Value },
            Data = { Data = message.Data.Value },
        }));
    }

    /// <summary>
    /// Shared by Kick and OnKickRequest. The first two parameters are both int, so swapping them
    /// compiles but would make the victim the author.
    /// </summary>
    private static Service.KickPartyRequest CreateKick(int authorUserId, int targetUserId, long partyId) => new()
    {
        AuthorUserId = { Value = authorUserId },
        TargetUserId = { Value = targetUserId },
        PartyId = { Value = partyId },
    };

    /// <summary>
    /// Accepts a null source so that callers can pass answer?.Party without checking for a failed
    /// call first.
    /// </summary>
    private static void Copy(PartyParam? source, PartyParam target)
    {
        // The pattern rejects null and uninitialised sources alike. The target is then not
        // assigned and stays unset, rather than being given an empty value.
        if (source is { IsInitialized: true })
            target.Value = source.Value;
    }

    private static void LogInfo(string message) => Log.Info("party component :: " + message);
}
