using Grimtread.Model.Social;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

public sealed class CreatePartyRequest() : NetworkRequest<CreatePartyRequest>(LobbyRequestCode.CreateParty);

public sealed class CreatePartyResponse() : NetworkResponse<CreatePartyResponse>(LobbyRequestCode.CreateParty)
{
    public readonly PartyParam Party = new() { IsOptional = true };
}

public sealed class GetPartyProfileRequest() : NetworkRequest<GetPartyProfileRequest>(LobbyRequestCode.GetParty)
{
    /// <summary>Dissolves a party in which the player is alone.</summary>
    public readonly BoolParam IsFirstApplicationLaunch = new();
}

public sealed class GetPartyProfileResponse() : NetworkResponse<GetPartyProfileResponse>(LobbyRequestCode.GetParty)
{
    public readonly BoolParam IsServiceAvailable = new();
    public readonly PartyParam Party = new() { IsOptional = true };
}

/// <summary>Removes a member from the party. Members leave by kicking themselves.</summary>
public sealed class KickPartyRequest() : NetworkRequest<KickPartyRequest>(LobbyRequestCode.KickParty)
{
    public readonly IntParam TargetUserId = new();
    public readonly LongParam PartyId = new();
}

public sealed class KickPartyResponse() : NetworkResponse<KickPartyResponse>(LobbyRequestCode.KickParty)
{
    /// <summary>Absent when the party service is unavailable.</summary>
    public readonly BoolParam Result = new(isOptional: true);
}

/// <summary>Invites a player to the party. There is no response.</summary>
public sealed class InvitePartyRequest() : NetworkRequest<InvitePartyRequest>(LobbyRequestCode.InviteParty)
{
    public readonly IntParam TargetUserId = new();
    public readonly LongParam PartyId = new();
}

public sealed class JoinPartyRequest() : NetworkRequest<JoinPartyRequest>(LobbyRequestCode.JoinParty)
{
    /// <summary>Ignored by the server: the sender is the one who joins.</summary>
    public readonly IntParam UserId = new();
    public readonly LongParam PartyId = new();
}

public sealed class JoinPartyResponse() : NetworkResponse<JoinPartyResponse>(LobbyRequestCode.JoinParty)
{
    /// <summary>Present when the join succeeded.</summary>
    public readonly PartyParam Party = new() { IsOptional = true };

    /// <summary>Always false; test for <see cref="Party"/> instead.</summary>
    public readonly BoolParam Result = new();
}

/// <summary>Notifies another player about the state of an invitation. There is no response.</summary>
public sealed class OperationPartyRequest() : NetworkRequest<OperationPartyRequest>(LobbyRequestCode.OperationParty)
{
    public readonly IntParam TargetUserId = new();
    public readonly LongParam PartyId = new();

    /// <summary>An <see cref="OperationPartyCode"/>.</summary>
    public readonly ByteParam Code = new();
}

/// <summary>Sends a message to every member of the party, the sender included. The servers relay its bytes undecoded.</summary>
public sealed class PartyMessageRequest() : NetworkRequest<PartyMessageRequest>(LobbyRequestCode.PartyMessage)
{
    public readonly LongParam PartyId = new();
    public readonly WhateverArray.Sender Data = new(short.MaxValue);

    public override int MaxLength => 33 * 1024;

    public override bool IsPoolable => false;

    public PartyMessage PartyMessage
    {
        set => Data.Value = [value];
    }
}

public sealed class PartyMessageResponse() : NetworkResponse<PartyMessageResponse>(LobbyRequestCode.PartyMessage);

/// <summary>The player's party has changed.</summary>
public sealed class PartyEvent() : NetworkEvent<PartyEvent>(LobbyEventCode.Party)
{
    /// <summary>Absent when the player is no longer in a party.</summary>
    public readonly PartyParam Party = new() { IsOptional = true };
}

public sealed class InvitePartyEvent() : NetworkEvent<InvitePartyEvent>(LobbyEventCode.InviteParty)
{
    public readonly PartyParam Party = new();
}

public sealed class OperationPartyEvent() : NetworkEvent<OperationPartyEvent>(LobbyEventCode.OperationParty)
{
    public readonly LongParam PartyId = new();
    public readonly IntParam AuthorUserId = new();

    /// <summary>An <see cref="OperationPartyCode"/>.</summary>
    public readonly ByteParam Code = new();
}

public sealed class PartyMessageEvent() : NetworkEvent<PartyMessageEvent>(LobbyEventCode.MessageParty)
{
    /// <summary>Set by the server, so it can be trusted; the author inside the message is only the sender's claim.</summary>
    public readonly IntParam AuthorUserId = new();
    public readonly WhateverArray.Receiver Data = new();

    /// <summary>The decoded message, or null when the payload holds something else.</summary>
    public PartyMessage? PartyMessage => Data.Value?[0] as PartyMessage;
}
