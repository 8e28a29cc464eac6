/*
 * Connects a simulated client to a server on this machine and turns its packets into operations.
 * The constructor opens the socket and starts connecting; once connected, the client sends the
 * handshake. Incoming data is counted, decrypted if the batch has an encryptor, and passed on to
 * Receive, which the subclass implements. In manual mode the socket has no thread of its own, so
 * its owner has to poll it for anything to happen.
 */
using LiteNetLib;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Network.Transport;

namespace Grimtread.Bench;

/// <summary>Base of the simulated clients: a manually polled UDP connection to a local server, which begins with the handshake.</summary>
internal abstract class BenchClient : ITransportListener
{
    private NetPeer? _server;

    protected BenchClient(int port)
    {
        Socket = ReliableUdp.CreateManager(this);
        Socket.StartInManualMode(0);
        // The lambda reads _server when it sends, so the batch can be created before the peer
        // exists.
        Batch = new OperationBatch((data, isReliable, isOrdered) => ReliableUdp.Send(_server!, data, isReliable, isOrdered));
        _server = Socket.Connect("127.0.0.1", port, string.Empty);
    }

    /// <summary>The payload bytes received, without the headers of UDP and the transport.</summary>
    public long ReceivedBytes { get; private set; }

    protected NetManager Socket { get; }

    protected OperationBatch Batch { get; }

    void INetEventListener.OnPeerConnected(NetPeer peer)
    {
        _server = peer;
        Batch.Send(new HandShakeOperation());
    }

    void INetEventListener.OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo) =>
        Console.Error.WriteLine("A client was disconnected: " + ReliableUdp.DisconnectCodeOf(disconnectInfo));

    /// <summary>
    /// A client only connects outwards, so it turns down every incoming connection.
    /// </summary>
    void INetEventListener.OnConnectionRequest(ConnectionRequest request) => request.RejectForce();

    void INetEventListener.OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channelNumber, DeliveryMethod deliveryMethod)
    {
        var data = reader.GetRemainingBytes();
        // Counted before decryption, thus as the data came over the network.
        ReceivedBytes += data.Length;
        // Without an encryptor the left side is null and the data is read as it is.
        var frames = DataReader.GetBinaryReader(Batch.Encryptor?.Decrypt(data) ?? data);
        // One packet can hold several operations. A null from Deserialize ends the loop and drops
        // the rest of the packet.
        while (!frames.IsEndOfData && NetworkOperationFactory.Deserialize(frames) is { } operation)
            Receive(operation);
    }

    protected abstract void Receive(INetworkOperation operation);
}
