using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Sends every player their own running battle record.</summary>
public sealed class StatisticComponent(RoomContext room) : RoomComponent(room)
{
    [UpdateHandler(5000)]
    public void Update() => Room.ForEachPeer(SendStatistics);

    private void SendStatistics(IClientPeer peer)
    {
        if (Room.OwnerComponent.GetOwner(peer) is not { } owner)
            return;

        var statistics = NetworkPool.GetOperation<BattleStatisticEvent>();
        statistics.BattleHash.Value = Room.Passport.Hash;
        statistics.BattleResult.Value = World.RequireSystem<StatisticsSystem>().CreateOrGetStatisticsFor(owner.OwnerId);
        peer.Send(statistics);
    }
}
