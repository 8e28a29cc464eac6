using Vek.Core.Logging;

namespace Vek.Network.Server;

/// <summary>One connected client, as the contexts and handlers of a server see it.</summary>
public interface IClientPeer
{
    /// <summary>Unique in the process, from 1.</summary>
    int PeerId { get; }

    /// <summary>Who is behind the connection; disposed with the peer.</summary>
    IPeerData? PeerData { get; set; }

    /// <summary>In local milliseconds.</summary>
    long LastReceivedDataTimestamp { get; }

    /// <summary>In local milliseconds.</summary>
    long LastSendedDataTimestamp { get; }

    /// <summary>The peer is being torn down: its requests are no longer handled.</summary>
    bool Destroying { get; }

    /// <summary>Limits what the handlers of this peer's requests log; null for a trusted peer.</summary>
    LogBudget? LogBudget => null;

    /// <summary>
    /// Where the peer's requests are handled; none while it moves from one context to the next. Once its connection has ended a peer enters
    /// no context any more: setting one has no effect.
    /// </summary>
    IContext? Context { get; set; }

    /// <summary>False when the peer is already on its way to another context.</summary>
    bool OnStartSwitchingContext();

    void OnFinishSwitchingContext();

    void SetReady();

    /// <summary>Keeps hold of the operation until it is sent. What is sent to one peer keeps its order.</summary>
    void Send(INetworkOperation operation);

    /// <summary>Closes the connection with a <see cref="DisconnectCode"/>.</summary>
    void Disconnect(byte code);

    /// <summary>A request is in handling: the peer's end waits for the matching <see cref="OnEndHandleRequest"/>.</summary>
    void OnStartHandleRequest();

    void OnEndHandleRequest();

    /// <summary>Counts a refused frame or request. A peer on the network is disconnected when it causes too many.</summary>
    void OnRefused()
    {
    }

    /// <summary>Encrypts everything from now on, in both directions.</summary>
    void SetEncryption(string key);
}

/// <summary>What a server knows about the player behind a peer.</summary>
public interface IPeerData : IDisposable;
