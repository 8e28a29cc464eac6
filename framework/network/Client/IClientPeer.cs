namespace Vek.Network.Client;

/// <summary>The client side of a connection. Received operations are dispatched to the callback for their type.</summary>
public interface IClientPeer
{
    /// <summary>Milliseconds since data was last received from the server.</summary>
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

    /// <summary>Milliseconds since the server was last active on this connection.</summary>
    long InactivityTime { get; }

    /// <summary>
    /// Starts connecting and reports the result through the status callback. Returns false if the attempt couldn't start.
    /// </summary>
    bool Connect();

    /// <summary>Closes the connection and invokes the status callback before returning.</summary>
    void Disconnect(int code);

    /// <summary>Stops delivering received operations to the callbacks.</summary>
    void Dispose();

    /// <summary>Encrypts all further traffic in both directions with this key.</summary>
    void SetEncryption(string key);

    /// <summary>Sends an operation. Returns false if it is too large.</summary>
    bool Send(INetworkOperation op);
}
