using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Configurations;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>The game's own kinds of objects as this client knows them. They stay until the battle is over.</summary>
public sealed class EntityManager : BaseManager<EntityManager>
{
    private readonly EntityConfigStorage _configStorage = new();
    private readonly OrderedDictionary<short, IEntity> _entities = [];
    private readonly Dictionary<short, IEntitySynchronizer> _synchronizers = [];
    private readonly OrderedDictionary<short, IEntityBehaviour> _behaviours = [];

    public EntityManager()
    {
        _ = new NetworkEventObserver<GameInfoEvent>(OnGameInfo);
        _ = new NetworkEventObserver<BattleConfigurationEvent>(OnBattleConfiguration);
    }

    /// <summary>The game registers its kinds here, as it does with a server's world.</summary>
    public EntityFactory Factory { get; } = new();

    public IEntity? GetEntity(Func<IEntity, bool> predicate) => _entities.Values.FirstOrDefault(predicate);

    /// <summary>A list of its own on each call.</summary>
    public List<IEntity> GetEntities(Func<IEntity, bool> predicate) => [.. _entities.Values.Where(predicate)];

    public IEntityBehaviour? GetBehaviour(Func<IEntityBehaviour, bool> predicate) => _behaviours.Values.FirstOrDefault(predicate);

    /// <summary>A list of its own on each call.</summary>
    public List<IEntityBehaviour> GetBehaviours(Func<IEntityBehaviour, bool> predicate) => [.. _behaviours.Values.Where(predicate)];

    public void Clear()
    {
        _entities.Clear();
        _synchronizers.Clear();
        _behaviours.Clear();
        _configStorage.Reset();
    }

    private void OnBattleConfiguration(BattleConfigurationEvent e)
    {
        _configStorage.Reset();
        _configStorage.Deserialize(e.EntityConfigStorage.Value);

        // It stands for the whole configuration, which the other managers read from the same event.
        new SendRequestTask(NetworkPool.GetOperation<ConfirmConfigRequest>()).Launch();
    }

    private void OnGameInfo(GameInfoEvent e)
    {
        foreach (var info in e.Entities.Params)
        {
            if (_synchronizers.TryGetValue(info.EntityId.Value, out var synchronizer))
                synchronizer.UpdateInfo(info, e.Timestamp.Value);
            else
                Create(info, e.Timestamp.Value);
        }
    }

    private void Create(EntityParam info, long timestamp)
    {
        if (_configStorage.GetConfig(info.EntityConfigId.ValueOrDefault)?.GetType() is not { } configType)
        {
            Log.Error("entity manager :: unknown entity config id = " + info.EntityConfigId.ValueOrDefault);
            return;
        }

        if (Factory.CreateEntity(configType) is not { } entity || Factory.CreateSynchronizer(configType) is not { } synchronizer)
            return;

        var entityId = info.EntityId.Value;
        entity.EntityId = entityId;
        entity.EntityConfigId = info.EntityConfigId.Value;
        _entities.Add(entityId, entity);

        synchronizer.Init(entity);
        _synchronizers.Add(entityId, synchronizer);
        synchronizer.UpdateInfo(info, timestamp);

        if (Factory.CreateBehaviour(configType) is not { } behaviour)
            return;

        behaviour.Entity = entity;
        _behaviours.Add(entityId, behaviour);
    }
}
