namespace Vek.Cloud.Server.Network;

/// <summary>A transport connection that sends and receives whole datagrams.</summary>
public interface INetworkPeer
{
    int Id { get; }

    /// <summary>Half a round trip in milliseconds, or 0 while it is unknown.</summary>
    int Ping => 0;

    /// <summary>Invoked once with the disconnect code when either side closes the connection.</summary>
    Action<int>? OnDisconnectHandler { set; }

    Action? OnConnectHandler { set; }

    Action<byte[]>? OnReceiveBinaryHandler { set; }

    void SetReady();

    void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered);

    void Disconnect(int code);

    void OnConnect();

    /// <summary>Handles a received datagram, taking ownership of the array.</summary>
    void OnReceive(byte[] data);
}
