/*
 * Keeps one view for each live collectable it could spawn, keyed by CollectableId. OnCreate
 * subscribes to the simulation and then passes the items that already exist through the same
 * handler, so early and late items take one path. Later callbacks add and remove views. OnStop
 * only blocks new views; removals go on until OnDestroy unsubscribes.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.Pools;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Collectables;
using Vek.Core.Logging;
using Vek.Simulation.Client;
using Vek.Simulation.Collectables;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.MapObjects.Collectables;

/// <summary>Creates a view for every collectable of the simulation and ends it when the item is gone.</summary>
public sealed class CollectablesController(ObjectFactory factory) : ILifecycleListener
{
    private readonly Dictionary<short, ICollectableBehavior> _behaviors = [];

    public bool IsStopped { get; private set; }

    /// <summary>A snapshot of the views.</summary>
    public List<ICollectableBehavior> Behaviors => [.. _behaviors.Values];

    public void OnCreate()
    {
        var simulation = OrvaneEngine.Instance;
        simulation.AddOnCollectableInstantiated(OnCollectableInstantiated);
        simulation.AddOnCollectableDestroyed(OnCollectableDestroyed);
        // These items appeared before the subscription, so they are handed to the handler
        // directly. They too get a sound and a CollectableCreatedEvent.
        simulation.GetCollectableItems().ForEach(OnCollectableInstantiated);
    }

    public void OnStop() => IsStopped = true;

    public void OnDestroy()
    {
        OrvaneEngine.Instance.RemoveOnCollectableInstantiated(OnCollectableInstantiated);
        OrvaneEngine.Instance.RemoveOnCollectableDestroyed(OnCollectableDestroyed);
        // Drops the references only: no CollectableDestroyedEvent is launched and OnCollected is
        // not called for the views that are left.
        _behaviors.Clear();
    }

    public void OnCollectableInstantiated(CollectableItem item)
    {
        if (IsStopped)
            return;

        // Spawn gives null for an item of no known kind. Nothing is stored then, so the later
        // destruction of that item ends quietly at the failed lookup.
        if (Spawn(item) is not { } behavior)
        {
            Log.Error($"Error: cant spawn collectable item.Config.ConfigId = {item.Config.ConfigId}");
            return;
        }

        // The view gets its item before it is stored and announced, so listeners of the event
        // receive one that is set up.
        behavior.Setup(item);
        _behaviors[item.CollectableId] = behavior;
        if (item.GetIsVehicleDrop())
            factory.SpawnResourceDropAudioEffect(item.Position.ToVector3());
        else
            factory.SpawnResourceSpawnAudioEffect(item.Position.ToVector3());
        new CollectableCreatedEvent(behavior).Launch();
    }

    public void OnCollectableDestroyed(CollectableItem item)
    {
        if (!_behaviors.TryGetValue(item.CollectableId, out var behavior))
            return;

        // Listeners are told before the view starts its collection, and the entry goes last, so
        // Behaviors still contains the view while they run.
        new CollectableDestroyedEvent(behavior).Launch();
        behavior.OnCollected();
        _behaviors.Remove(item.CollectableId);
    }

    private ICollectableBehavior? Spawn(CollectableItem item)
    {
        var (x, y) = (item.Position.x, item.Position.y);
        // The first match wins: the resource config id is tested before the flags, and a booster
        // before health.
        if (item.Config.ConfigId == OrvaneConfigurator.ResourceCollectableConfigId)
            return factory.SpawnResource(x, y);
        if (item.IsBooster)
            return factory.SpawnCollectableBooster(x, y);
        if (item.IsHealth)
            return factory.SpawnCollectableHealth(x, y);
        return item.IsPoints ? factory.SpawnCollectablePoints(x, y) : null;
    }
}
