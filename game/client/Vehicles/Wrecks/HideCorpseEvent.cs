using Vek.Core.Events;

namespace Grimtread.Client.Vehicles.Wrecks;

/// <summary>Asks every wreck to dissolve at once.</summary>
public sealed class HideCorpseEvent : Event;
