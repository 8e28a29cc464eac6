using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.Server;

namespace Vek.Cloud.Server.Network;

public interface INetworkPeerFactory
{
    /// <summary>Makes the two peers of a new connection and links the transport's object to the first.</summary>
    PeerPair CreatePeer(ConnectionProtocol protocol, ITransportPeer transportPeer);
}

/// <param name="NetworkPeer">The connection.</param>
/// <param name="ClientPeer">The client behind it, as contexts see it.</param>
public readonly record struct PeerPair(INetworkPeer NetworkPeer, IClientPeer ClientPeer);

/// <summary>Spreads the peers of a server over its start contexts, in turn.</summary>
/// <param name="operationPool">Does the work of peers on the network; a server without a network needs none.</param>
public sealed class ClientPeerFactory(IReadOnlyList<IContext> startContexts, IThreadPool? operationPool = null) : INetworkPeerFactory
{
    private int _contextIndex;

    public PeerPair CreatePeer(ConnectionProtocol protocol, ITransportPeer transportPeer)
    {
        var startContext = NextStartContext();
        PeerPair pair;
        switch (protocol)
        {
            case ConnectionProtocol.Udp:
                var udpPeer = new UdpPeer((UdpTransportPeer)transportPeer);
                pair = new PeerPair(udpPeer, new ClientPeer(startContext, udpPeer, operationPool!));
                break;
            case ConnectionProtocol.Offline:
                var offlinePeer = new OfflineNetworkPeer();
                pair = new PeerPair(offlinePeer, new OfflineClientPeer(startContext, offlinePeer));
                break;
            default:
                throw new NotSupportedException($"Servers take no connections over {protocol}.");
        }

        transportPeer.NetworkPeer = pair.NetworkPeer;
        return pair;
    }

    private IContext? NextStartContext()
    {
        var index = Interlocked.Increment(ref _contextIndex);
        return startContexts.Count == 0 ? null : startContexts[(int)((uint)index % (uint)startContexts.Count)];
    }
}
