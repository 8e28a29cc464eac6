using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>A character has picked up a collectable.</summary>
public sealed class CollectableEvent(int characterId) : Event
{
    public int CharacterId => characterId;
}
