using Vek.Core.Events;

namespace Grimtread.Client.Bots;

/// <summary>Releases the bots that wait for the end of the wave tutorial's first hints.</summary>
public sealed class StartBotsEvent : Event;
