using Vek.Cloud.Server.Network;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Server;

namespace Vek.Testing;

/// <summary>Base of fake client peers, which have no connection. A subclass decides what happens to the operations sent to it.</summary>
public abstract class FakePeer : IClientPeer
{
    public int PeerId { get; } = ClientPeerCounter.GetNext();

    public IPeerData? PeerData { get; set; }

    public IContext? Context { get; set; }

    public long LastReceivedDataTimestamp => TimeInfo.LocalTimestamp;

    public long LastSendedDataTimestamp => TimeInfo.LocalTimestamp;

    public int Ping { get; set; }

    public EntryDeadline EntryDeadline { get; } = new();

    public bool Destroying { get; set; }

    /// <summary>The disconnect code, or null while the peer is connected.</summary>
    public byte? DisconnectCode { get; private set; }

    /// <summary>The number of requests whose handling has started and not ended.</summary>
    public int RequestsInHandling { get; private set; }

    public abstract void Send(INetworkOperation operation);

    public void Disconnect(byte code)
    {
        if (DisconnectCode != null)
            return;

        DisconnectCode = code;
        Destroying = true;
        OnDisconnected();
    }

    public bool OnStartSwitchingContext() => true;

    public void OnFinishSwitchingContext()
    {
    }

    public void SetReady() => EntryDeadline.Remove();

    public void OnStartHandleRequest() => RequestsInHandling++;

    public void OnEndHandleRequest() => RequestsInHandling--;

    public void SetEncryption(string key)
    {
    }

    protected virtual void OnDisconnected() => Context?.OnDisconnect(this);
}
