using Grimtread.Model.Messages;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts;

public sealed class GetUserStatusRequest() : ServiceRequest<GetUserStatusRequest>(ServiceRequestCode.GetUserStatus, new ProfileChannel())
{
    public readonly IntParam UserId = new();
}

public sealed class GetUserStatusResponse() : ServiceResponse<GetUserStatusResponse>(ServiceRequestCode.GetUserStatus, null)
{
    /// <summary>The user's full status. It includes the session id and the passport token: never forward it to a client.</summary>
    public readonly UserStatusParam UserStatus = new();
}

/// <summary>Updates a user's presence. Fields that are not set keep their values.</summary>
public sealed class SetUserStatusEvent() : ServiceEvent<SetUserStatusEvent>(ServiceEventCode.SetUserStatus, new ProfileChannel())
{
    public readonly UserStatusParam UserStatus = new();
}

/// <summary>Disconnects a session whose user has logged in on another lobby server.</summary>
public sealed class KickUserEvent() : ServiceEvent<KickUserEvent>(ServiceEventCode.KickUser, null)
{
    public readonly IntParam UserId = new();
    public readonly IntParam SessionId = new();
}
