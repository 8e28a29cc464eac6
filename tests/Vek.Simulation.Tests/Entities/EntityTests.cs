/*
 * Checks the life of game-defined entities, using the sample Flag kind, from creation through
 * updates to removal, and how their changes are reported. The constructor registers the Flag
 * creators with the factory of the battle's entity system, which must happen before an entity is
 * created. Some tests drive the system through battle ticks, while the reporter test calls a
 * reporter by hand without ticking.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Entities;
using Vek.Simulation.Tests.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Entities;

public sealed class EntityTests : IDisposable
{
    private readonly Battlefield _battle = new();
    private readonly EntitySystem _system;

    public EntityTests()
    {
        _system = _battle.World.EntitySystem;
        Flag.Register(_system.Factory);
    }

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void An_entity_is_updated_by_its_control_and_removed_the_tick_after_its_end()
    {
        using var log = new LogCapture();
        var destroyed = new List<int>();
        // Destroying entity 3 from inside the event for entity 1 checks that the system accepts
        // further removals while it is carrying one out.
        _system.OnEntityDestroyed += entity =>
        {
            destroyed.Add(entity.EntityId);
            if (entity.EntityId == 1)
                _system.DestroyEntity(3); // falls with it
        };
        var flags = Enumerable.Range(0, 3).Select(_ => (Flag)_system.CreateEntity(new FlagConfig { EntityConfigId = 12 })!).ToArray();
        Assert.Equal([(1, 12), (2, 12), (3, 12)], flags.Select(flag => ((int)flag.EntityId, flag.EntityConfigId)));

        _battle.Tick();
        // Destruction is only requested here: the control stays available until the next tick, and
        // the repeated request must neither log an error nor raise a second event.
        _system.DestroyEntity(1);
        _system.DestroyEntity(1);
        Assert.NotNull(_system.GetEntityControl(1));
        _battle.Tick();

        Assert.Equal([1, 3], destroyed);
        // Removal comes before the updates of a tick: flags 1 and 3 keep the count from the first
        // tick, while flag 2 is updated twice.
        Assert.Equal([1, 2, 1], flags.Select(flag => flag.Ticks));
        Assert.Null(_system.GetEntityControl(1));
        Assert.Empty(log.Errors);

        _system.DestroyEntity(1);
        Assert.EndsWith("entity system :: cannot destroy, cannot find entity with id = 1", Assert.Single(log.Errors));
    }

    [Fact]
    public void A_kind_that_the_game_has_not_registered_is_refused()
    {
        using var log = new LogCapture();

        Assert.Null(_system.CreateEntity(new UnknownConfig()));
        Assert.Null(_system.Factory.CreateReporter(typeof(UnknownConfig)));

        // Each line is cut at its first "entity", so whatever the log puts before the message does
        // not matter. The order shows that the factory logs first and the system after it.
        Assert.Equal(
            [
                "entity factory :: cannot create entity",
                "entity system :: cannot create entity for config = UnknownConfig",
                "entity factory :: cannot create reproter",
            ],
            log.Errors.Select(line => line[line.IndexOf("entity", StringComparison.Ordinal)..]));
    }

    [Fact]
    public void A_new_entity_is_reported_reliably_and_a_change_a_few_times()
    {
        var flag = (Flag)_system.CreateEntity(new FlagConfig { EntityConfigId = 12 })!;
        var reporter = _system.Factory.CreateReporter(typeof(FlagConfig))!;
        reporter.Init(flag);

        // The first report announces the entity even though no property differs from the
        // reporter's starting values, which is why Properties is empty.
        var first = reporter.GenerateInfo(isFullSync: false)!;
        Assert.True(first.NeedReliable);
        Assert.Equal((1, 12), (first.EntityId.Value, first.EntityConfigId.Value));
        Assert.Empty(first.Properties.Value);
        Assert.Null(reporter.GenerateInfo(isFullSync: false));

        flag.Position += new Vector2(1e-6f, 0); // any change counts
        // One change is sent in four reports in a row, and the fifth call returns null.
        for (var i = 0; i < 4; i++)
            Assert.Equal([FlagReporter.PositionKey], reporter.GenerateInfo(isFullSync: false)!.Properties.Value.Keys);

        Assert.Null(reporter.GenerateInfo(isFullSync: false));

        // A full sync also carries the height, which never changed; the local starts at 0, so the
        // 2 must come from the report.
        var all = reporter.GenerateInfo(isFullSync: true)!;
        var height = 0f;
        var position = Vector2.Zero;
        all.UpdateProperty(FlagReporter.HeightKey, ref height);
        all.UpdateProperty(FlagReporter.PositionKey, ref position);
        Assert.Equal((2f, flag.Position), (height, position));
    }

    private sealed class UnknownConfig : BaseEntityConfig
    {
        public override int EntityConfigId { get; set; }
    }
}
