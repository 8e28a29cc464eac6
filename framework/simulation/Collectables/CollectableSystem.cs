/*
 * Creates collectables, advances their pickup countdowns and announces their creation and removal.
 * CreateCollectable wraps each item in a CollectableControl, which marks the item once somebody
 * has collected it. Update first removes the items marked earlier and raises their events, then
 * advances the remaining controls. An item claimed during update 10 is therefore still listed
 * until update 11. Init must run before the first item is created, since the control reads the
 * world in its constructor.
 */
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Collectables;

/// <summary>Owns the collectables of a world. An item is removed only by being picked up, one tick later.</summary>
public sealed class CollectableSystem : IGameWorldSystem
{
    private readonly List<CollectableControl> _controls = [];
    private GameWorld _world = null!;
    private short _collectableCounter;

    public event Action<CollectableItem>? OnCollectableCreated;

    public event Action<CollectableItem>? OnCollectableCollected;

    public event Action<CollectableItem>? OnCollectableDestroyed;

    /// <summary>The current items, as a new list on each access.</summary>
    public List<CollectableItem> Collectables => _controls.ConvertAll(static control => control.Item);

    public void Init(GameWorld gameWorld) => _world = gameWorld;

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<CollectableCreatedHandlerAttribute, Action<CollectableItem>>(
            handler => OnCollectableCreated += handler),
        HandlerInfo.Create<CollectableCollectedHandlerAttribute, Action<CollectableItem>>(
            handler => OnCollectableCollected += handler),
        HandlerInfo.Create<CollectableDestroyedHandlerAttribute, Action<CollectableItem>>(
            handler => OnCollectableDestroyed += handler),
    ];

    public CollectableItem CreateCollectable(Vector2 position, CollectableConfig config, string? userData)
    {
        var item = new CollectableItem(++_collectableCounter, config) { Position = position, UserData = userData };
        // The control is added before the event is raised, so handlers already find the item in
        // Collectables.
        _controls.Add(new CollectableControl(_world, item));
        OnCollectableCreated?.Invoke(item);
        return item;
    }

    [WorldUpdateHandler]
    public void Update(float delta)
    {
        // Going backwards keeps removal from skipping anything: an element that moves into the
        // freed slot comes from a higher index and has already been checked.
        for (var i = _controls.Count - 1; i >= 0; i--)
        {
            var item = _controls[i].Item;
            if (!item.IsCollected)
                continue;

            _controls.FastRemoveAtIndex(i);
            // The item is out of the list by now, but still holds its collector's IDs for the
            // handlers to read.
            OnCollectableCollected?.Invoke(item);
            OnCollectableDestroyed?.Invoke(item);
        }

        foreach (var control in _controls)
            control.Update(delta);
    }
}
