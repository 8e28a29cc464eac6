using Grimtread.Model.Messages;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts;

public sealed class MatchMakingAloneRequest()
    : ServiceRequest<MatchMakingAloneRequest>(ServiceRequestCode.MatchMakingAlone, new MatchMakingChannel())
{
    public readonly LongParam Token = new();
    public readonly IntParam LobbyServerId = new();
    public readonly BattleOpponentParam Opponent = new();
}

public sealed class MatchMakingAloneResponse() : ServiceResponse<MatchMakingAloneResponse>(ServiceRequestCode.MatchMakingAlone, null)
{
    /// <summary>The channel to which the leave event is sent. Absent when the service refuses the request.</summary>
    public readonly ServiceChannelParam ServicePrivateChannel = new(isOptional: true);
}

public sealed class MatchMakingPartyRequest()
    : ServiceRequest<MatchMakingPartyRequest>(ServiceRequestCode.MatchMakingParty, new MatchMakingChannel())
{
    public readonly LongParam Token = new();
    public readonly IntParam LobbyServerId = new();
    public readonly ArrayParam<BattleOpponentParam> Opponents = new(byte.MaxValue);
}

public sealed class MatchMakingPartyResponse() : ServiceResponse<MatchMakingPartyResponse>(ServiceRequestCode.MatchMakingParty, null)
{
    /// <summary>The channel to which the leave event is sent. Absent when the service refuses the request.</summary>
    public readonly ServiceChannelParam ServicePrivateChannel = new(isOptional: true);
}

public sealed class MatchMakingLeaveEvent()
    : ServiceEvent<MatchMakingLeaveEvent>(ServiceEventCode.MatchMakingLeave, new MatchMakingChannel())
{
    public readonly LongParam Token = new();
}

/// <summary>Tests whether a service responds on the channel that it is sent to.</summary>
public sealed class ServiceAvailabilityRequest()
    : ServiceRequest<ServiceAvailabilityRequest>(ServiceRequestCode.ServiceAvailability, null);

public sealed class ServiceAvailabilityResponse()
    : ServiceResponse<ServiceAvailabilityResponse>(ServiceRequestCode.ServiceAvailability, null);

public sealed class ServerShutdownEvent() : ServiceEvent<ServerShutdownEvent>(ServiceEventCode.ServerShutdown, new MatchMakingChannel())
{
    public readonly ByteParam TestId = new();
}

public sealed class ServerLauchedEvent() : ServiceEvent<ServerLauchedEvent>(ServiceEventCode.ServerLaunched, new MatchMakingChannel())
{
    public readonly ByteParam TestId = new();
}
