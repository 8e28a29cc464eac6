using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Tests.Ammunition;

public sealed class BulletTests : IDisposable
{
    private readonly ShootingRange _range = new();
    private readonly BulletConfig _config = new() { Speed = 10, Range = 20, Damage = 10, LockTime = 0.1f };

    public void Dispose() => _range.Dispose();

    [Fact]
    public void A_bullet_flies_through_its_own_team_and_hits_the_first_enemy_when_it_gets_there()
    {
        var (friend, turret) = (_range.AddFriend(4), _range.AddFriend(7));
        turret.CharacterType = CharacterType.Turret;
        var enemy = _range.AddEnemy(10);
        var behind = _range.AddEnemy(13);
        var bullet = _range.Shoot<Bullet>(_config);

        _range.Pass(900); // 9 units of flight plus the tick in which it was fired
        Assert.Equal((100, true, true), (enemy.Health, bullet.IsTargetPredicted, bullet.IsTargetLocked));
        _range.Tick(2);

        Assert.Equal((100, 100, 90, 100), (friend.Health, turret.Health, enemy.Health, behind.Health));
        Assert.False(bullet.IsAlive);
        Assert.Empty(_range.World.AmmoSystem.Ammo);
    }

    [Theory]
    [InlineData(600, 100)]
    [InlineData(900, 90)]
    public void A_target_may_get_away_until_it_is_locked(int milliseconds, int health)
    {
        var enemy = _range.AddEnemy(10);
        _range.Shoot<Bullet>(_config);

        _range.Pass(milliseconds);
        _range.Move(enemy, 10, 20);
        _range.Pass(1000);

        Assert.Equal(health, enemy.Health);
    }

    [Theory]
    [InlineData(250, 7)] // one late tick covers the way to the target
    [InlineData(400, 7)] // and the whole range
    [InlineData(33, 13.8f)] // the target's side is within the last step of the range
    public void A_bullet_hits_a_target_in_its_range_however_far_it_flies_in_one_tick(int tickMilliseconds, float enemyX)
    {
        (_config.Speed, _config.Range) = (40, 13);
        var enemy = _range.AddEnemy(enemyX);
        _range.Tick();
        var bullet = _range.Shoot<Bullet>(_config);

        _range.Tick(15, tickMilliseconds);

        Assert.Equal(90, enemy.Health);
        Assert.InRange(bullet.Position.x, enemyX - 1.1f, enemyX + 0.5f);
        Assert.Empty(_range.World.AmmoSystem.Ammo);
    }

    [Fact]
    public void A_bullet_misses_a_target_stepping_in_just_ahead_but_hits_one_at_the_muzzle()
    {
        _config.Speed = 25;
        var enemy = _range.AddEnemy(8, 10);
        var behind = _range.AddEnemy(15);
        var bullet = _range.Shoot<Bullet>(_config);
        _range.Pass(200);
        _range.Move(enemy, 8, 0); // the bullet is 5.8 units from the muzzle; the enemy's side is at 7
        _range.Pass(1000);
        Assert.Equal((100, 90), (enemy.Health, behind.Health));
        Assert.InRange(bullet.Position.x, 13.9f, 15f); // not where the other stepped in

        _range.Move(enemy, 1.5f, 0);
        _range.Tick();
        _range.Shoot<Bullet>(_config);
        _range.Tick(3);
        Assert.Equal(90, enemy.Health);
    }

    [Theory]
    [InlineData(33)]
    [InlineData(600)] // a late tick that passes the next enemy
    public void A_piercing_bullet_hits_each_enemy_on_its_path_once_and_weakens_at_the_first(int tickMilliseconds)
    {
        _config.IsCharacterPiercing = true;
        _config.DamageDecreaseFactor = 0.25f;
        var enemies = new[] { _range.AddEnemy(5), _range.AddEnemy(7.5f), _range.AddEnemy(15) };

        _range.Shoot<Bullet>(_config);
        _range.Tick(6000 / tickMilliseconds, tickMilliseconds);

        Assert.Equal([90, 93, 93], enemies.Select(enemy => enemy.Health));
        Assert.Empty(_range.World.AmmoSystem.Ammo);
    }

    [Fact]
    public void A_piercing_bullet_stops_at_a_wall_right_behind_its_victim()
    {
        (_config.Speed, _config.IsCharacterPiercing) = (70, true);
        _range.AddEnemy(6);
        _range.AddWall(7);
        var behind = _range.AddEnemy(12);
        _range.Shoot<Bullet>(_config);
        _range.Pass(600);
        Assert.Equal(100, behind.Health);
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 90)]
    public void A_wide_bullet_hits_what_its_edge_touches(float width, int health)
    {
        var enemy = _range.AddEnemy(10, 1.9f); // reaches down to 0.4

        _config.Width = width;
        _range.Shoot<Bullet>(_config);
        _range.Pass(1100);

        Assert.Equal(health, enemy.Health);
    }

    [Fact]
    public void A_rocket_hurts_the_enemies_around_its_victim_and_around_the_end_of_its_range()
    {
        _config.ExplosionRadius = 3;
        var (victim, near, friend, far) = (_range.AddEnemy(10), _range.AddEnemy(10, 4), _range.AddFriend(10, -4), _range.AddEnemy(16));
        _range.Shoot<Bullet>(_config);
        _range.Pass(1000);
        Assert.Equal((90, 90, 100, 100), (victim.Health, near.Health, friend.Health, far.Health));

        var atTheEnd = _range.AddEnemy(0, 22);
        _range.Shoot<Bullet>(_config, aimX: 0, aimY: 5);
        _range.Pass(2100);
        Assert.Equal(90, atTheEnd.Health);
    }

    [Fact]
    public void A_bullet_that_cannot_move_is_removed_from_the_world()
    {
        _range.Shoot<Bullet>(_config, aimX: 0);
        _range.Tick(2);

        Assert.Empty(_range.World.AmmoSystem.Ammo);
    }

    [Fact]
    public void A_muzzle_behind_a_wall_does_not_shoot_past_it()
    {
        _range.AddWall(1);
        var enemy = _range.AddEnemy(6);

        var bullet = _range.Shoot<Bullet>(_config, muzzleX: 2.5f);
        Assert.Equal((Vector2.Zero, new Vector2(2.5f, 0)), (bullet.StartPosition, bullet.FinishPosition));
        _range.Pass(1000);

        Assert.Equal((false, 100), (bullet.IsAlive, enemy.Health));
    }

    [Fact]
    public void A_muzzle_beyond_an_enemy_or_a_fence_is_judged_by_what_it_passed()
    {
        _range.AddWall(1, ignoreShooting: true);
        Assert.Equal(new Vector2(2.5f, 0), _range.Shoot<Bullet>(_config, muzzleX: 2.5f).StartPosition);

        var enemy = _range.AddEnemy(1.5f);
        var bullet = _range.Shoot<Bullet>(_config, muzzleX: 2.6f);
        Assert.Equal((Vector2.Zero, new Vector2(22.6f, 0)), (bullet.StartPosition, bullet.FinishPosition));
        _range.Tick(4);
        Assert.Equal(90, enemy.Health);
    }

    [Fact]
    public void A_ricochet_bullet_bounces_twice_and_flies_no_farther_than_its_range()
    {
        var config = new RicochetBulletConfig { Speed = 10, Range = 20, Damage = 10, LockTime = 0.1f };
        _range.AddWall(5);
        _range.AddWall(-4);

        var bullet = _range.Shoot<RicochetBullet>(config);
        var turns = new List<float>();
        for (var velocity = bullet.Velocity; bullet.IsAlive; _range.Tick())
        {
            if (bullet.Velocity != velocity)
                turns.Add(MathF.Round(bullet.Position.x));

            velocity = bullet.Velocity;
        }

        // 5 there, 8 back, and 7 of the 8 to the first wall again.
        Assert.Equal([5, -3], turns);
        Assert.InRange(bullet.Position.x, 3.5f, 4.5f);
    }

    [Theory]
    [InlineData(5, ShapeType.Circle, 0)] // a pillar
    [InlineData(1, ShapeType.Rectangle, 2.5f)] // a wall through which the muzzle reaches
    public void A_ricochet_bullet_is_stopped_by_obstacles_that_do_not_reflect(float x, ShapeType shape, float muzzleX)
    {
        _range.AddWall(x, shape: shape);
        _range.AddWall(15);
        var enemy = _range.AddEnemy(10);

        var bullet = _range.Shoot<RicochetBullet>(
            new RicochetBulletConfig { Speed = 10, Range = 30, Damage = 10, LockTime = 0.1f }, muzzleX: muzzleX);
        _range.Pass(3100);

        Assert.Equal((false, 100), (bullet.IsAlive, enemy.Health));
        Assert.InRange(bullet.Position.x, x - 1, x + 1);
    }

    [Theory]
    [InlineData(500)] // steps in 2 units before the bullet
    [InlineData(1100)] // steps in behind it
    public void A_ricochet_bullet_hits_on_its_way_back(int milliseconds)
    {
        var config = new RicochetBulletConfig { Speed = 10, Range = 30, Damage = 10, LockTime = 0.3f };
        _range.AddWall(15);
        var enemy = _range.AddEnemy(8, 10);
        _range.Shoot<RicochetBullet>(config);
        _range.Pass(milliseconds);
        _range.Move(enemy, 8, 0);
        _range.Pass(3100);
        Assert.Equal(90, enemy.Health);
    }

    [Fact]
    public void A_ricochet_bullet_that_ends_at_a_pillar_just_within_its_range_explodes_once()
    {
        _range.AddWall(5, shape: ShapeType.Circle);
        var enemy = _range.AddEnemy(4, 2.5f);

        _range.Shoot<RicochetBullet>(
            new RicochetBulletConfig { Speed = 10, Range = 5.2f, Damage = 10, LockTime = 0.1f, ExplosionRadius = 2 });
        _range.Pass(1000);

        Assert.Equal(90, enemy.Health);
    }
}
