using Vek.Network.GameServer;

namespace Vek.Cloud.Messages;

public sealed class KickOutEvent() : NetworkEvent<KickOutEvent>(EventCode.KickOut);

/// <summary>The server refuses something that was asked for without a response of its own.</summary>
public sealed class ServerErrorEvent() : NetworkEvent<ServerErrorEvent>(EventCode.ServerError)
{
    public readonly ErrorParam Error = new(isOptional: true);
}
