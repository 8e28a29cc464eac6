namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>An empty lifecycle listener for a map's animals; no map has any.</summary>
public sealed class AnimalsController : ILifecycleListener;
