using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>
/// The places of a room: taken by those who are here and kept for those on their way. Any thread; nobody is ever counted twice or not at
/// all. Who dies on the way gives the place back without a word.
/// </summary>
public sealed class PeerSlots
{
    private readonly Dictionary<IClientPeer, bool> _peers = []; // with whether the peer has arrived

    /// <summary>Those who are here and those who are on their way.</summary>
    public int Count
    {
        get
        {
            var (here, onTheWay) = CountPeers();
            return here + onTheWay;
        }
    }

    public (int Here, int OnTheWay) CountPeers()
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

    /// <summary>The peer has left, or it will not come.</summary>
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
