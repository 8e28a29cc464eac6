using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Server.Network;

/// <summary>A client in the server's own process. Operations pass as they are, within the sending call.</summary>
public sealed class OfflineClientPeer : IClientPeer, IOfflineServerPeer
{
    private readonly INetworkPeer _networkPeer;
    private readonly LetsEncryptObserver _letsEncryptObserver = new();
    private readonly PingObserver _pingObserver = new();
    private readonly HandShakeObserver _handShakeObserver;
    private readonly Lock _sync = new();
    private IContext? _context;
    private IPeerData? _peerData;
    private bool _isDisconnected;

    public OfflineClientPeer(IContext? startContext, INetworkPeer networkPeer)
    {
        PeerId = ClientPeerCounter.GetNext();
        Log.Info("offline :: client peer created, peerId = " + PeerId);
        _handShakeObserver = new HandShakeObserver(startContext);
        _networkPeer = networkPeer;
        _networkPeer.OnDisconnectHandler = _ => OnDisconnected();
    }

    public int PeerId { get; }

    public long LastReceivedDataTimestamp { get; private set; } = TimeInfo.LocalTimestamp;

    public long LastSendedDataTimestamp { get; private set; }

    /// <summary>Never: what is left to do for a peer in process is done all the same.</summary>
    public bool Destroying => false;

    public IContext? Context
    {
        get => _context;
        set
        {
            lock (_sync)
            {
                if (!_isDisconnected || value == null)
                    _context = value;
            }
        }
    }

    /// <summary>Stays readable after the end.</summary>
    public IPeerData? PeerData
    {
        get => _peerData;
        set
        {
            bool isTooLate;
            lock (_sync)
            {
                _peerData = value;
                isTooLate = _isDisconnected;
            }

            if (isTooLate)
                value?.Dispose();
        }
    }

    public void Receive(INetworkOperation operation)
    {
        LastReceivedDataTimestamp = TimeInfo.LocalTimestamp;
        switch (operation)
        {
            case INetworkRequest request:
                Context?.HandleRequest(request, this, null);
                break;
            case INetworkResponse:
                Log.Error("Received response operation, server not handle responses!");
                break;
            case INetworkEvent:
                Log.Error("Received event operation, server not handle events!");
                break;
            case PingOperation ping:
                _pingObserver.OnReceive(ping, this);
                break;
            case LetsEncryptOperation step:
                _letsEncryptObserver.OnReceive(step, this);
                break;
            case HandShakeOperation handShake:
                _handShakeObserver.OnReceive(handShake, this);
                break;
            default:
                throw new InvalidOperationException("Cannot handle with " + operation.Type);
        }
    }

    /// <summary>A peer that is gone must not reach the client that came after it.</summary>
    public void Send(INetworkOperation operation)
    {
        LastSendedDataTimestamp = TimeInfo.LocalTimestamp;
        if (!_isDisconnected)
            OfflineBridge.ServerSendOperation(operation);
    }

    public void Disconnect(byte code) => _networkPeer.Disconnect(code);

    public bool OnStartSwitchingContext() => true;

    public void OnFinishSwitchingContext()
    {
    }

    public void OnStartHandleRequest()
    {
    }

    public void OnEndHandleRequest()
    {
    }

    public void SetReady() => _networkPeer.SetReady();

    /// <summary>Changes nothing: there is nobody to listen.</summary>
    public void SetEncryption(string key) => Log.Info("Server OfflinePeer received encryption key");

    private void OnDisconnected()
    {
        IContext? context;
        lock (_sync)
        {
            _isDisconnected = true;
            context = _context;
        }

        context?.OnDisconnect(this);
        _peerData?.Dispose();
    }
}
