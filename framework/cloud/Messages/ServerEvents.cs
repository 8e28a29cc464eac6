using Vek.Network.GameServer;

namespace Vek.Cloud.Messages;

public sealed class KickOutEvent() : NetworkEvent<KickOutEvent>(EventCode.KickOut);

/// <summary>Reports a rejected action whose response can't carry the error.</summary>
public sealed class ServerErrorEvent() : NetworkEvent<ServerErrorEvent>(EventCode.ServerError)
{
    public readonly ErrorParam Error = new(isOptional: true);
}
