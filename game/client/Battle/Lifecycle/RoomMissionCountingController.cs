namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>The listener slot for mission counting, which the battle room does by itself.</summary>
public sealed class RoomMissionCountingController : ILifecycleListener;
