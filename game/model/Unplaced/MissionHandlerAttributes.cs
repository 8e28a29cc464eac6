
namespace Grimtread.Model.Unplaced;

/// <summary>
/// Marks a method <c>(byte ownerId, int missionId, int counter, MissionType type)</c> that runs when a mission counter changes; a counter
/// that falls to 0 means failure.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MissionCounterChangedHandlerAttribute : Attribute;

/// <summary>
/// Marks a method <c>(byte ownerId, int missionId, int deathCounter, MissionType type)</c> that runs when the owner's death count in a
/// mission has changed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MissionDeathCounterChangedHandlerAttribute : Attribute;

/// <summary>
/// Marks a method <c>(byte ownerId, int missionId, MissionType type)</c> that runs when the owner has completed a mission.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MissionCompletedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(OpponentResult result)</c> that runs when one participant's result is final.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OpponentResultReadyHandlerAttribute : Attribute;
