using Grimtread.Model.Battle.Entities;
using Grimtread.Model.Messages;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Grimtread.Model.Tests.Battle.Entities;

public sealed class EntityConfiguratorTests
{
    [Fact]
    public void A_kind_of_object_lives_in_the_world_and_is_seen_where_there_is_a_client()
    {
        using var battle = new TestBattle();
        var factory = battle.World.EntitySystem.Factory;
        EntityConfigurator.Add<BeaconConfig, Beacon, EntityReporter, BeaconControl, BeaconSynchronizer>(
            factory, views => views.SpawnGameModifier(GameModifier.ItemRage));

        var beacon = Assert.IsType<Beacon>(battle.World.EntitySystem.CreateEntity(new BeaconConfig()));
        battle.Tick(2);

        Assert.Equal((9, 2), (beacon.EntityConfigId, beacon.Updates));
        Assert.IsType<EntityReporter>(factory.CreateReporter(typeof(BeaconConfig)));
        Assert.IsType<BeaconSynchronizer>(factory.CreateSynchronizer(typeof(BeaconConfig)));
        Assert.Throws<InvalidOperationException>(() => factory.CreateBehaviour(typeof(BeaconConfig)));

        EntityConfigurator.Views = new Scene();
        Assert.Equal(GameModifier.ItemRage, ((View)factory.CreateBehaviour(typeof(BeaconConfig))!).Modifier);
        EntityConfigurator.Views = null;
    }

    private sealed class BeaconConfig : BaseEntityConfig
    {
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
