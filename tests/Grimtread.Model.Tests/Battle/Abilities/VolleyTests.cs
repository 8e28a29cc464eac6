using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Vek.Core.Geometry;

namespace Grimtread.Model.Tests.Battle.Abilities;

public sealed class VolleyTests
{
    [Fact]
    public void Volley_shots_fire_on_tick_boundaries_from_the_vehicles_current_position()
    {
        using var battle = new TestBattle();
        var vehicle = battle.AddVehicle(ability: new AbilityPiercingStrikeConfig { FireRate = 0.2f, BulletCount = 3, Speed = 30 });
        var shots = battle.WatchShots();
        battle.Start();
        var ability = battle.Use(vehicle, 0, 1);

        List<(int Tick, float X, byte ShotIndex)> fired = [];
        var tick = 0;
        while (ability.Active)
        {
            battle.Move(vehicle, ++tick, 0);
            battle.Tick();
            if (shots.Count > fired.Count)
                fired.Add((tick, shots[^1].AimPoint.x, shots[^1].ShotIndex));
        }

        Assert.Equal([(1, 0, 0), (9, 9, 1), (17, 17, 2)], fired); // the first one from where the ability was used
        Assert.Equal(25, tick);
    }

    [Theory] // one offset of (0, 5), of which only the direction counts; the pattern has a radius of 2
    [InlineData(AbilityConfig.Identifier.Mines, 5, 7, 0)]
    [InlineData(AbilityConfig.Identifier.Mines, -5, -7, 0)]
    [InlineData(AbilityConfig.Identifier.RocketStrike, 5, 5, 2)]
    [InlineData(AbilityConfig.Identifier.SmokeGrenade, 5, 3, 0)]
    [InlineData(AbilityConfig.Identifier.SmokeGrenade, -5, -7, 0)]
    public void Some_patterns_turn_with_the_aim(AbilityConfig.Identifier identifier, float aimX, float x, float y)
    {
        List<Vector2> offsets = [new(0, 5)];
        using var battle = new TestBattle();
        var vehicle = battle.AddVehicle(ability: identifier switch
        {
            AbilityConfig.Identifier.Mines => new AbilityMinesConfig { Positions = offsets, AimRadius = 2 },
            AbilityConfig.Identifier.RocketStrike =>
                new AbilityRocketStrikeConfig { Positions = offsets, AimRadius = 3, ExplosionRadius = 1 },
            _ => new AbilitySmokeGrenadeConfig { Positions = offsets, AimRadius = 3, ExplosionRadius = 1, Speed = 10 },
        });
        var shots = battle.WatchShots();
        battle.Start();

        battle.Use(vehicle, aimX, 0);
        battle.Tick();

        Assert.True(Vector2.Distance(new Vector2(x, y), Assert.Single(shots).AimPoint) < 0.001f);
    }

    [Theory]
    [InlineData(8, 2)] // a wall at the marker of one mine
    [InlineData(12, 0)] // a border wall, which is deeper than the pattern
    public void Each_mine_lands_at_its_marker_or_beside_the_obstacle_there(float aimY, int minesAtMarkers)
    {
        using var battle = new TestBattle();
        battle.AddWall(0, 15, width: 40, height: 10);
        var vehicle = battle.AddVehicle(ability: new AbilityMinesConfig
        {
            Positions = [new(0, 1), new(0.866f, -0.5f), new(-0.866f, -0.5f)], AimRadius = 2.2f, MaxRange = 20,
        });
        var shots = battle.WatchShots();
        battle.Start();

        battle.Use(vehicle, 0, aimY);
        battle.Pass(1);

        Vector2[] markers = [new(0, aimY + 2.2f), new(1.905f, aimY - 1.1f), new(-1.905f, aimY - 1.1f)];
        var mines = shots.Select(shot => shot.AimPoint).ToList();
        Assert.Equal(minesAtMarkers, mines.Zip(markers).Count(pair => Vector2.Distance(pair.First, pair.Second) < 0.01f));
        Assert.All(mines, mine => Assert.InRange(mine.y, 5, 9.5f));
        Assert.Equal(3, mines.DistinctBy(mine => (MathF.Round(mine.x), MathF.Round(mine.y))).Count());
    }

    [Fact]
    public void Smoke_rises_at_the_aim_when_the_last_grenade_lands()
    {
        using var battle = new TestBattle();
        var vehicle = battle.AddVehicle(ability: new AbilitySmokeGrenadeConfig
        {
            Positions = [new(1, 0), new(-1, 0)],
            FireRate = 0.1f,
            Speed = 10,
        });
        var shots = battle.WatchShots();
        battle.Start();

        var ability = battle.Use(vehicle, 0, 7); // two of them spawn in front of the muzzle
        battle.Pass(0.5f);
        Assert.Equal([Vector2.Zero, new(0, 7)], shots.Select(shot => shot.GetSmokeGrenadeHidingAreaPosition()));
        battle.Pass(0.3f);

        Assert.Equal(3, shots.Count);
        Assert.Equal((new Vector2(0, 7), ability.CurrentAbilitySpecialAmmoConfig), (shots[2].AimPoint, shots[2].AmmoConfig));
        Assert.False(ability.Active);
    }

    [Theory]
    [InlineData(3, 102, new[] { -7.5f, 0, 7.5f })] // 90 degrees, drawn at three quarters of the range
    [InlineData(1, 102, new[] { -7.5f })]
    [InlineData(3, 12, new[] { 0f, 0, 0 })]
    public void A_shotgun_sweeps_its_cone_from_left_to_right(int bullets, float coneAngle, float[] expected)
    {
        using var battle = new TestBattle();
        var ability = new AbilityShotgunConfig { BulletCount = bullets, AimConeAngle = coneAngle, MaxRange = 10 };
        var vehicle = battle.AddVehicle(ability: ability);
        var shots = battle.WatchShots();
        battle.Start();

        battle.Use(vehicle, 0, 1);
        battle.Pass(1);

        Assert.Equal(expected, shots.Select(shot => MathF.Round(shot.AimPoint.x, 3)));
        Assert.All(shots, shot => Assert.Equal(10, shot.AimPoint.y));
    }
}
