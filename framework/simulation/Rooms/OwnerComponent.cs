/*
 * Keeps a list of owner and peer pairs and answers lookups in both directions by scanning it. The
 * pairs change only through Bind and Unbind; joining does not create one. Independently of them,
 * each joining peer is sent the owners that the world's owner system holds at that moment.
 */
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Server;
using Vek.Simulation.Messages;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Rooms;

/// <summary>Maps peers to their owners, and sends the owner list to each client.</summary>
public sealed class OwnerComponent : IContextComponent
{
    private readonly List<Binding> _bindings = [];
    private OwnerSystem _ownerSystem = null!;

    public void Init(BaseContext context) => _ownerSystem = ((RoomContext)context).GameWorldComponent.GameWorld.OwnerSystem;

    [OnPeerJoinedHandler]
    public void OnPeerJoined(IClientPeer peer, object[]? data) => SendOwnerInfoEvent(peer);

    /// <summary>Sends the owner list to a peer, unless there are no owners yet.</summary>
    public void SendOwnerInfoEvent(IClientPeer peer)
    {
        // A peer that joins before any owner exists gets nothing here, so SendOwnerInfoEvent has
        // to be called for it later.
        if (_ownerSystem.Owners.Count == 0)
            return;

        var info = NetworkPool.GetOperation<OwnerInfoEvent>();
        foreach (var owner in _ownerSystem.Owners)
        {
            var param = NetworkPool.GetParam<OwnerParam>();
            param.Value = owner;
            info.Owners.Add(param);
        }

        peer.Send(info);
    }

    /// <summary>Binds a peer to an owner. A duplicate binding is logged, and lookups return the first.</summary>
    public void Bind(IClientPeer peer, Owner owner)
    {
        foreach (var binding in _bindings)
        {
            if (binding.Owner == owner)
                Log.Error("Already exist binding with such owner");

            if (binding.Peer == peer)
                Log.Error("Already exist binding with such peer");
        }

        // Appending at the end is what makes lookups return the older of two duplicates.
        _bindings.Add(new Binding(owner, peer));
    }

    /// <summary>
    /// Removes duplicates of the peer as well, and does nothing if it has no binding.
    /// </summary>
    public void Unbind(IClientPeer peer) => _bindings.RemoveAll(binding => binding.Peer == peer);

    public Owner? GetOwner(IClientPeer peer)
    {
        foreach (var binding in _bindings)
        {
            if (binding.Peer == peer)
                return binding.Owner;
        }

        return null;
    }

    /// <summary>
    /// Matches by ID, while the overload below compares the owner itself. Both return null for an
    /// owner that has no bound peer.
    /// </summary>
    public IClientPeer? GetPeer(byte ownerId)
    {
        foreach (var binding in _bindings)
        {
            if (binding.Owner.OwnerId == ownerId)
                return binding.Peer;
        }

        return null;
    }

    public IClientPeer? GetPeer(Owner owner) => _bindings.Find(binding => binding.Owner == owner)?.Peer;

    private sealed record Binding(Owner Owner, IClientPeer Peer);
}
