/*
 * Runs grenade, mine, attack zone and laser views on a simulated battle stage and checks where
 * they are and when they end. A test builds a shot record, shows it through the stage for one
 * shooter, and lets time pass in milliseconds. Grenade and mine tests go through Throw, which
 * wraps the record in a Shell whose Trace lists the life-cycle callbacks in order. Setting IsAlive
 * or Triggered on the record plays the server's part.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Toolkit.Battle;

namespace Vek.Toolkit.Tests.Battle;

public sealed class OtherShotViewTests : IDisposable
{
    private readonly BattleStage _stage = new();
    private readonly BattleStage.Tank _shooter;

    public OtherShotViewTests() => _shooter = _stage.AddTank(1, Vector2.Zero, ownerId: 1);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_grenade_flies_in_an_arc_and_explodes_on_time()
    {
        // Ten units in two seconds is 5 units a second, so after 1000 ms the grenade is 5 units
        // along. Transform.Position.y is its height, whereas Position2d.y is the distance covered
        // on the ground.
        var view = Throw(new GrenadeConfig { ExplosionDelay = 0.5f });
        _stage.Pass(1000);
        Assert.Equal(5, view.Transform.Position.y, 0.1f);
        Assert.Equal(5, view.Position2d.y, 0.2f);
        Assert.Empty(view.Trace);

        _stage.Pass(1100);
        // The ground point (0, 10) is (0, 0, 10) in world space: 2D y becomes z, and height 0
        // means it has landed. The explosion is due at 2 + 0.5 s, which the next 600 ms pass (2700
        // ms in total).
        Assert.Equal(0, Vector3.Distance(new Vector3(0, 0, 10), view.Transform.Position), 0.001f);
        _stage.Pass(600);
        Assert.Equal(["landed", "explosion", "end"], view.Trace);
    }

    [Fact]
    public void A_grenade_that_is_shown_late_catches_up()
    {
        // At an age of 500 ms the true position is 2.5 units along, yet the view starts near the
        // shooter. After 1000 ms on show it must have caught up with age 1500 ms, which is 7.5
        // units.
        var view = Throw(new GrenadeConfig { ExplosionDelay = 0.5f }, age: 500);
        _stage.Pass(20);
        Assert.True(view.Position2d.y < 1); // without a jump
        _stage.Pass(980);
        Assert.Equal(7.5f, view.Position2d.y, 0.2f);
    }

    [Theory]
    [InlineData(true, "landed, armed, triggered, explosion, end")]
    [InlineData(false, "landed, armed, end")]
    public void A_mine_waits_for_the_server_and_explodes_only_when_triggered(bool isTriggered, string trace)
    {
        var view = Throw(new GrenadeConfig { ExplosionTrigger = true, TriggerDelay = 1, LifeMaxTime = 60 });
        _stage.Pass(2900);
        // Landing at 2 s plus a TriggerDelay of 1 s arms the mine at 3 s, so at 2.9 s it has only
        // landed.
        Assert.Equal(["landed"], view.Trace);
        _stage.Pass(5000);
        ((Grenade)view.Ammo).Triggered = isTriggered;
        _stage.Pass(100);
        view.Ammo.IsAlive = false;
        _stage.Pass(100);
        Assert.Equal(trace, string.Join(", ", view.Trace));
    }

    [Fact]
    public void No_shot_view_outlives_its_lifetime()
    {
        // IsAlive is not touched here, so the view has to end by itself once the 4 s of
        // LifeMaxTime are over, and without an explosion.
        var view = Throw(new GrenadeConfig { ExplosionTrigger = true, LifeMaxTime = 4 });
        _stage.Pass(4100);
        Assert.Equal(["landed", "armed", "end"], view.Trace);
    }

    [Fact]
    public void A_zone_stays_in_place_until_the_server_ends_it()
    {
        var config = new AttackZoneConfig();
        var zone = new AttackZone(1, config);
        // The second point gives only the direction: from (3, 4) to (9, 4) is right, and the zone
        // stays at the first point.
        zone.Setup(new(config, new Vector2(3, 4), new Vector2(9, 4)) { OwnerCharacterId = 1, OwnerId = 1 });
        var view = _stage.Show<AttackZoneBehaviour>(_shooter, zone);
        _stage.Pass(5000);
        Assert.True(view.Position2d == new Vector2(3, 4) && view.Transform.Forward.ToVector2() == Vector2.Right);

        zone.IsAlive = false;
        _stage.Pass(20);
        Assert.False(view.Exists());
    }

    [Fact]
    public void A_laser_flies_to_its_range_and_takes_its_record_along()
    {
        var config = new LaserConfig { Range = 20, Speed = 40 };
        var laser = new Laser(1, config);
        laser.Setup(new(config, Vector2.Zero, Vector2.Up) { OwnerCharacterId = 1, OwnerId = 1 });
        var view = _stage.Show<LaserBehaviour>(_shooter, laser);
        // At 40 units a second, 400 ms cover 16 of the 20 units and leave 4. The range is used up
        // at 500 ms, so the view is gone at 600 ms.
        _stage.Pass(400);
        Assert.Equal(16, laser.Position.y, 0.5f);
        Assert.Equal(4, view.RemainingRange, 0.5f);
        _stage.Pass(200);
        Assert.False(view.Exists());
    }

    /// <summary>Throws a grenade ten units, with a flight time of two seconds.</summary>
    private Shell Throw(GrenadeConfig config, int age = 0)
    {
        var grenade = new Grenade(1, config) { LandingAfter = 2, ExplosionAfter = 2 + config.ExplosionDelay };
        grenade.Setup(new(config, Vector2.Zero, new Vector2(0, 10)) { OwnerCharacterId = 1, OwnerId = 1 });
        return _stage.Show<Shell>(_shooter, grenade, age);
    }

    private sealed class Shell : GrenadeBehaviour
    {
        public List<string> Trace { get; } = [];

        public override void Die(bool spawnExplosion)
        {
            // The base runs first, so whatever it records, such as an explosion, stands before
            // "end" in the trace.
            base.Die(spawnExplosion);
            Trace.Add("end");
        }

        protected override void OnLanded() => Trace.Add("landed");

        protected override void OnArmed() => Trace.Add("armed");

        protected override void OnTriggered() => Trace.Add("triggered");

        protected override void SpawnExplosion() => Trace.Add("explosion");
    }
}
