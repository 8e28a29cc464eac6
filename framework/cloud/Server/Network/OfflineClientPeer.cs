using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Server.Network;

/// <summary>An in-process client. Operations are passed by reference, synchronously.</summary>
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

    /// <summary>Always false: an in-process peer's pending work is completed even after it disconnects.</summary>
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

    /// <summary>The player's data. Remains readable after the disconnect.</summary>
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

    /// <summary>Sends an operation. Drops it after a disconnect, so that it can't reach a later client on the bridge.</summary>
    public void Send(INetworkOperation operation)
    {
        LastSendedDataTimestamp = TimeInfo.LocalTimestamp;
        operation.Retain(); // the release below pools it even if it isn't sent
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

    /// <summary>Only logs the call: in-process traffic is not encrypted.</summary>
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
