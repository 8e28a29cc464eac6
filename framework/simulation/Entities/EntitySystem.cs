/*
 * Creates a world's entities, updates them every tick and removes destroyed ones. CreateEntity
 * asks the factory for an entity and its control, links the two through Init, and stores them as a
 * pair under a new ID. DestroyEntity only queues; Update empties that queue first and then runs
 * the remaining controls in creation order. Init must run before the first CreateEntity, because
 * each control receives the stored world.
 */
using Vek.Core.Logging;
using Vek.Simulation.Configurations;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Entities;

/// <summary>Owns the entities of a world. A destroyed entity is removed on the next tick, and its ID is never reused.</summary>
public sealed class EntitySystem : IGameWorldSystem
{
    /// <summary>
    /// The highest ID handed out. The counter starts at 0 and is raised before use, so IDs run from
    /// 1 to 32765.
    /// </summary>
    private const short LastId = 32765;

    /// <summary>
    /// Keeps creation order and allows access by index, so Update can keep looping while a control
    /// adds entities.
    /// </summary>
    private readonly OrderedDictionary<short, (IEntity Entity, IEntityControl Control)> _entities = [];
    private readonly List<IEntity> _entitiesToDestroy = [];
    private GameWorld _gameWorld = null!;
    private short _entityIdCounter;

    public event Action<IEntity>? OnEntityCreated;

    public event Action<IEntity>? OnEntityDestroyed;

    public EntityConfigStorage ConfigStorage { get; } = new();

    /// <summary>The entity factory. The game registers its types here before creating entities.</summary>
    public EntityFactory Factory { get; } = new();

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    /// <summary>
    /// Lets handler methods marked with these attributes subscribe to the two events.
    /// </summary>
    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<EntityCreatedHandlerAttribute, Action<IEntity>>(handler => OnEntityCreated += handler),
        HandlerInfo.Create<EntityDestroyedHandlerAttribute, Action<IEntity>>(handler => OnEntityDestroyed += handler),
    ];

    /// <summary>Creates an entity. Returns null if its config type is not registered.</summary>
    public IEntity? CreateEntity(BaseEntityConfig config)
    {
        var configType = config.GetType();
        if (Factory.CreateEntity(configType) is not { } entity)
        {
            Log.Error("entity system :: cannot create entity for config = " + configType.Name);
            return null;
        }

        // Checked before the increment, so the counter can't overflow into negative IDs.
        if (_entityIdCounter == LastId)
            throw new InvalidOperationException("All ids are already occupied");

        entity.EntityId = ++_entityIdCounter;
        entity.EntityConfigId = config.EntityConfigId;
        // A failure here still uses up the ID, but the entity is never stored or announced.
        if (Factory.CreateControl(configType) is not { } control)
        {
            Log.Error("entity system :: cannot create control for config = " + configType.Name);
            return null;
        }

        // Init runs before the entity is stored, so GetEntityControl can't find it yet; creation
        // handlers can.
        control.Init(_gameWorld, entity);
        _entities.Add(entity.EntityId, (entity, control));
        OnEntityCreated?.Invoke(entity);
        return entity;
    }

    /// <summary>
    /// Null for an unknown ID, since the default pair has a null control.
    /// </summary>
    public IEntityControl? GetEntityControl(short entityId) => _entities.GetValueOrDefault(entityId).Control;

    public void DestroyEntity(short entityId)
    {
        if (_entities.TryGetValue(entityId, out var found))
            _entitiesToDestroy.Add(found.Entity);
        else
            Log.Error("entity system :: cannot destroy, cannot find entity with id = " + entityId);
    }

    [WorldUpdateHandler]
    public void Update(float deltaTime)
    {
        for (var i = 0; i < _entitiesToDestroy.Count; i++) // grows when a handler destroys another one
        {
            if (_entities.Remove(_entitiesToDestroy[i].EntityId)) // it may have been destroyed twice
                OnEntityDestroyed?.Invoke(_entitiesToDestroy[i]);
        }

        _entitiesToDestroy.Clear();
        // The count is taken once, so an entity created by a control during this loop gets its
        // first update on the next tick.
        for (int i = 0, count = _entities.Count; i < count; i++)
            _entities.GetAt(i).Value.Control.Update(deltaTime);
    }
}
