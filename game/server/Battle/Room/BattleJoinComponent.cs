using Vek.Network;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>Rejects peers that arrive after the battle has ended.</summary>
public sealed class BattleJoinComponent(RoomContext room, GameplayComponent gameplay) : RoomComponent(room)
{
    [OnPeerBindHandler]
    public void OnPeerBind(IClientPeer peer)
    {
        if (gameplay.IsBattleFinished)
            peer.Disconnect(DisconnectCode.BattleFinished);
    }
}
