using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The server has sent new scores.</summary>
public sealed class ScoreChangedEvent : Event;
