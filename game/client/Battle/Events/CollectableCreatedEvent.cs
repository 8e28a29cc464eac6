using Grimtread.Client.Battle.MapObjects.Collectables;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The view of a collectable was set up.</summary>
public sealed class CollectableCreatedEvent(ICollectableBehavior behavior) : Event
{
    public ICollectableBehavior Behavior => behavior;
}
