/*
 * Turns battle events into mission progress. A tracker subscribes itself on construction; its
 * handler then filters events by owner and conditions and passes an amount to the shared base,
 * which updates the mission and reports it to the counting system. Progress is stored in the
 * mission, not the tracker, and a mission with a death limit gets a second tracker that can block
 * further progress.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.KillRate;
using Grimtread.Model.Missions;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Damage;
using Vek.Simulation.World;

namespace Grimtread.Model.Unplaced;

/// <summary>Trackers that each count the progress of one player's mission during a battle.</summary>
public static class ObjectiveTracker
{
    public abstract class Base
    {
        private readonly RoomMissionCountingSystem _roomMissionCountingSystem;
        private readonly DieConditionTracker? _dieConditionTracker;

        protected Base(RoomMissionCountingSystem roomMissionCountingSystem, byte ownerId, Mission mission)
        {
            // Must be assigned before the handlers are attached, because World reads the game
            // world from it.
            _roomMissionCountingSystem = roomMissionCountingSystem;
            OwnerId = ownerId;
            Mission = mission;
            // If there are several death limits, the last one applies. Without one the field stays
            // null and deaths don't matter.
            if (mission.Conditions?.OfType<MissionConfig.Condition.Die>().LastOrDefault() is { } die)
                _dieConditionTracker = new DieConditionTracker(roomMissionCountingSystem, ownerId, mission, die.MaxDeathCount);

            // Runs before the body of any subclass constructor, so a handler must not depend on
            // state that is set there.
            World.AttachHandlers(this);
        }

        public byte OwnerId { get; }

        public int MissionId => Mission.MissionId;

        public int Counter => Mission.Counter;

        protected GameWorld World => _roomMissionCountingSystem.GameWorld;

        protected Mission Mission { get; }

        /// <summary>Advances the mission and reports it, unless it is already completed or has failed.</summary>
        protected void IncreaseAndSendCounter(int value)
        {
            // A null tracker makes the comparison false, so a mission without a death limit goes
            // on. For a failed mission the check may also send the failure notice.
            if (Mission.IsCompleted || _dieConditionTracker?.CheckDeathCounter() == false)
                return;

            // Caps the counter at its maximum: from 8 of 10, a value of 5 gives 10, not 13.
            Mission.Counter = Math.Min(Mission.MaxCounter, Mission.Counter + value);
            _roomMissionCountingSystem.OnMissionCounterChanged(OwnerId, MissionId, Counter, Mission.Type);
            // The counter is reported before completion, so the receiver first sees the full count
            // and then the completed mission.
            if (Counter < Mission.MaxCounter)
                return;

            // Set before the report, so that a handler which runs during it already finds the
            // mission completed and can't advance it again.
            Mission.IsCompleted = true;
            _roomMissionCountingSystem.OnMissionCompleted(OwnerId, MissionId, Mission.Type);
        }
    }

    /// <summary>Counts destroyed vehicles, or bases if the mission targets them.</summary>
    public sealed class Kill(RoomMissionCountingSystem system, byte ownerId, Mission mission) : Base(system, ownerId, mission)
    {
        [CharacterDestroyedHandler]
        public void OnCharacterDestroyed(Character character)
        {
            // Compares the killer, not the owner of the destroyed character.
            if (character.GetKiller(World) != OwnerId)
                return;

            // A base counts here only if the mission names Radar as its target, because the
            // default passed in is false. Other characters don't count.
            var counts = character switch
            {
                Vehicle vehicle => MissionConditions.CheckEnemyVehicleConditions(Mission, vehicle),
                Radar => MissionConditions.CheckEnemyRadarConditions(Mission, character, radarAccepted: false),
                _ => false,
            };
            if (counts)
                IncreaseAndSendCounter(1);
        }
    }

    public sealed class DealDamage(RoomMissionCountingSystem system, byte ownerId, Mission mission) : Base(system, ownerId, mission)
    {
        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo damageInfo)
        {
            // Never report a counter that is still 0: a client takes that as a failed mission.
            if (Mission.IsCompleted || damageInfo.DamagerOwnerId != OwnerId || damageInfo.Damage == 0)
                return;

            // Unlike kills, damage to a base counts by default, unless a target condition names
            // something other than Radar. Chests never count, and remaining characters need only
            // meet the damage condition.
            var counts = damageInfo.Victim switch
            {
                Vehicle vehicle => MissionConditions.CheckEnemyVehicleConditions(Mission, vehicle),
                Radar radar => MissionConditions.CheckEnemyRadarConditions(Mission, radar, radarAccepted: true),
                Chest => false,
                var other => MissionConditions.CheckDamageWayConditionOnly(Mission, other),
            };
            // Adds the damage itself, so a hit of 120 advances the mission by 120 up to its
            // maximum.
            if (counts)
                IncreaseAndSendCounter(damageInfo.Damage);
        }
    }

    public sealed class Win(RoomMissionCountingSystem system, byte ownerId, Mission mission) : Base(system, ownerId, mission)
    {
        [OpponentResultReadyHandler]
        public void OnOpponentResultReady(OpponentResult result)
        {
            // Each winning result of this owner counts once.
            if (result.OwnerId == OwnerId && result.IsWinner)
                IncreaseAndSendCounter(1);
        }
    }

    public sealed class GetMetal(RoomMissionCountingSystem system, byte ownerId, Mission mission) : Base(system, ownerId, mission)
    {
        [CollectableCollectedHandler]
        public void OnCollectableCollected(CollectableItem item)
        {
            // Adds 1 per collected item, whatever the item is or is worth.
            if (item.CollectorOwnerId == OwnerId)
                IncreaseAndSendCounter(1);
        }
    }

    public sealed class GetTrophies(RoomMissionCountingSystem system, byte ownerId, Mission mission) : Base(system, ownerId, mission)
    {
        [OpponentResultReadyHandler]
        public void OnOpponentResultReady(OpponentResult result)
        {
            // Adds the number of trophies won, so a gain of 8 counts as 8. Losses and unchanged
            // results are skipped, which keeps the counter from falling.
            if (result.OwnerId == OwnerId && result.TrophyChanged > 0)
                IncreaseAndSendCounter(result.TrophyChanged);
        }
    }
}
