namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>An empty lifecycle listener: the battle room counts mission progress by itself.</summary>
public sealed class RoomMissionCountingController : ILifecycleListener;
