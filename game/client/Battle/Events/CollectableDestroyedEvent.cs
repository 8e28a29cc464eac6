using Grimtread.Client.Battle.MapObjects.Collectables;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>A collectable has left the simulation; its view is about to vanish.</summary>
public sealed class CollectableDestroyedEvent(ICollectableBehavior behavior) : Event
{
    public ICollectableBehavior Behavior => behavior;
}
