/*
 * Checks the area that shrinks around a battle and hurts vehicles left outside it. AddArea stores
 * the stages in the static game configuration and then creates the area entity in the battle's
 * world, so the stages are in place before the entity exists. The tests then start the battle,
 * advance its clock with Tick and read the radius or the vehicles' health. The last test passes
 * one update by hand from a reporter to a synchronizer.
 */
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Entities;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.DeathAreas;

public sealed class DeathAreaTests
{
    private const int Second = 1000;

    [Fact]
    public void The_area_shrinks_stage_by_stage_and_stays_at_the_last()
    {
        using var battle = new TestBattle(GameMode.BattleRoyal);
        var area = AddArea(battle, (100, 60, 30), (70, 20, 30));
        battle.Tick(milliseconds: 15 * Second);
        Assert.Equal(0, area.Radius); // the battle has not begun

        battle.Start();
        // Halfway through the first stage the radius is 100 - 40/2 = 80. At 30 s the second stage
        // takes over with its own initial radius, hence 70 and not 60, and its midpoint is 70 -
        // 50/2 = 45.
        Assert.Equal([80, 70, 45, 20, 20], Enumerable.Range(0, 5).Select(_ =>
        {
            battle.Tick(milliseconds: 15 * Second);
            return area.Radius;
        }));
    }

    [Theory]
    [InlineData(GameMode.BattleRoyal, false, 1400)]
    [InlineData(GameMode.BattleRoyalTutorial, false, 1700)]
    [InlineData(GameMode.BattleRoyalTutorial, true, 1400)]
    public void A_vehicle_outside_the_area_loses_health_every_second(GameMode mode, bool isBot, int healthAfterSecond)
    {
        using var battle = new TestBattle(mode);
        AddArea(battle, (10, 10, 60));
        // With a constant radius of 10, x = 10 already counts as outside and 9.9 as inside.
        var outside = battle.AddVehicle(x: 10, vehicle: new VehicleConfig { Health = 2000 }, isBot: isBot);
        var inside = battle.AddVehicle(x: 9.9f);
        battle.Start();

        battle.Tick(2, milliseconds: 400);
        battle.Move(outside, 9, 0);
        battle.Tick(milliseconds: 400); // a moment inside restarts the one-second timer
        battle.Move(outside, 20, 0);
        // Time outside is now 800 ms before and 800 ms after the moment inside, so a timer that
        // was not restarted would have dealt damage by now.
        battle.Tick(2, milliseconds: 400);
        Assert.Equal(2000, outside.Health);

        battle.Tick(milliseconds: 400);
        Assert.Equal((healthAfterSecond, 1000), (outside.Health, inside.Health));

        battle.Finish();
        battle.Tick(5, milliseconds: 400);
        Assert.Equal(healthAfterSecond, outside.Health);
    }

    [Fact]
    public void An_area_without_stages_deals_no_damage_and_is_reported()
    {
        using var log = new LogCapture();
        using var battle = new TestBattle(GameMode.BattleRoyal);
        var area = AddArea(battle);
        var vehicle = battle.AddVehicle();
        battle.Start();
        battle.Tick(50);

        // Fifty ticks leave one matching error line, so the problem is logged once and not on each
        // tick.
        Assert.Equal((0, 1000), (area.Radius, vehicle.Health));
        Assert.Single(log.Errors, line => line.Contains("no stages"));
    }

    [Fact]
    public void The_area_replicates_to_clients()
    {
        using var battle = new TestBattle(GameMode.BattleRoyal);
        // Equal start and end radii keep the value at 10 whatever the length of the tick.
        var area = AddArea(battle, (10, 10, 60));
        IEntityReporter reporter = new DeathAreaReporter();
        IEntitySynchronizer synchronizer = new DeathAreaSynchronizer();
        var seen = new DeathArea();
        reporter.Init(area);
        synchronizer.Init(seen);

        battle.Start();
        battle.Tick();
        synchronizer.UpdateInfo(reporter.GenerateInfo(isFullSync: false)!, 0);

        Assert.Equal(10, seen.Radius);
    }

    private static DeathArea AddArea(TestBattle battle, params (float From, float To, float Time)[] stages)
    {
        var timings = stages.Select(stage => new GameConfigModel.DeathAreaMovingTiming
        {
            InitialRadius = stage.From, FinalRadius = stage.To, MovingTime = stage.Time,
        }).ToList();
        GameConfigStorage.ConfigModel.BattleRoyal.DeathMovingAreaTimings = timings;
        GameConfigStorage.ConfigModel.BattleRoyalTutorial.DeathMovingAreaTimings = timings;
        return (DeathArea)battle.World.EntitySystem.CreateEntity(new DeathAreaConfig())!;
    }
}
