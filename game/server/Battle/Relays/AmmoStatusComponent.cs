using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Passes a player's report of a full or empty magazine into the world.</summary>
public sealed class AmmoStatusComponent(RoomContext room) : RoomComponent(room)
{
    [RequestHandler(BattleRequestCode.AmmoStatus)]
    public INetworkResponse? OnAmmoStatusRequest(INetworkRequest request, IClientPeer peer)
    {
        if (Room.OwnerComponent.GetOwner(peer) is { } owner)
            World.RequireSystem<AmmoStatusSystem>().OnAmmoStatusChanged(((AmmoStatusRequest)request).Status, owner.OwnerId);

        return null;
    }
}
