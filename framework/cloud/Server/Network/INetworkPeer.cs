namespace Vek.Cloud.Server.Network;

/// <summary>One connection of a transport: whole datagrams in and out, and its end.</summary>
public interface INetworkPeer
{
    int Id { get; }

    /// <summary>Told once, with the code, when the connection ends, whoever ended it.</summary>
    Action<int>? OnDisconnectHandler { set; }

    Action? OnConnectHandler { set; }

    Action<byte[]>? OnReceiveBinaryHandler { set; }

    void SetReady();

    void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered);

    void Disconnect(int code);

    void OnConnect();

    /// <summary>Takes bytes that the transport does not use again.</summary>
    void OnReceive(byte[] data);
}
