namespace Vek.Network.Client;

/// <summary>The client's end of one connection: what it receives goes to the callbacks, each operation to that of its kind.</summary>
public interface IClientPeer
{
    /// <summary>Milliseconds since anything came from the server.</summary>
    long LastPacketElapsedMs { get; }

    long TotalSended { get; }

    long TotalReceived { get; }

    Action<INetworkOperation>? OnReceiveNetworkEvent { set; }

    Action<INetworkOperation>? OnReceiveNetworkResponse { set; }

    Action<INetworkOperation>? OnReceiveLetsEncryptOperation { set; }

    Action<INetworkOperation>? OnReceivePingOperation { set; }

    Action<INetworkOperation>? OnReceiveHandShakeOperation { set; }

    /// <summary>Called with the new status and a disconnect code.</summary>
    Action<NetworkStatus, int>? OnReceiveNetworkStatusCode { set; }

    /// <summary>Milliseconds without a sign of life.</summary>
    long InactivityTime { get; }

    /// <summary>Begins to connect; the outcome is reported. False when the attempt could not even start.</summary>
    bool Connect();

    /// <summary>Reports the disconnection before it returns.</summary>
    void Disconnect(int code);

    /// <summary>Nothing received reaches the callbacks any more.</summary>
    void Dispose();

    /// <summary>From now on everything sent and received is encrypted with this key.</summary>
    void SetEncryption(string key);

    /// <summary>False when the operation was too large to send.</summary>
    bool Send(INetworkOperation op);
}
