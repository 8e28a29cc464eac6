using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Unplaced;
using Grimtread.Server.Battle.Room;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Unplaced;

/// <summary>
/// Sends players the progress of their missions. Not part of the standard room; a room that adds it also needs a
/// <see cref="RoomMissionCountingSystem"/>.
/// </summary>
public sealed class RoomMissionCountingComponent(RoomContext room) : RoomComponent(room)
{
    public static void SendMissionCompletableEvent(IClientPeer peer, int missionId, MissionType type)
    {
        var completable = NetworkPool.GetOperation<MissionIsCompletableEvent>();
        completable.MissionId.Value = missionId;
        completable.MissionType.Value = type;
        peer.Send(completable);
    }

    [MissionCounterChangedHandler]
    public void OnMissionCounterChanged(byte ownerId, int missionId, int counter, MissionType type)
    {
        if (FindPeer(ownerId) is not { } peer)
            return;

        var changed = NetworkPool.GetOperation<MissionCounterChangedEvent>();
        changed.MissionId.Value = missionId;
        changed.Counter.Value = counter;
        changed.MissionType.Value = type;
        peer.Send(changed);
    }

    [MissionDeathCounterChangedHandler]
    public void OnMissionDeathCounterChanged(byte ownerId, int missionId, int deathCounter, MissionType type)
    {
        if (FindPeer(ownerId) is not { } peer)
            return;

        var changed = NetworkPool.GetOperation<MissionDeathCounterChangedEvent>();
        changed.MissionId.Value = missionId;
        changed.DeathCounter.Value = deathCounter;
        changed.MissionType.Value = type;
        peer.Send(changed);
    }

    [MissionCompletedHandler]
    public void OnMissionCompleted(byte ownerId, int missionId, MissionType type)
    {
        if (FindPeer(ownerId) is not { } peer)
            return;

        var completed = NetworkPool.GetOperation<MissionCompletedEvent>();
        completed.MissionId.Value = missionId;
        completed.MissionType.Value = type;
        peer.Send(completed);
    }

    private IClientPeer? FindPeer(byte ownerId)
    {
        var peer = Room.OwnerComponent.GetPeer(ownerId);
        if (peer == null)
            Log.Info("Cannot find peer for ownerId = " + ownerId);

        return peer;
    }
}
