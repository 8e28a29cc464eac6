/*
 * Carries party actions over the service bus. Requests go out on a PartyChannel, and those that
 * create, fetch, kick or join have a response with the same code from ServiceRequestCode and no
 * channel (null). Inviting, relaying an operation and relaying a message go one way, and each has
 * an event with similar fields. Events take their codes from ServiceEventCode, so a request and
 * its event differ in number: an invitation is 128 as a request and 109 as an event.
 */
using Grimtread.Model.Messages;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts.Service;

public sealed class CreatePartyRequest() : ServiceRequest<CreatePartyRequest>(ServiceRequestCode.CreateParty, new PartyChannel())
{
    public readonly IntParam UserId = new();
}

public sealed class CreatePartyResponse() : ServiceResponse<CreatePartyResponse>(ServiceRequestCode.CreateParty, null)
{
    /// <summary>
    /// Optional, so the response can be sent without a party; a reader has to check that it is set
    /// before using it.
    /// </summary>
    public readonly PartyParam Party = new() { IsOptional = true };
}

public sealed class GetPartyRequest() : ServiceRequest<GetPartyRequest>(ServiceRequestCode.GetParty, new PartyChannel())
{
    public readonly IntParam UserId = new();
    public readonly BoolParam RemoveIfAlone = new();
}

public sealed class GetPartyResponse() : ServiceResponse<GetPartyResponse>(ServiceRequestCode.GetParty, null)
{
    public readonly PartyParam Party = new() { IsOptional = true };
}

public sealed class KickPartyRequest() : ServiceRequest<KickPartyRequest>(ServiceRequestCode.KickParty, new PartyChannel())
{
    /// <summary>
    /// When PartyId is AnyParty, this user alone determines the party, since -1 identifies none.
    /// </summary>
    public readonly IntParam TargetUserId = new();
    public readonly IntParam AuthorUserId = new();
    public readonly LongParam PartyId = new();

    /// <summary>The party id that stands for whichever party the target is in.</summary>
    public const long AnyParty = -1;
}

public sealed class KickPartyResponse() : ServiceResponse<KickPartyResponse>(ServiceRequestCode.KickParty, null)
{
    public readonly BoolParam Result = new();
}

/// <summary>Asks the party service to invite a user. It has no response.</summary>
public sealed class InvitePartyRequest() : ServiceRequest<InvitePartyRequest>(ServiceRequestCode.InviteParty, new PartyChannel())
{
    public readonly IntParam AuthorUserId = new();
    public readonly IntParam TargetUserId = new();
    public readonly LongParam PartyId = new();
}

public sealed class JoinPartyRequest() : ServiceRequest<JoinPartyRequest>(ServiceRequestCode.JoinParty, new PartyChannel())
{
    public readonly IntParam UserId = new();
    public readonly LongParam PartyId = new();
}

public sealed class JoinPartyResponse() : ServiceResponse<JoinPartyResponse>(ServiceRequestCode.JoinParty, null)
{
    /// <summary>
    /// Optional, so an answer without a party is possible, unlike KickPartyResponse, which reports
    /// its outcome as a bool.
    /// </summary>
    public readonly PartyParam Party = new() { IsOptional = true };
}

/// <summary>Relays the state of a party invitation. It has no response.</summary>
public sealed class OperationPartyRequest() : ServiceRequest<OperationPartyRequest>(ServiceRequestCode.OperationParty, new PartyChannel())
{
    public readonly IntParam TargetUserId = new();
    public readonly LongParam PartyId = new();
    public readonly ByteParam Code = new();
    public readonly IntParam AuthorUserId = new();
}

/// <summary>Relays a message to the members of a party. It has no response.</summary>
public sealed class PartyMessageRequest() : ServiceRequest<PartyMessageRequest>(ServiceRequestCode.PartyMessage, new PartyChannel())
{
    public readonly LongParam PartyId = new();
    public readonly IntParam AuthorUserId = new();
    /// <summary>
    /// Raw bytes, so this contract puts no structure on the payload. PartyMessageEvent declares its
    /// Data in the same way.
    /// </summary>
    public readonly ByteArrayParam Data = new(int.MaxValue);
}

public sealed class PartyEvent() : ServiceEvent<PartyEvent>(ServiceEventCode.Party, new PartyChannel())
{
    public readonly IntParam UserId = new();
    /// <summary>
    /// Optional, unlike the party in InvitePartyEvent, so this event can be sent with only UserId
    /// set.
    /// </summary>
    public readonly PartyParam Party = new() { IsOptional = true };
}

public sealed class InvitePartyEvent() : ServiceEvent<InvitePartyEvent>(ServiceEventCode.InviteParty, new PartyChannel())
{
    public readonly IntParam UserId = new();
    public readonly PartyParam Party = new();
}

/// <summary>
/// Has the same four fields as OperationPartyRequest but declares them in another order, so match
/// them by name, not by position.
/// </summary>
public sealed class OperationPartyEvent() : ServiceEvent<OperationPartyEvent>(ServiceEventCode.OperationParty, new PartyChannel())
{
    public readonly LongParam PartyId = new();
    public readonly IntParam AuthorUserId = new();
    public readonly ByteParam Code = new();
    public readonly IntParam TargetUserId = new();
}

public sealed class PartyMessageEvent() : ServiceEvent<PartyMessageEvent>(ServiceEventCode.PartyMessage, new PartyChannel())
{
    /// <summary>
    /// Names one recipient in place of the request's PartyId, so reaching several members takes one
    /// event for each.
    /// </summary>
    public readonly IntParam TargetUserId = new();
    public readonly IntParam AuthorUserId = new();
    public readonly ByteArrayParam Data = new(int.MaxValue);
}
