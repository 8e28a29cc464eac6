using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The hero's vehicle has drifted too far from its position on the server.</summary>
public sealed class BadConnectionEvent : Event;
