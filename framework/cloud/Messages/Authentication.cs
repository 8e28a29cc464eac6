using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>Tells a server who is behind the connection.</summary>
public sealed class AuthRequest() : NetworkRequest<AuthRequest>(RequestCode.Auth)
{
    public readonly StringParam UserName = new();
    public readonly IntParam UserId = new();
    public readonly IntParam SessionId = new();
}

public sealed class AuthResponse() : NetworkResponse<AuthResponse>(RequestCode.Auth);

/// <summary>The server has taken the player in, or tells why not. May come before or after the response.</summary>
public sealed class AuthEvent() : NetworkEvent<AuthEvent>(EventCode.Auth)
{
    public readonly IntParam PlayerId = new();
    public readonly ErrorParam Error = new(isOptional: true);
}
