using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>Identifies the player on a connection to the server.</summary>
public sealed class AuthRequest() : NetworkRequest<AuthRequest>(RequestCode.Auth)
{
    public readonly StringParam UserName = new();
    public readonly IntParam UserId = new();
    public readonly IntParam SessionId = new();
}

public sealed class AuthResponse() : NetworkResponse<AuthResponse>(RequestCode.Auth);

/// <summary>The result of authentication. May arrive before or after the response.</summary>
public sealed class AuthEvent() : NetworkEvent<AuthEvent>(EventCode.Auth)
{
    public readonly IntParam PlayerId = new();
    public readonly ErrorParam Error = new(isOptional: true);
}
