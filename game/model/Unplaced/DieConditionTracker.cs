/*
 * Counts the deaths of one player's vehicle towards a mission's limit and reports the failure
 * once. The constructor subscribes the tracker to the game world, after which each destroyed
 * vehicle arrives in the handler. The count lives in the mission, while the flag for the sent
 * notification belongs to this tracker.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Missions;

namespace Grimtread.Model.Unplaced;

/// <summary>Fails a mission when its player dies more often than it allows.</summary>
public sealed class DieConditionTracker
{
    private readonly RoomMissionCountingSystem _roomMissionCountingSystem;
    private readonly byte _ownerId;
    private readonly Mission _mission;
    private readonly int _maxDeathCount;
    private bool _failedNotificationSent;

    public DieConditionTracker(RoomMissionCountingSystem roomMissionCountingSystem, byte ownerId, Mission mission, int maxDeathCount)
    {
        _roomMissionCountingSystem = roomMissionCountingSystem;
        _ownerId = ownerId;
        _mission = mission;
        _maxDeathCount = maxDeathCount;
        roomMissionCountingSystem.GameWorld.AttachHandlers(this);
    }

    /// <summary>Returns false once the mission has failed. The first such call notifies the player.</summary>
    public bool CheckDeathCounter()
    {
        // The limit itself is still allowed: with a maximum of 2, counts 0 to 2 pass and the third
        // death fails.
        if (_mission.DeathCounter <= _maxDeathCount)
            return true;

        if (!_failedNotificationSent)
        {
            _failedNotificationSent = true;
            // A counter of 0 is what tells the receiver that the mission has failed.
            _roomMissionCountingSystem.OnMissionCounterChanged(_ownerId, _mission.MissionId, 0, _mission.Type);
        }

        return false;
    }

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        // Once the mission is completed or failed, further deaths no longer raise the count.
        if (vehicle.OwnerId != _ownerId || _mission.IsCompleted || !CheckDeathCounter())
            return;

        _mission.DeathCounter++;
        _roomMissionCountingSystem.OnMissionDeathCounterChanged(_ownerId, _mission.MissionId, _mission.DeathCounter, _mission.Type);
        // Checks again after the increase, so the death that exceeds the limit reports the failure
        // at once.
        CheckDeathCounter();
    }
}
