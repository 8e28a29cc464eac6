using Vek.Cloud.Players;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Server;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>A fake peer that records the operations sent to it.</summary>
internal sealed class TestPeer : IClientPeer
{
    private static int _counter;

    public TestPeer(int ping = 0)
    {
        var actor = new Actor(_counter + 1, "player", 0) { Peer = this };
        actor.ChangeInformation(0, null, ping);
        PeerData = actor;
        Received.Clear();
    }

    public List<INetworkOperation> Received { get; } = [];

    public int PeerId { get; } = Interlocked.Increment(ref _counter);

    public IPeerData? PeerData { get; set; }

    public long LastReceivedDataTimestamp => TimeInfo.LocalTimestamp;

    public long LastSendedDataTimestamp => 0;

    public bool Destroying { get; set; }

    public byte? DisconnectCode { get; private set; }

    public IContext? Context { get; set; }

    /// <summary>Removes and returns the received operations of the given type.</summary>
    public List<T> Take<T>()
        where T : INetworkOperation
    {
        var taken = Received.OfType<T>().ToList();
        Received.RemoveAll(operation => operation is T);
        return taken;
    }

    public bool OnStartSwitchingContext() => true;

    public void OnFinishSwitchingContext()
    {
    }

    public void SetReady()
    {
    }

    public void Send(INetworkOperation operation)
    {
        operation.Retain();
        Received.Add(operation);
    }

    public void Disconnect(byte code)
    {
        DisconnectCode = code;
        Destroying = true;
        Context?.OnDisconnect(this);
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
