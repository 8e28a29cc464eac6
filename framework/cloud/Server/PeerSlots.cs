using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>
/// Thread-safe tracking of a room's occupied and reserved slots, counting each peer exactly once. A reservation is freed automatically if
/// its peer disconnects.
/// </summary>
public sealed class PeerSlots
{
    private readonly Dictionary<IClientPeer, bool> _peers = []; // true once the peer has joined

    /// <summary>The number of occupied and reserved slots.</summary>
    public int Count
    {
        get
        {
            var (here, arriving) = CountPeers();
            return here + arriving;
        }
    }

    public (int Here, int Arriving) CountPeers()
    {
        lock (_peers)
        {
            RemoveDeadReservations();
            var here = _peers.Values.Count(hasArrived => hasArrived);
            return (here, _peers.Count - here);
        }
    }

    public IReadOnlyList<IClientPeer> GetPeers()
    {
        lock (_peers)
        {
            RemoveDeadReservations();
            return [.. _peers.Keys];
        }
    }

    public void Reserve(IClientPeer peer) => Set(peer, hasArrived: false);

    public void Take(IClientPeer peer) => Set(peer, hasArrived: true);

    /// <summary>Frees a peer's slot or reservation.</summary>
    public void Release(IClientPeer peer)
    {
        lock (_peers)
            _peers.Remove(peer);
    }

    private void Set(IClientPeer peer, bool hasArrived)
    {
        lock (_peers)
            _peers[peer] = hasArrived;
    }

    private void RemoveDeadReservations()
    {
        foreach (var (peer, hasArrived) in _peers)
        {
            if (!hasArrived && peer.Destroying)
                _peers.Remove(peer);
        }
    }
}
