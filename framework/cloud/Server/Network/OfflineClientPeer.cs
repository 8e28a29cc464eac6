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
    private readonly PeerObservers _observers;
    private readonly Lock _sync = new();
    private IContext? _context;
    private IPeerData? _peerData;
    private bool _isDisconnected;

    public OfflineClientPeer(IContext? startContext, INetworkPeer networkPeer)
    {
        PeerId = ClientPeerCounter.GetNext();
        Log.Info("offline :: client peer created, peerId = " + PeerId);
        _observers = new PeerObservers(startContext);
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
        if (operation is INetworkRequest request)
            Context?.HandleRequest(request, this, null);
        else
            _observers.OnReceive(operation, this);
    }

    /// <summary>A peer that is gone must not reach the client that came after it.</summary>
    public void Send(INetworkOperation operation)
    {
        LastSendedDataTimestamp = TimeInfo.LocalTimestamp;
        operation.Retain(); // it goes back to its pool also when there is nobody to take it
        if (!_isDisconnected)
            OfflineBridge.ServerSendOperation(operation);

        operation.Release();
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
