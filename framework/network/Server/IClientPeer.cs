using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Transport;

namespace Vek.Network.Server;

/// <summary>A connected client, as seen by a server's contexts and handlers.</summary>
public interface IClientPeer
{
    /// <summary>ID that is unique within the process, starting at 1.</summary>
    int PeerId { get; }

    /// <summary>Data of the player on this connection. Disposed with the peer.</summary>
    IPeerData? PeerData { get; set; }

    /// <summary>When data was last received, as a local timestamp in milliseconds.</summary>
    long LastReceivedDataTimestamp { get; }

    /// <summary>When data was last sent, as a local timestamp in milliseconds.</summary>
    long LastSendedDataTimestamp { get; }

    /// <summary>Half a round trip in milliseconds, as measured by the server; 0 while it is unknown.</summary>
    int Ping => 0;

    /// <summary>True while the peer is being torn down. Its requests are no longer handled.</summary>
    bool Destroying { get; }

    /// <summary>Limits what the handlers of this peer's requests log; null for a trusted peer.</summary>
    LogBudget? LogBudget => null;

    /// <summary>Limits the requests marked <see cref="RequestHandlerAttribute.IsRateLimited"/>; null for a trusted peer.</summary>
    TokenBucket? RequestLimit => null;

    /// <summary>Limits how long the client may stay connected without entering the game; null for a trusted peer.</summary>
    EntryDeadline? EntryDeadline => null;

    /// <summary>
    /// The context that handles the peer's requests, or null while switching contexts. Setting it has no effect after the connection has
    /// closed.
    /// </summary>
    IContext? Context { get; set; }

    /// <summary>Begins a context switch. Returns false if one is already in progress.</summary>
    bool OnStartSwitchingContext();

    void OnFinishSwitchingContext();

    /// <summary>Marks that the client has entered the game, which removes its <see cref="EntryDeadline"/>.</summary>
    void SetReady();

    /// <summary>Sends an operation, retaining it until it has been sent. Sends to one peer stay in order.</summary>
    void Send(INetworkOperation operation);

    /// <summary>Sends an operation that other peers get too.</summary>
    /// <param name="operation">The operation to send.</param>
    /// <param name="frame">Shared by all these peers, so that the operation is serialized only once.</param>
    void Send(INetworkOperation operation, SharedFrame frame) => Send(operation);

    /// <summary>Closes the connection with a <see cref="DisconnectCode"/>.</summary>
    void Disconnect(byte code);

    /// <summary>Marks a request as in progress. The peer's teardown waits for the matching <see cref="OnEndHandleRequest"/>.</summary>
    void OnStartHandleRequest();

    void OnEndHandleRequest();

    /// <summary>Counts a rejected frame or request. A network peer is disconnected if it causes too many.</summary>
    void OnRefused()
    {
    }

    /// <summary>Encrypts all further traffic in both directions.</summary>
    void SetEncryption(string key);
}

/// <summary>A server's data about the player on a connection.</summary>
public interface IPeerData : IDisposable;
