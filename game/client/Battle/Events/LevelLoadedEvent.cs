using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The map scene has been loaded into the battle scene.</summary>
public sealed class LevelLoadedEvent : Event;
