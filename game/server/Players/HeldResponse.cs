using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Players;

/// <summary>
/// A response that is deferred until the backend has replied. Its handler returns null, and <see cref="Release"/> sends it immediately.
/// </summary>
public sealed class HeldResponse<T>(INetworkRequest request, IClientPeer peer)
    where T : class, INetworkResponse
{
    private readonly long _deadline = TimeInfo.LocalTimestamp + NetworkConfig.ResponseTimeout;

    public T Response { get; } = request.CreateResponse<T>();

    /// <summary>Sends the response, unless the client has stopped waiting for it.</summary>
    public void Release()
    {
        if (TimeInfo.LocalTimestamp <= _deadline)
            peer.Send(Response);
    }
}
