using Vek.Cloud.Players;
using Vek.Network;
using Vek.Testing;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>A fake peer that records the operations sent to it.</summary>
internal sealed class TestPeer : FakePeer
{
    public TestPeer(int ping = 0)
    {
        Ping = ping;
        PeerData = new Actor(PeerId, "player", 0) { Peer = this };
    }

    public List<INetworkOperation> Received { get; } = [];

    /// <summary>Removes and returns the received operations of the given type.</summary>
    public List<T> Take<T>()
        where T : INetworkOperation
    {
        var taken = Received.OfType<T>().ToList();
        Received.RemoveAll(operation => operation is T);
        return taken;
    }

    public override void Send(INetworkOperation operation)
    {
        operation.Retain();
        Received.Add(operation);
    }
}
