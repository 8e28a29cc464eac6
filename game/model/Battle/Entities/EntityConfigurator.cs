using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Battle.Modifiers;
using Grimtread.Model.Modifiers;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.Entities;

/// <summary>Registers the game's entity types with the simulation, both for a room's world and for a client's copy of it.</summary>
public static class EntityConfigurator
{
    /// <summary>The factory of the entities' views. The client sets it at start-up; a server never uses it.</summary>
    public static IBattleViewFactory? Views { get; set; }

    /// <summary>Registers all entity types. Calling it again is harmless.</summary>
    public static void Configurate(EntityFactory factory)
    {
        Add<ControlPointConfig, ControlPoint, ControlPointReporter, ControlPointControl, ControlPointSynchronizer>(
            factory, views => views.SpawnControlPoint());
        Add<DeathAreaConfig, DeathArea, DeathAreaReporter, DeathAreaControl, DeathAreaSynchronizer>(
            factory, views => views.SpawnDeathArea());
        AddItem<GameModifierConfig.Acceleration, AccelerationItem, AccelerationControl>(factory, GameModifier.ItemAcceleration);
        AddItem<GameModifierConfig.Charging, ChargingItem, ChargingControl>(factory, GameModifier.ItemCharging);
        AddItem<GameModifierConfig.Healing, HealingItem, HealingControl>(factory, GameModifier.ItemHealing);
        AddItem<GameModifierConfig.Rage, RageItem, RageControl>(factory, GameModifier.ItemRage);
    }

    /// <summary>Registers the entity type that a config class stands for.</summary>
    /// <param name="show">Creates the entity's view.</param>
    public static void Add<TConfig, TEntity, TReporter, TControl, TSynchronizer>(
        EntityFactory factory, Func<IBattleViewFactory, IEntityBehaviour> show)
        where TConfig : BaseEntityConfig
        where TEntity : IEntity, new()
        where TReporter : IEntityReporter, new()
        where TControl : IEntityControl, new()
        where TSynchronizer : IEntitySynchronizer, new()
    {
        var kind = typeof(TConfig);
        factory.SetCreator(kind, IEntity () => new TEntity());
        factory.SetCreator(kind, IEntityReporter () => new TReporter());
        factory.SetCreator(kind, IEntityControl () => new TControl());
        factory.SetCreator(kind, IEntitySynchronizer () => new TSynchronizer());
        factory.SetCreator(kind, IEntityBehaviour () => show(Views ?? throw new InvalidOperationException("Entity views are not set.")));
    }

    private static void AddItem<TConfig, TItem, TControl>(EntityFactory factory, GameModifier gameModifier)
        where TConfig : GameModifierConfig.Item
        where TItem : GameModifierItem, new()
        where TControl : GameModifierItemControl, new() =>
        Add<TConfig, TItem, GameModifierItemReporter, TControl, GameModifierItemSynchronizer>(
            factory, views => views.SpawnGameModifier(gameModifier));
}
