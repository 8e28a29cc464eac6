using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Validation;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Tests.Battle.Validation;

public sealed class ReloadValidationTests : IDisposable
{
    private readonly TestBattle _battle = new();

    public void Dispose() => _battle.Dispose();

    /// <summary>
    /// The client fires as fast as allowed over a connection with jitter. Its magazine updates in different time steps than the server's.
    /// </summary>
    [Theory]
    [InlineData(ShotConfig.Mode.Single, 6, 1, 0.3f, 0.15f)]
    [InlineData(ShotConfig.Mode.Single, 3, 2, 0.5f, 1)]
    [InlineData(ShotConfig.Mode.Single, 1, 1.7f, 0.3f, 0.1f)]
    [InlineData(ShotConfig.Mode.Burst, 4, 0.9f, 0.25f, 0.3f)]
    [InlineData(ShotConfig.Mode.Auto, 20, 0.2f, 0.1f, 0.5f)]
    public void An_honest_player_is_never_refused(ShotConfig.Mode mode, int maxAmmo, float reload, float cooldown, float reloadCooldown)
    {
        const int clientStep = 20;
        var config = new VehicleConfig
        {
            ShotMode = mode,
            MaxAmmo = maxAmmo,
            ReloadPeriod = reload,
            ShootingCooldown = cooldown,
            ReloadingCooldown = reloadCooldown,
        };
        var (vehicle, check) = Join(config);
        var client = new VehicleReloading(vehicle, config, onMaxAmmo: null, onReload: null);
        var underWay = new Queue<int>();
        var (fired, passed, lastArrival) = (0, 0, 0);

        for (var now = 0; now < 60_000; now++)
        {
            if (now % clientStep == 0)
            {
                if (client.CanShoot(isAbility: false, withoutCooldown: false))
                {
                    client.ProcessRegularShot();
                    underWay.Enqueue(lastArrival = Math.Max(lastArrival, now + Random.Instance.Range(30, 130)));
                    fired++;
                }

                client.Update(clientStep / 1000f);
            }

            while (underWay.TryPeek(out var arrival) && arrival <= now)
            {
                underWay.Dequeue();
                passed += Fire(vehicle, check);
            }

            if (now % TestBattle.TickMilliseconds == 0)
                _battle.Tick();
        }

        Assert.True(fired > 20);
        Assert.Equal(fired, passed + underWay.Count);
    }

    [Theory]
    [InlineData(ShotConfig.Mode.Single, 3, new[] { 0, 4, 9 })] // one every half a second, the second a little early
    [InlineData(ShotConfig.Mode.Auto, 3, new[] { 0, 1, 2 })] // as fast as the trigger
    public void A_gun_fires_no_faster_than_it_can_and_then_waits_for_the_next_shot(ShotConfig.Mode mode, int maxAmmo, int[] expected)
    {
        var (vehicle, check) = Join(new VehicleConfig
        {
            ShotMode = mode, MaxAmmo = maxAmmo, ShootingCooldown = 0.5f, ReloadingCooldown = 1, ReloadPeriod = 2,
        });

        // A shot is asked for every tenth of a second.
        var passed = Enumerable.Range(0, 45).Where(_ =>
        {
            var isFired = Fire(vehicle, check) == 1;
            _battle.Tick(4, milliseconds: 25);
            return isFired;
        }).ToList();

        Assert.Equal(expected, passed[..maxAmmo]);
        Assert.InRange(passed[maxAmmo] - expected[^1], 28, 29); // loaded after three seconds, and accepted a little earlier
    }

    [Fact]
    public void A_burst_costs_one_round_however_it_is_sent()
    {
        var (vehicle, check) = Join(new VehicleConfig
        {
            ShotMode = ShotConfig.Mode.Burst, AmmoPerCascade = 3, MaxAmmo = 2, ReloadingCooldown = 0, ReloadPeriod = 1,
        });

        Assert.Equal(6, Enumerable.Range(0, 10).Sum(_ => Fire(vehicle, check)));
        _battle.Pass(1);
        Assert.Equal(3, Enumerable.Range(0, 10).Sum(_ => Fire(vehicle, check)));

        _battle.Pass(5);
        Assert.Equal([3, 0], [FireVolley(), FireVolley()]); // the second comes too soon
        _battle.Pass(0.3f);
        Assert.Equal(3, FireVolley());
        Assert.Equal(0, Fire(vehicle, check)); // not even one by one

        int FireVolley()
        {
            if (!check.ValidateGroup(3))
                return 0;

            for (var i = 0; i < 3; i++)
                _battle.Shoot(vehicle, 0, 10);

            return 3;
        }
    }

    [Fact]
    public void A_volley_that_is_too_big_pays_for_no_later_shots()
    {
        var (vehicle, check) = Join(new VehicleConfig { MaxAmmo = 2, ReloadPeriod = 60, ShootingCooldown = 0 });

        Assert.False(check.ValidateGroup(200));

        Assert.Equal(2, Enumerable.Range(0, 10).Sum(_ => Fire(vehicle, check)));
    }

    [Fact]
    public void A_volley_that_has_not_left_the_gun_pays_for_no_single_shots()
    {
        var (vehicle, check) = Join(new VehicleConfig { AmmoPerCascade = 5, MaxAmmo = 2, ReloadPeriod = 60, ShootingCooldown = 0 });

        Assert.True(check.ValidateGroup(5));

        Assert.Equal(1, Enumerable.Range(0, 10).Sum(_ => Fire(vehicle, check)));
    }

    [Fact]
    public void Firing_early_every_time_gains_no_shots_in_the_long_run()
    {
        var (vehicle, check) = Join(new VehicleConfig { MaxAmmo = 1000, ShootingCooldown = 0.5f });

        var fired = Enumerable.Range(0, 1200).Sum(_ =>
        {
            _battle.Tick(1, milliseconds: 25);
            return Fire(vehicle, check);
        });

        Assert.InRange(fired, 60, 63); // in 30 s
    }

    [Fact]
    public void Another_players_shots_leave_the_magazine_alone()
    {
        var (vehicle, check) = Join(new VehicleConfig { MaxAmmo = 1, ReloadPeriod = 60 });
        var other = _battle.AddVehicle();

        Assert.True(check.Validate());
        _battle.Shoot(other, 0, 10);

        Assert.Equal(1, Fire(vehicle, check));
    }

    [Fact]
    public void Only_living_vehicles_fire_and_each_respawn_has_a_full_magazine()
    {
        var (vehicle, check) = Join(new VehicleConfig { MaxAmmo = 1 });
        Assert.Equal([1, 0], [Fire(vehicle, check), Fire(vehicle, check)]);

        check.OnVehicleDestroyed(vehicle);
        Assert.False(check.Validate());
        Assert.False(check.ValidateGroup(1));

        check.OnVehicleCreated(vehicle);
        Assert.Equal(1, Fire(vehicle, check));
    }

    private (Vehicle Vehicle, AntiCheat.Reloading Check) Join(VehicleConfig config)
    {
        var player = _battle.AddPlayer(vehicle: config);
        var vehicle = _battle.Spawn(player);
        var check = new AntiCheat.Reloading(_battle.World, player.Info);
        check.OnVehicleCreated(vehicle);
        _battle.Start();
        return (vehicle, check);
    }

    /// <summary>The number of shots that leave the gun.</summary>
    private int Fire(Vehicle vehicle, AntiCheat.Reloading check)
    {
        if (!check.Validate())
            return 0;

        _battle.Shoot(vehicle, 0, 10);
        return 1;
    }
}
