using Vek.Simulation.Collectables;

namespace Grimtread.Client.Battle.MapObjects.Collectables;

/// <summary>The view of an item that can be picked up.</summary>
public interface ICollectableBehavior
{
    void Setup(CollectableItem item);

    /// <summary>Called when the simulation has removed the item.</summary>
    void OnCollected();
}
