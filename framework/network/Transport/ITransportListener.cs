using System.Net;
using System.Net.Sockets;
using LiteNetLib;

namespace Vek.Network.Transport;

/// <summary>Events of the reliable UDP transport. Those that this system rarely needs are ignored by default.</summary>
public interface ITransportListener : INetEventListener
{
    void INetEventListener.OnNetworkError(IPEndPoint endPoint, SocketError socketError)
    {
    }

    void INetEventListener.OnNetworkReceiveUnconnected(IPEndPoint endPoint, NetPacketReader reader, UnconnectedMessageType messageType)
    {
    }

    void INetEventListener.OnNetworkLatencyUpdate(NetPeer peer, int latency)
    {
    }
}
