/*
 * Checks that the server-side reload check lets honest players fire and gives cheaters no extra
 * shots. Join spawns a vehicle, tells a new check about it and starts the battle. Fire then asks
 * the check and, only if it agrees, shoots in the world, so the results of Fire add up to the
 * number of accepted shots. Time passes for the check only when a test moves the battle on with
 * Tick or Pass.
 */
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
    /// The client fires as fast as allowed over a connection with jitter and loss. A lost shot is resent, and the later ones wait for it.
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

        // One pass is one millisecond, 60 s in all. The client acts every 20 ms, while arrivals
        // are handled in the millisecond they are due.
        for (var now = 0; now < 60_000; now++)
        {
            if (now % clientStep == 0)
            {
                if (client.CanShoot(isAbility: false, withoutCooldown: false))
                {
                    client.ProcessRegularShot();
                    var resendDelay = Random.Instance.Range(0, 100) < 5 ? 340 : 0;
                    // Taking the maximum keeps the shots in order. A shot sent at 1000 and resent
                    // may arrive at 1390; one sent at 1300 with a delay of 40 would arrive at 1340
                    // but is held until 1390, so the check sees both at once and still has to
                    // accept them.
                    underWay.Enqueue(lastArrival = Math.Max(lastArrival, now + resendDelay + Random.Instance.Range(30, 130)));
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

        // Without a minimum, a client that hardly ever fired would pass the test.
        Assert.True(fired > 20);
        // Shots still on their way when the time ends were never checked, so they are counted
        // apart from the accepted ones.
        Assert.Equal(fired, passed + underWay.Count);
    }

    [Theory]
    [InlineData(ShotConfig.Mode.Single, 1000, 0.1f)]
    [InlineData(ShotConfig.Mode.Auto, 1000, 0.1f)]
    [InlineData(ShotConfig.Mode.Auto, 1, 0.5f)] // the magazine is always empty
    public void Firing_early_every_time_gains_no_shots_in_the_long_run(ShotConfig.Mode mode, int maxAmmo, float reload)
    {
        var (vehicle, check) = Join(new VehicleConfig
        {
            ShotMode = mode, MaxAmmo = maxAmmo, ShootingCooldown = 0.5f, ReloadingCooldown = 0, ReloadPeriod = reload,
        });

        // 1200 steps of 25 ms make 30 s, with one attempt in each step. At one shot per 0.5 s that
        // allows 60 shots; the range leaves room for two more that come early.
        var fired = Enumerable.Range(0, 1200).Sum(_ =>
        {
            _battle.Tick(1, milliseconds: 25);
            return Fire(vehicle, check);
        });

        Assert.InRange(fired, 60, 62); // in 30 s
    }

    [Fact]
    public void A_volley_costs_as_much_as_each_single_projectile()
    {
        var (vehicle, check) = Join(new VehicleConfig
        {
            ShotMode = ShotConfig.Mode.Burst,
            AmmoPerCascade = 3,
            MaxAmmo = 2,
            ShootingCooldown = 1,
            ReloadingCooldown = 0,
            ReloadPeriod = 1,
        });

        // No Tick or Pass comes between the ten attempts, so the cooldown of 1 s lets only the
        // first through.
        Assert.Equal(1, Enumerable.Range(0, 10).Sum(_ => Fire(vehicle, check)));
        _battle.Pass(1);
        // After a second, a volley of three passes as one shot and starts the same cooldown, which
        // then stops another volley and single shots alike.
        Assert.Equal([true, false], [check.ValidateGroup(3), check.ValidateGroup(3)]); // the second comes too soon
        Assert.Equal(0, Fire(vehicle, check)); // not even one by one
    }

    [Fact]
    public void A_volley_that_is_too_big_pays_for_no_later_shots()
    {
        // With no cooldown and a reload of 60 s, only the two rounds in the magazine limit the
        // shots.
        var (vehicle, check) = Join(new VehicleConfig { MaxAmmo = 2, ReloadPeriod = 60, ShootingCooldown = 0 });

        Assert.False(check.ValidateGroup(200));

        // Both rounds are still there: the refused volley neither used ammo nor left any credit.
        Assert.Equal(2, Enumerable.Range(0, 10).Sum(_ => Fire(vehicle, check)));
    }

    [Fact]
    public void A_volley_that_has_not_left_the_gun_pays_for_no_single_shots()
    {
        var (vehicle, check) = Join(new VehicleConfig { AmmoPerCascade = 5, MaxAmmo = 2, ReloadPeriod = 60, ShootingCooldown = 0 });

        // The volley is approved but never shot in the world. It still costs one of the two
        // rounds, so one single shot remains instead of five prepaid ones.
        Assert.True(check.ValidateGroup(5));

        Assert.Equal(1, Enumerable.Range(0, 10).Sum(_ => Fire(vehicle, check)));
    }

    [Fact]
    public void Only_living_vehicles_fire_and_each_respawn_has_a_full_magazine()
    {
        var (vehicle, check) = Join(new VehicleConfig { MaxAmmo = 1 });
        Assert.Equal([1, 0], [Fire(vehicle, check), Fire(vehicle, check)]);

        check.OnVehicleDestroyed(vehicle);
        Assert.False(check.Validate());
        Assert.False(check.ValidateGroup(1));

        // The magazine was empty before the vehicle was destroyed, so this shot can only come from
        // the refill on creation.
        check.OnVehicleCreated(vehicle);
        Assert.Equal(1, Fire(vehicle, check));
    }

    private (Vehicle Vehicle, AntiCheat.Reloading Check) Join(VehicleConfig config)
    {
        var player = _battle.AddPlayer(vehicle: config);
        var vehicle = _battle.Spawn(player);
        var check = new AntiCheat.Reloading(_battle.World, player.Info);
        // Called by hand because the vehicle was spawned before the check existed. Without it the
        // check would know of no living vehicle.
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
