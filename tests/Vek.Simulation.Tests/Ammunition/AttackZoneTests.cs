using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Tests.Ammunition;

public sealed class AttackZoneTests : IDisposable
{
    private readonly ShootingRange _range = new();

    public void Dispose() => _range.Dispose();

    [Fact]
    public void A_fire_wall_ends_at_the_first_obstacle()
    {
        _range.AddWall(6, ignoreShooting: true);
        var enemies = new[] { _range.AddEnemy(4), _range.AddEnemy(3, 3), _range.AddEnemy(3, -6), _range.AddEnemy(9) };
        var config = new AttackZoneConfig
        {
            Size = new Vector2(10, 4), FirstDamage = 20, FirstDamageDelay = 0.5f, Damage = 5, DamageInterval = 1, Lifetime = 2.5f,
        };
        var zone = _range.Shoot<AttackZone>(config);

        Assert.Equal(0.6f, zone.FillRatio, 3);
        _range.Pass(460);
        Assert.Equal(100, enemies[0].Health);
        _range.Pass(4000);

        Assert.False(zone.IsAlive);
        Assert.Equal([100 - 20 - 3 * 5, 65, 100, 100], enemies.Select(enemy => enemy.Health));
    }

    [Fact]
    public void A_cloud_covers_a_circle_around_its_aim()
    {
        var enemies = new[] { _range.AddEnemy(10, 4), _range.AddEnemy(2) };
        var config = new AttackZoneConfig
        {
            Radius = 3, ExplosionRadius = 3, FirstDamage = 20, DamageInterval = 1, Lifetime = 1, DamageOverTimePersonal = true,
        };

        _range.Shoot<AttackZone>(config);
        _range.Pass(500);

        Assert.Equal([80, 100], enemies.Select(enemy => enemy.Health));
        Assert.Empty(_range.World.AmmoSystem.Ammo);
    }
}
