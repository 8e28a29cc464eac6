using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.Server;

namespace Vek.Cloud.Server.Network;

public interface INetworkPeerFactory
{
    /// <summary>Creates both peer objects of a new connection and links the transport peer to the network peer.</summary>
    PeerPair CreatePeer(ConnectionProtocol protocol, ITransportPeer transportPeer);
}

/// <param name="NetworkPeer">The connection.</param>
/// <param name="ClientPeer">The client, as seen by contexts.</param>
public readonly record struct PeerPair(INetworkPeer NetworkPeer, IClientPeer ClientPeer);

/// <summary>Creates a server's peers and assigns them to its start contexts round-robin.</summary>
/// <param name="operationPool">Runs the work of network peers. May be null for an in-process server.</param>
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
