using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Cloud.Server;
using Vek.Network;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>
/// Sends the kill, death and assist counters to a peer that joins a running battle already bound to its owner. In the standard room a
/// peer is bound only after the join, so it receives nothing.
/// </summary>
public sealed class BattleAnalyticComponent(RoomContext room, GameplayComponent gameplay) : RoomComponent(room)
{
    [OnPeerJoinedHandler]
    public void OnPeerJoin(IClientPeer peer, object[]? data)
    {
        if (!gameplay.IsBattleStarted || peer.Destroying || Room.OwnerComponent.GetOwner(peer) is not { } owner)
            return;

        var record = World.RequireSystem<StatisticsSystem>().CreateOrGetStatisticsFor(owner.OwnerId);
        var counters = NetworkPool.GetOperation<BattleAnalyticsEvent>();
        counters.DeathCounter.Value = record.Deaths;
        counters.KillCounter.Value = record.Kills;
        counters.AssistCounter.Value = record.Assists;
        peer.Send(counters);
    }
}
