/*
 * Checks how the client's view of a bullet follows the server's bullet, and when and how it ends.
 * Each test fires from the origin along y at 10 units per second, so 100 ms of Pass are one unit
 * of flight, and distances in the assertions follow from the times. The test plays the server by
 * changing the Bullet's prediction, hit and life fields while the view flies. Shell records each
 * end: true stands for a hit with an explosion, false for a bullet that just runs out.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Toolkit.Battle;

namespace Vek.Toolkit.Tests.Battle;

public sealed class BulletViewTests : IDisposable
{
    private readonly BattleStage _stage = new();
    private readonly BattleStage.Tank _shooter;

    /// <summary>
    /// The shooter belongs to the opponent, owner 2, and has the character id that Fire writes into
    /// its bullets. xUnit creates the class anew for each test case, so no stage is shared.
    /// </summary>
    public BulletViewTests() => _shooter = _stage.AddTank(1, Vector2.Zero, ownerId: 2);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_bullet_from_an_offset_muzzle_converges_on_the_servers_line_and_ends_once_at_its_range()
    {
        _shooter.Muzzle = new Vector2(3, 0);
        var view = _stage.Show<Shell>(_shooter, Fire(range: 20));
        // The muzzle is 3 units beside the server's line, but the view starts only 2 beside it.
        Assert.Equal(new Vector2(2, 0), view.Position2d); // no farther beside it

        _stage.Pass(500);
        Assert.InRange(view.Position2d.x, 0.2f, 1.2f);
        Assert.Equal(5, view.Position2d.y, 0.3f);

        // After 1900 ms the bullet is at 19, just short of its range of 20. The next 400 ms take
        // it past the end.
        _stage.Pass(1400);
        Assert.InRange(view.Position2d.x, -0.1f, 0.1f);
        Assert.Empty(view.Ends);
        _stage.Pass(400);
        Assert.Equal([false], view.Ends);
        // A view that no longer exists reports the zero position, which is why Shell notes where
        // it ended.
        Assert.Equal(Vector2.Zero, view.Position2d);
        Assert.False(view.Exists());
    }

    [Fact]
    public void A_bullet_shown_late_starts_close_to_the_servers_and_catches_up()
    {
        // The server's bullet is at 5 by now, and the view starts 2 behind it. A second later the
        // server's is at 15, and the view has made up the gap, give or take one unit.
        var view = _stage.Show<Shell>(_shooter, Fire(range: 40), age: 500);
        Assert.Equal(3, view.Position2d.y, 0.1f);
        _stage.Pass(1000);
        Assert.Equal(15, view.Position2d.y, 1f);
    }

    [Fact]
    public void Only_the_hit_predicted_by_the_server_stops_a_bullet()
    {
        var bystander = _stage.AddTank(2, new Vector2(0, 4), ownerId: 1);
        var target = _stage.AddTank(3, new Vector2(0, 9), ownerId: 1);
        var bullet = Fire(range: 5);
        (bullet.IsTargetPredicted, bullet.IsTargetLocked, bullet.TargetCharacterId) = (true, true, 3);
        var view = _stage.Show<Shell>(_shooter, bullet);
        Assert.Equal(target.Position2d, _shooter.AimedAt);

        // The bullet is at about 7: past its range of 5 and past the bystander, which fills 3 to
        // 5, but short of the target's near side at 8.
        _stage.Pass(700);
        Assert.Empty(view.Ends); // beyond its range and through the bystander
        Assert.True(bystander.IsAlive);
        _stage.Pass(300);
        Assert.Equal([true], view.Ends);
    }

    [Fact]
    public void A_target_can_dodge_until_its_hit_is_locked()
    {
        _stage.AddTank(3, new Vector2(0, 5), ownerId: 1);
        var bullet = Fire(range: 8);
        (bullet.IsTargetPredicted, bullet.TargetCharacterId) = (true, 3);
        var view = _stage.Show<Shell>(_shooter, bullet);
        // At 5 the bullet is in the middle of the vehicle, yet a predicted hit that isn't locked
        // doesn't end it. Once the prediction is withdrawn, it flies on and ends at its range of 8
        // without an explosion.
        _stage.Pass(500);
        Assert.Empty(view.Ends);

        (bullet.IsTargetPredicted, bullet.TargetCharacterId) = (false, 0);
        _stage.Pass(400);
        Assert.Equal([false], view.Ends);
    }

    [Fact]
    public void A_bullet_whose_target_another_shot_has_destroyed_ends_at_its_range()
    {
        // No character 3 is on the stage, so the locked hit has nothing to meet.
        var bullet = Fire(range: 8);
        (bullet.IsTargetPredicted, bullet.IsTargetLocked, bullet.TargetCharacterId) = (true, true, 3);
        var view = _stage.Show<Shell>(_shooter, bullet);
        _stage.Pass(900);
        Assert.Equal([false], view.Ends);
        Assert.Equal(8, view.EndPosition.y, 0.1f);
    }

    /// <summary>
    /// After 1000 ms the bullet has flown 10 of its 40 units, so only the wall can have ended it.
    /// In the last case the wall fills x from 0.5 to 2.5: the view, which starts at x = 2, may
    /// touch it, but the server's line at x = 0 passes it by.
    /// </summary>
    [Theory]
    [InlineData("ObstacleCollider", 0, true)]
    [InlineData("IgnoreShootingCollider", 0, false)]
    [InlineData("ObstacleCollider", 1.5f, false)] // brushed on the way from the muzzle
    public void The_wall_on_the_servers_trajectory_stops_a_bullet(string layer, float x, bool isStopped)
    {
        _stage.AddBlock<Block>(layer, new Vector2(x, 5));
        _shooter.Muzzle = new Vector2(2, 0);
        var bullet = Fire(range: 40);
        bullet.TargetObstacleId = 4;
        var view = _stage.Show<Shell>(_shooter, bullet);
        _stage.Pass(1000);
        Assert.Equal(isStopped, view.Ends.Count == 1);
    }

    [Fact]
    public void A_bullet_view_ends_when_the_servers_bullet_has_hit()
    {
        var bullet = Fire(range: 40);
        bullet.TargetObstacleId = 4;
        var view = _stage.Show<Shell>(_shooter, bullet);
        var returned = new List<AmmoBehaviour>();
        // With a handler the ended view is handed over instead of being destroyed, so it still
        // exists afterwards.
        view.DestroyHandler = returned.Add;
        bullet.HitTimestamp = bullet.CreationTimestamp + 100;
        _stage.Pass(100);
        bullet.IsAlive = false;
        _stage.Pass(100);

        Assert.Equal([true], view.Ends);
        Assert.Same(view, Assert.Single(returned));
        Assert.True(view.Exists()); // it belongs to its pool now
    }

    [Fact]
    public void A_bullet_that_has_hit_during_a_stall_ends_at_its_hit()
    {
        var bullet = Fire(range: 40);
        (bullet.IsTargetPredicted, bullet.TargetCharacterId) = (true, 3);
        var view = _stage.Show<Shell>(_shooter, bullet);
        _stage.Pass(700); // the client doesn't know yet
        // The view has already flown to about 7, but the hit was at 500 ms, so it has to end back
        // at 5.
        bullet.HitTimestamp = bullet.CreationTimestamp + 500;
        bullet.IsAlive = false;
        _stage.Pass(100);

        Assert.Equal([true], view.Ends);
        Assert.Equal(5, view.EndPosition.y, 0.3f);
    }

    private static Bullet Fire(float range)
    {
        var config = new BulletConfig { Range = range, Speed = 10 };
        var bullet = new Bullet(1, config);
        // The start and direction set the server's line: from the origin along y. Show sets the
        // time of firing later.
        bullet.Setup(new(config, Vector2.Zero, Vector2.Up) { OwnerCharacterId = 1, OwnerId = 2 });
        return bullet;
    }

    private sealed class Shell : BulletBehaviour
    {
        /// <summary>The spawnExplosion argument of each Die call.</summary>
        public List<bool> Ends { get; } = [];

        public Vector2 EndPosition { get; private set; }

        public override void Die(bool spawnExplosion)
        {
            // Has to come before the base call, after which the view may be gone and its position
            // lost.
            EndPosition = Position2d;
            Ends.Add(spawnExplosion);
            base.Die(spawnExplosion);
        }
    }

    /// <summary>
    /// Gives AddBlock a component type to create. For the wall test only the layer and the collider
    /// matter.
    /// </summary>
    private sealed class Block : Component;
}
