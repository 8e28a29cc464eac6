using System.Collections.Concurrent;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Server;

namespace Grimtread.Server.Tests.Lobby;

/// <summary>A fake client peer whose requests are handled directly, and which records what it is sent.</summary>
internal sealed class TestPeer : IClientPeer
{
    public ConcurrentQueue<INetworkOperation> Received { get; } = new();

    /// <summary>The disconnect code, or null while the peer is connected.</summary>
    public byte? DisconnectCode { get; private set; }

    public int PeerId { get; } = ClientPeerCounter.GetNext();

    public IPeerData? PeerData { get; set; }

    public long LastReceivedDataTimestamp => TimeInfo.LocalTimestamp;

    public long LastSendedDataTimestamp => TimeInfo.LocalTimestamp;

    public bool Destroying => DisconnectCode != null;

    public IContext? Context { get; set; }

    public void Send(INetworkOperation operation) => Received.Enqueue(operation);

    public void Disconnect(byte code)
    {
        DisconnectCode = code;
        var context = (BaseContext?)Context;
        context?.OnDisconnect(this);
        context?.Schedule(() => PeerData?.Dispose());
    }

    public bool OnStartSwitchingContext() => true;

    public void OnFinishSwitchingContext()
    {
    }

    public void SetReady()
    {
    }

    public void OnStartHandleRequest()
    {
    }

    public void OnEndHandleRequest()
    {
    }

    public void SetEncryption(string key)
    {
    }
}
