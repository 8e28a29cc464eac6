/*
 * Creates and updates the entities whose types the game registers in Factory.
 * BattleConfigurationEvent fills the config storage; after that, each entity in a GameInfoEvent
 * first loses its outdated properties, then goes to its synchronizer or, if its ID is new, to
 * Create. The dictionaries share the entity ID as key, and an entity has a synchronizer but not
 * necessarily a view. GameInfoEvent is observed here directly, not passed on by GameplayManager.
 */
using System.Runtime.InteropServices;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Configurations;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>The client's game-defined entities. They are kept until the battle ends.</summary>
public sealed class EntityManager : BaseManager<EntityManager>
{
    private readonly EntityConfigStorage _configStorage = new();
    private readonly OrderedDictionary<short, IEntity> _entities = [];
    private readonly Dictionary<short, IEntitySynchronizer> _synchronizers = [];
    private readonly OrderedDictionary<short, IEntityBehaviour> _behaviours = [];
    /// <summary>
    /// The newest timestamp is kept per property, not per entity, so a late event can still supply
    /// a property that no newer event contained.
    /// </summary>
    private readonly Dictionary<(short EntityId, byte Property), long> _propertyTimestamps = [];

    public EntityManager()
    {
        _ = new NetworkEventObserver<GameInfoEvent>(OnGameInfo);
        _ = new NetworkEventObserver<BattleConfigurationEvent>(OnBattleConfiguration);
    }

    /// <summary>The entity factory, where the game registers its types as it does on the server.</summary>
    public EntityFactory Factory { get; } = new();

    /// <summary>
    /// Returns the earliest created match, because the dictionary enumerates in insertion order.
    /// </summary>
    public IEntity? GetEntity(Func<IEntity, bool> predicate) => _entities.Values.FirstOrDefault(predicate);

    /// <summary>Returns a new list of the matching entities.</summary>
    public List<IEntity> GetEntities(Func<IEntity, bool> predicate) => [.. _entities.Values.Where(predicate)];

    public IEntityBehaviour? GetBehaviour(Func<IEntityBehaviour, bool> predicate) => _behaviours.Values.FirstOrDefault(predicate);

    /// <summary>Returns a new list of the matching entity views.</summary>
    public List<IEntityBehaviour> GetBehaviours(Func<IEntityBehaviour, bool> predicate) => [.. _behaviours.Values.Where(predicate)];

    public void Clear()
    {
        _entities.Clear();
        _synchronizers.Clear();
        _behaviours.Clear();
        // Timestamps go with the entities: if 500 stayed behind for a reused ID, that property's
        // update at 480 would be dropped.
        _propertyTimestamps.Clear();
        _configStorage.Reset();
    }

    private void OnBattleConfiguration(BattleConfigurationEvent e)
    {
        _configStorage.Reset();
        _configStorage.Deserialize(e.EntityConfigStorage.Value);

        // Confirms the whole config, including the parts that the other managers read from this event.
        new SendRequestTask(NetworkPool.GetOperation<ConfirmConfigRequest>()).Launch();
    }

    private void OnGameInfo(GameInfoEvent e)
    {
        foreach (var info in e.Entities.Params)
        {
            RemoveOutdated(info, e.Timestamp.Value);
            if (_synchronizers.TryGetValue(info.EntityId.Value, out var synchronizer))
                synchronizer.UpdateInfo(info, e.Timestamp.Value);
            else
                Create(info, e.Timestamp.Value);
        }
    }

    // An event that had to be resent arrives after newer ones.
    private void RemoveOutdated(EntityParam info, long timestamp)
    {
        foreach (var (property, _) in info.Properties.Value)
        {
            // A missing entry is added as 0, so a property's first value passes. With the newest
            // at 500, a value from 480 is removed and one from 500 stays. The ref points into the
            // dictionary, so add nothing to _propertyTimestamps while it is in use.
            ref var newest = ref CollectionsMarshal.GetValueRefOrAddDefault(_propertyTimestamps, (info.EntityId.Value, property), out _);
            if (timestamp < newest)
                info.Properties.Value.Remove(property);
            else
                newest = timestamp;
        }
    }

    private void Create(EntityParam info, long timestamp)
    {
        if (_configStorage.GetConfig(info.EntityConfigId.ValueOrDefault)?.GetType() is not { } configType)
        {
            Log.Error("entity manager :: unknown entity config id = " + info.EntityConfigId.ValueOrDefault);
            return;
        }

        // Both are required and checked before anything is stored, so a failure leaves the ID
        // unregistered and the next update tries Create again.
        if (Factory.CreateEntity(configType) is not { } entity || Factory.CreateSynchronizer(configType) is not { } synchronizer)
            return;

        var entityId = info.EntityId.Value;
        entity.EntityId = entityId;
        entity.EntityConfigId = info.EntityConfigId.Value;
        _entities.Add(entityId, entity);

        // The synchronizer needs its entity before UpdateInfo can apply the first values.
        synchronizer.Init(entity);
        _synchronizers.Add(entityId, synchronizer);
        synchronizer.UpdateInfo(info, timestamp);

        // The view is optional: without one the entity stays registered and keeps receiving
        // updates.
        if (Factory.CreateBehaviour(configType) is not { } behaviour)
            return;

        // Assigned after the first UpdateInfo, so the view doesn't get an entity that is still
        // waiting for its initial update.
        behaviour.Entity = entity;
        _behaviours.Add(entityId, behaviour);
    }
}
