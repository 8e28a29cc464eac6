using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.Server;
using static Vek.Network.LetsEncryptOperation;

namespace Vek.Cloud.Server.Network;

/// <summary>Handles a client's control operations: handshake, ping and key exchange.</summary>
/// <param name="startContext">The context that the peer joins on handshake.</param>
internal sealed class PeerObservers(IContext? startContext)
{
    private readonly HandShakeObserver _handShakeObserver = new(startContext);
    private readonly PingObserver _pingObserver = new();
    private readonly LetsEncryptObserver _letsEncryptObserver = new();

    public bool IsExchangingKey => _letsEncryptObserver.IsExchanging;

    /// <inheritdoc cref="LetsEncryptObserver.OnReceive"/>
    public bool TryExchangeKey(LetsEncryptOperation step, IClientPeer peer) => _letsEncryptObserver.OnReceive(step, peer);

    public void OnReceive(INetworkOperation operation, IClientPeer peer)
    {
        switch (operation)
        {
            case HandShakeOperation handShake:
                _handShakeObserver.OnReceive(handShake, peer);
                break;
            case PingOperation ping:
                _pingObserver.OnReceive(ping, peer);
                break;
            case LetsEncryptOperation step:
                if (!TryExchangeKey(step, peer))
                    peer.OnRefused();

                break;
            default:
                var kind = operation is INetworkResponse ? "response" : "event";
                Log.PeerError($"Received {kind} operation, server not handle {kind}s!");
                peer.OnRefused();
                break;
        }
    }
}

/// <summary>Joins a peer to its start context and then acknowledges the handshake, after which the client may send requests.</summary>
internal sealed class HandShakeObserver
{
    private readonly IContext? _startContext;
    private bool _handShakeRecived;
    private volatile bool _handShakeHandled;

    public HandShakeObserver(IContext? startContext)
    {
        _startContext = startContext;
        if (startContext == null)
            Log.Error("Provided start context == null");
    }

    public void OnReceive(HandShakeOperation operation, IClientPeer peer)
    {
        if (_startContext == null)
            Log.Info("Provided start context == null, no handshaking will happen");
        else if (_handShakeHandled)
            peer.Send(new HandShakeOperation());
        else if (!_handShakeRecived)
            JoinStartContext(_startContext, peer);
    }

    private void JoinStartContext(IContext startContext, IClientPeer peer)
    {
        _handShakeRecived = true;
        var isJoining = startContext.Join(peer, OnJoined, null);
        if (!isJoining)
            peer.Disconnect(DisconnectCode.ContextTerminate); // the server is shutting down

        void OnJoined()
        {
            peer.Send(new HandShakeOperation());
            _handShakeHandled = true;
        }
    }
}

/// <summary>Echoes pings immediately, so that the client can measure latency.</summary>
internal sealed class PingObserver
{
    public void OnReceive(PingOperation operation, IClientPeer peer) => peer.Send(new PingOperation());
}

/// <summary>The server's side of the session key exchange, which the client drives.</summary>
internal sealed class LetsEncryptObserver
{
    private readonly DiffieHellmanProtocol _diffieHellmanProtocol = new(DiffieHellmanProtocol.EndpointSide.Server);

    /// <summary>True from the client's first step until the key is in use or the exchange is discarded.</summary>
    public bool IsExchanging { get; private set; }

    /// <summary>Responds to a step of the client. Returns false if the exchange has failed.</summary>
    public bool OnReceive(LetsEncryptOperation operation, IClientPeer peer)
    {
        switch (operation.Step)
        {
            case EncryptionStep.PublicPart:
                IsExchanging = true;
                var publicPart = _diffieHellmanProtocol.GenerateSelfPublicPart();
                _diffieHellmanProtocol.SetForeignPublicPart(operation.Value);
                peer.Send(new LetsEncryptOperation(EncryptionStep.PublicPart, publicPart));
                break;

            case EncryptionStep.SecretPart:
                var secretPart = _diffieHellmanProtocol.GenerateSelfSecterPart();
                _diffieHellmanProtocol.SetForeignSecretPart(operation.Value);
                if (!IsValid(peer, "secret"))
                    return false;

                peer.Send(new LetsEncryptOperation(EncryptionStep.SecretPart, secretPart));
                break;

            case EncryptionStep.HandShake:
                if (!IsValid(peer, "handshake"))
                    return false;

                IsExchanging = false;
                peer.SetEncryption(_diffieHellmanProtocol.GetAESKey());
                peer.Send(new LetsEncryptOperation(EncryptionStep.HandShake, operation.Value)); // the first message with the new key
                break;
        }

        return true;
    }

    /// <summary>Resets the key exchange and notifies the client.</summary>
    public void Discard(IClientPeer peer)
    {
        IsExchanging = false;
        _diffieHellmanProtocol.Reset();
        peer.Send(new LetsEncryptOperation(EncryptionStep.Discard, 0));
    }

    private bool IsValid(IClientPeer peer, string part)
    {
        if (_diffieHellmanProtocol.IsValid)
            return true;

        Log.PeerError($"For peerId = {peer.PeerId}  encryption establishing failed after receiving {part} part, discarding.");
        Discard(peer);
        return false;
    }
}
