using Vek.Core.Collections;
using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Tests.Ammunition;

public sealed class FastAmmoTests : IDisposable
{
    private readonly ShootingRange _range = new();

    public void Dispose() => _range.Dispose();

    [Fact]
    public void A_laser_hits_its_target_wherever_it_has_moved()
    {
        var enemy = _range.AddEnemy(7);
        _range.Shoot<Laser>(new LaserConfig { Speed = 30, Range = 20, Damage = 10 });

        _range.Tick();
        _range.Move(enemy, 7, 20);
        _range.Pass(190);
        Assert.Equal(100, enemy.Health);
        _range.Tick();
        Assert.Equal(90, enemy.Health);
    }

    [Fact]
    public void An_instant_laser_pierces_one_enemy_after_the_other_at_full_strength_up_to_the_wall()
    {
        var enemies = new[] { _range.AddEnemy(5), _range.AddEnemy(9), _range.AddEnemy(17) };
        _range.AddWall(12);
        var laser = _range.Shoot<Laser>(
            new LaserConfig { Speed = 10, Range = 20, Damage = 10, IsInstantHit = true, IsCharacterPiercing = true });

        _range.Tick(2);
        Assert.Equal([90, 90, 100], enemies.Select(enemy => enemy.Health));
        _range.Tick();
        Assert.False(laser.IsAlive);
    }

    [Fact]
    public void A_shot_whose_target_is_gone_flies_on_through_everything_to_its_range()
    {
        var (target, behind) = (_range.AddEnemy(5), _range.AddEnemy(10));
        var laser = _range.Shoot<Laser>(new LaserConfig { Speed = 10, Range = 20, Damage = 10 });

        _range.Tick();
        target.Health = 0;
        _range.Pass(1900);
        Assert.True(laser.IsAlive);
        _range.Pass(150);

        Assert.Equal((false, 100), (laser.IsAlive, behind.Health));
    }

    [Fact]
    public void A_flame_widens_with_distance()
    {
        var config = new FlameConfig { Speed = 50, Range = 10, FinishWidth = 10, Damage = 10, IsCharacterPiercing = true };
        var enemies = new[] { _range.AddEnemy(2, 4), _range.AddEnemy(4, -2.5f), _range.AddEnemy(9, 4), _range.AddEnemy(12) };

        _range.Shoot<Flame>(config);
        _range.Pass(400);

        Assert.Equal([100, 90, 90, 100], enemies.Select(enemy => enemy.Health));
    }

    [Theory]
    [InlineData(15f, 64f, 1.5f, 15, 8, 18.74f, 15)] // charged
    [InlineData(15f, 20f, 1.5f, 15, 4, 5.29f, 15)]
    [InlineData(0f, 64f, 0f, 10, 8, 12.5f, 10)] // only wider
    [InlineData(1e9f, 1e9f, 1e9f, 18, 11, 36, 20)] // what a forged request claims
    [InlineData(float.NaN, float.PositiveInfinity, -5f, 10, 4, 1, 10)]
    [InlineData("far", 40, null, 10, 4, 1, 10)]
    public void A_charged_flame_is_as_strong_as_its_gun_can_make_it(
        object? claimedRange, object? claimedAngle, object? claimedDamage, float range, int rays, float width, int damage)
    {
        var config = new FlameConfig
        {
            Speed = 50, Range = 10, FinishWidth = 1, Damage = 10, MaxChargedRange = 18, MaxChargedAngle = 90, MaxChargedDamage = 2,
        };
        var data = new DataTable { [(byte)40] = claimedRange!, [(byte)41] = claimedAngle!, [(byte)43] = claimedDamage! };

        var flame = _range.Shoot<Flame>(config, data: data);
        _range.Tick();

        Assert.Equal((range, rays, damage), (config.Range, config.RaysCount, flame.Damage));
        Assert.Equal(width, config.FinishWidth, 0.01f);
    }

    [Theory]
    [InlineData(1.5f, 30)]
    [InlineData(0, 0)] // the rules of the mode have set another damage
    public void A_charge_adds_to_the_shooters_own_strength(float strength, int damage)
    {
        var config = new FlameConfig { Speed = 50, Range = 10, FinishWidth = 1, Damage = 10, MaxChargedDamage = 2 };
        _range.Shooter.DamageDealingMultiplier = strength;

        var flame = _range.Shoot<Flame>(config, data: new DataTable { [ChargeKeys.Damage] = 3f });
        _range.Tick();

        Assert.Equal(damage, flame.Damage);
    }
}
