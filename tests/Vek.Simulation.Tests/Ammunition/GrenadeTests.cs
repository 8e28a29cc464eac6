using System.Globalization;
using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Tests.Ammunition;

public sealed class GrenadeTests : IDisposable
{
    private readonly ShootingRange _range = new();

    public void Dispose() => _range.Dispose();

    [Fact]
    public void A_grenade_flies_over_a_wall_and_hurts_only_the_enemies_around_its_aim()
    {
        _range.AddWall(1);
        _range.Shooter.DamageDealingMultiplier = 2;
        var (near, far, friend) = (_range.AddEnemy(10, 5), _range.AddEnemy(24), _range.AddFriend(10));
        var grenade = _range.Shoot<Grenade>(
            new GrenadeConfig { Speed = 5, ExplosionDelay = 1, ExplosionRadius = 10.5f, Damage = 15 }, muzzleX: 1.5f, aimX: 11.5f);
        Assert.Equal((2f, 3f), (grenade.LandingAfter, grenade.ExplosionAfter));

        _range.Pass(1980);
        Assert.False(grenade.Triggered);
        _range.Tick();
        Assert.True(grenade.Triggered);
        _range.Pass(970);
        Assert.Equal((true, 100), (grenade.IsAlive, near.Health));
        _range.Tick();

        Assert.False(grenade.IsAlive);
        Assert.Equal((70, 100, 100, 100), (near.Health, far.Health, friend.Health, _range.Shooter.Health));
    }

    [Fact]
    public void A_mine_waits_for_an_enemy_and_cannot_be_stopped_once_triggered()
    {
        var config = new GrenadeConfig
        {
            Speed = 100, ExplosionTrigger = true, TriggerDelay = 1, ExplosionDelay = 0.5f, ExplosionRadius = 2, Damage = 30,
        };
        var enemy = _range.AddEnemy(10);
        var mine = _range.Shoot<Grenade>(config);

        _range.Pass(1050);
        Assert.False(mine.Triggered);
        _range.Move(enemy, 10, 20);
        _range.Pass(60_000);
        Assert.Equal((true, false), (mine.IsAlive, mine.Triggered));

        _range.Move(enemy, 10, 0);
        _range.Tick(2);
        Assert.True(mine.Triggered);
        _range.Move(enemy, 10, 20);
        _range.Pass(550);
        Assert.Equal((false, 100), (mine.IsAlive, enemy.Health));
    }

    [Theory]
    [InlineData(false, "first 0.0, first 0.0, first 1.0, second 1.0, first 2.0, second 2.0")]
    [InlineData(true, "first 0.0, first 0.0, second 0.6, first 1.0, second 1.6, first 2.0")]
    public void Fire_damages_on_a_shared_timer_or_on_per_target_timers(bool isPersonal, string expected)
    {
        var (first, second) = (_range.AddEnemy(10), _range.AddEnemy(10, 20));
        var grenade = _range.Shoot<Grenade>(new GrenadeConfig
        {
            Speed = 100, ExplosionRadius = 2, Damage = 20,
            DamageOverTimeCount = 2, DamageOverTimePeriod = 1, DamageOverTimeValue = 5, DamageOverTimePersonal = isPersonal,
        });
        var trace = new List<string>();
        var ticks = 0;
        _range.World.DamageSystem.OnDamage += hit =>
            trace.Add(string.Create(CultureInfo.InvariantCulture, $"{(hit.Victim == first ? "first" : "second")} {ticks * 0.033:0.0}"));

        while (trace.Count == 0)
            _range.Tick();
        for (ticks = 1; grenade.IsAlive; ticks++)
        {
            _range.Tick();
            if (ticks == 16)
                _range.Move(second, 10, 0);
        }

        Assert.Equal(expected, string.Join(", ", trace));
        Assert.Equal(100 - 20 - 3 * 5, first.Health);
    }
}
