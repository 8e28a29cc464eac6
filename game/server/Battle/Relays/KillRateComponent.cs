using Grimtread.Model.Battle;
using Grimtread.Model.Battle.KillRate;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Network;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Notifies a player of their first blood, multi-kills and revenges.</summary>
public sealed class KillRateComponent(RoomContext room) : RoomComponent(room)
{
    [FirstBloodHappenedHandler]
    public void OnFirstBlood(byte ownerId) => Send(ownerId, KillRateType.FirstBlood, 1);

    [MultiKillHappenedHandler]
    public void OnMultiKill(byte ownerId, int counter) => Send(ownerId, KillRateType.MultiKill, counter);

    [RevengeHappenedHandler]
    public void OnRevenge(byte ownerId) => Send(ownerId, KillRateType.Revenge, 1);

    private void Send(byte ownerId, KillRateType type, int kills)
    {
        if (Room.OwnerComponent.GetPeer(ownerId) is not { } peer)
            return;

        var killRate = NetworkPool.GetOperation<KillRateEvent>();
        killRate.Type.Value = type;
        killRate.KillsCount.Value = kills;
        peer.Send(killRate);
    }
}
