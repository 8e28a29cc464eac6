namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>The listener slot for a map's animals. No map has any.</summary>
public sealed class AnimalsController : ILifecycleListener;
