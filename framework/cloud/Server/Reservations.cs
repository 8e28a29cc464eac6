using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>
/// The places of a room that are promised to peers on their way there. Any thread. A peer that dies on the way gives its place back by itself.
/// </summary>
public sealed class Reservations
{
    private readonly List<IClientPeer> _peers = [];

    public int Count
    {
        get
        {
            lock (_peers)
            {
                _peers.RemoveAll(peer => peer.Destroying);
                return _peers.Count;
            }
        }
    }

    public void Add(IClientPeer peer)
    {
        lock (_peers)
            _peers.Add(peer);
    }

    /// <summary>The peer has arrived, or it will not come.</summary>
    public void Remove(IClientPeer peer)
    {
        lock (_peers)
            _peers.Remove(peer);
    }

    public void Clear()
    {
        lock (_peers)
            _peers.Clear();
    }

    /// <summary>Copies the list: for rare questions.</summary>
    public IReadOnlyList<IClientPeer> GetPeers()
    {
        lock (_peers)
            return [.. _peers];
    }
}
