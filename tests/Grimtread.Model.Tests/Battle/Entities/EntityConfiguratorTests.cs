/*
 * Checks how entity types are registered, both for the simulation and for client views. The first
 * test registers a private Beacon type with its control, reporter, synchronizer and view callback,
 * then asks the factory for each part. The second runs the real registration and sends configs
 * through serialization, as between a room and a client. EntityConfigurator.Views is static, so
 * the first test sets it back to null when done.
 */
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Battle.Entities;
using Grimtread.Model.Modifiers;
using Vek.Simulation.Configurations;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Grimtread.Model.Tests.Battle.Entities;

public sealed class EntityConfiguratorTests
{
    [Fact]
    public void An_entity_type_is_simulated_in_the_world_and_gets_a_view_on_clients()
    {
        using var battle = new TestBattle();
        var factory = battle.World.EntitySystem.Factory;
        EntityConfigurator.Add<BeaconConfig, Beacon, EntityReporter, BeaconControl, BeaconSynchronizer>(
            factory, views => views.SpawnGameModifier(GameModifier.ItemRage));

        var beacon = Assert.IsType<Beacon>(battle.World.EntitySystem.CreateEntity(new BeaconConfig()));
        // The battle is not started, yet two ticks give two updates: the entity's control runs
        // with the world and does not wait for the battle.
        battle.Tick(2);

        Assert.Equal((9, 2), (beacon.EntityConfigId, beacon.Updates));
        Assert.IsType<EntityReporter>(factory.CreateReporter(typeof(BeaconConfig)));
        Assert.IsType<BeaconSynchronizer>(factory.CreateSynchronizer(typeof(BeaconConfig)));
        // While no view factory is set, as in a simulation without graphics, asking for a view
        // throws.
        Assert.Throws<InvalidOperationException>(() => factory.CreateBehaviour(typeof(BeaconConfig)));

        EntityConfigurator.Views = new Scene();
        // The modifier comes back through the callback given to Add, which proves that the
        // callback ran against the Scene assigned above.
        Assert.Equal(GameModifier.ItemRage, ((View)factory.CreateBehaviour(typeof(BeaconConfig))!).Modifier);
        EntityConfigurator.Views = null;
    }

    [Fact]
    public void Clients_register_every_entity_type_that_a_room_can_create()
    {
        BaseEntityConfig[] kinds =
        [
            new DeathAreaConfig(), new ControlPointConfig(), new GameModifierConfig.Acceleration(), new GameModifierConfig.Charging(),
            new GameModifierConfig.Healing(), new GameModifierConfig.Rage(),
        ];
        // Two separate storages make sure that a config found in the receiving one came out of the
        // serialized data.
        var (sent, received, factory) = (new EntityConfigStorage(), new EntityConfigStorage(), new EntityFactory());
        foreach (var kind in kinds)
            sent.AddConfig(kind.EntityConfigId, kind);

        EntityConfigurator.Configurate(factory);
        Assert.True(received.Deserialize(sent.Serialize()!));
        foreach (var kind in kinds)
        {
            var config = received.GetConfig(kind.EntityConfigId)!;
            Assert.Equal((kind.GetType(), kind.EntityConfigId), (config.GetType(), config.EntityConfigId));

            // The null-forgiving operators check nothing at run time; a type without a registered
            // reporter or synchronizer would return null or throw, and either way fail the test at
            // Init.
            var entity = factory.CreateEntity(config.GetType())!;
            factory.CreateReporter(config.GetType())!.Init(entity);
            factory.CreateSynchronizer(config.GetType())!.Init(entity);
        }
    }

    private sealed class BeaconConfig : BaseEntityConfig
    {
        /// <summary>
        /// The id 9 is expected on the created Beacon, which shows that creation copies it from the
        /// config.
        /// </summary>
        public override int EntityConfigId { get; set; } = 9;
    }

    private sealed class Beacon : IEntity
    {
        public short EntityId { get; set; }

        public int EntityConfigId { get; set; }

        public int Updates { get; set; }
    }

    private sealed class BeaconControl : IEntityControl
    {
        /// <summary>
        /// Set by Init, which has to run before the first Update.
        /// </summary>
        private Beacon _beacon = null!;

        public void Init(GameWorld gameWorld, IEntity entity) => _beacon = (Beacon)entity;

        public void Update(float dt) => _beacon.Updates++;
    }

    private sealed class BeaconSynchronizer : IEntitySynchronizer
    {
        public void Init(IEntity entity)
        {
        }

        public void UpdateInfo(EntityParam entityParam, long timestamp)
        {
        }
    }

    /// <summary>
    /// Remembers the modifier it was spawned for, so that a test can tell which spawn method was
    /// called and with what.
    /// </summary>
    private sealed class View(GameModifier modifier) : IEntityBehaviour
    {
        public IEntity Entity { get; set; } = null!;

        public GameModifier Modifier => modifier;
    }

    private sealed class Scene : IBattleViewFactory
    {
        public IEntityBehaviour SpawnControlPoint() => new View(GameModifier.Undefined);

        public IEntityBehaviour SpawnDeathArea() => new View(GameModifier.Undefined);

        public IEntityBehaviour SpawnGameModifier(GameModifier gameModifier) => new View(gameModifier);
    }
}
