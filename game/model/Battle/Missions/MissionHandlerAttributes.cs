namespace Grimtread.Model.Battle.Missions;

/// <summary><c>void (byte ownerId, int missionId, int counter, MissionType type)</c>: a counter that falls to 0 means failure.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MissionCounterChangedHandlerAttribute : Attribute;

/// <summary><c>void (byte ownerId, int missionId, int deathCounter, MissionType type)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MissionDeathCounterChangedHandlerAttribute : Attribute;

/// <summary><c>void (byte ownerId, int missionId, MissionType type)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MissionCompletedHandlerAttribute : Attribute;

/// <summary><c>void (OpponentResult result)</c>: one participant's result is final.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OpponentResultReadyHandlerAttribute : Attribute;
