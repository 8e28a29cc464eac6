/*
 * Maps a config type to up to five creator functions: for the entity, its reporter, control,
 * synchronizer and behaviour. SetCreator stores a function in the type's ManufactureData, and the
 * matching Create method calls it to build a new object. Creators are independent, so a type may
 * have only some of them; asking for a missing one logs an error and returns null.
 */
using Vek.Core.Logging;

namespace Vek.Simulation.Entities;

/// <summary>
/// Creates entities and their helper objects by exact config type. The game registers the factories; the last one registered wins.
/// </summary>
public sealed class EntityFactory
{
    /// <summary>
    /// Keys match exactly: a creator registered for a base config type is not found for a derived
    /// one.
    /// </summary>
    private readonly Dictionary<Type, ManufactureData> _manufactureData = [];

    /// <summary>
    /// The delegate's return type selects the overload, so a lambda returning a class that
    /// implements several of these interfaces needs a cast.
    /// </summary>
    public void SetCreator(Type configType, Func<IEntity> creator) => GetOrAdd(configType).EntityCreator = creator;

    public void SetCreator(Type configType, Func<IEntityReporter> creator) => GetOrAdd(configType).ReporterCreator = creator;

    public void SetCreator(Type configType, Func<IEntityControl> creator) => GetOrAdd(configType).ControlCreator = creator;

    public void SetCreator(Type configType, Func<IEntitySynchronizer> creator) => GetOrAdd(configType).SynchronizerCreator = creator;

    public void SetCreator(Type configType, Func<IEntityBehaviour> creator) => GetOrAdd(configType).BehaviourCreator = creator;

    public IEntity? CreateEntity(Type configType) => Create(GetOrAdd(configType).EntityCreator, "entity");

    public IEntityReporter? CreateReporter(Type configType) => Create(GetOrAdd(configType).ReporterCreator, "reproter");

    public IEntityControl? CreateControl(Type configType) => Create(GetOrAdd(configType).ControlCreator, "control");

    public IEntitySynchronizer? CreateSynchronizer(Type configType) => Create(GetOrAdd(configType).SynchronizerCreator, "synchronizer");

    public IEntityBehaviour? CreateBehaviour(Type configType) => Create(GetOrAdd(configType).BehaviourCreator, "behaviour");

    private static T? Create<T>(Func<T>? creator, string what)
        where T : class
    {
        if (creator == null)
            Log.Error("entity factory :: cannot create " + what);

        return creator?.Invoke();
    }

    /// <summary>
    /// Lookups add an empty entry for an unknown type too. This does no harm to a later SetCreator,
    /// which fills in that same entry.
    /// </summary>
    private ManufactureData GetOrAdd(Type configType)
    {
        if (!_manufactureData.TryGetValue(configType, out var data))
            _manufactureData.Add(configType, data = new ManufactureData());

        return data;
    }

    private sealed class ManufactureData
    {
        public Func<IEntity>? EntityCreator { get; set; }

        public Func<IEntityReporter>? ReporterCreator { get; set; }

        public Func<IEntityControl>? ControlCreator { get; set; }

        public Func<IEntitySynchronizer>? SynchronizerCreator { get; set; }

        public Func<IEntityBehaviour>? BehaviourCreator { get; set; }
    }
}
