/*
 * Sends a test battle server the shots, volleys and abilities of a cheating client and checks what
 * the server makes of them. A test calls Enter before it sends anything; that starts a battle of
 * two players and hooks the creation of ammunition, so _shots grows by what the server creates and
 * not by what was asked for. FireSingle, FireVolley and UseAbility then send requests,
 * _server.Pass lets the battle's time run, and the results are compared with fixed limits or with
 * CountHonestShots.
 */
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Grimtread.Server.Tests.Battle;

/// <summary>A modified client asks for shots and abilities that an honest client would not ask for.</summary>
public sealed class GunCheatTests : IDisposable
{
    private const int StepMilliseconds = 20;

    private readonly TestBattleServer _server = new();
    private readonly List<float> _shots = []; // each with its charge as a factor on the damage
    private TestPlayer _cheater = null!;
    private Vehicle _vehicle = null!;

    public void Dispose() => _server.Dispose();

    [Theory]
    [InlineData(VehicleConfig.Identifier.JeepMachineGun, 7)] // automatic
    [InlineData(VehicleConfig.Identifier.TankMedium02, 3)]
    [InlineData(VehicleConfig.Identifier.Arty02, 2)]
    [InlineData(VehicleConfig.Identifier.MLRS, 7)] // volleys of seven
    public void A_gun_fires_at_its_own_rate_however_often_it_is_asked(VehicleConfig.Identifier vehicle, int maxAtOnce)
    {
        const int Duration = 30_000;
        Enter(vehicle);
        // The most projectiles created within one step. The total alone wouldn't show a gun that
        // saves up its shots and releases them together.
        var mostAtOnce = 0;
        for (var time = 0; time < Duration; time += StepMilliseconds)
        {
            var earlier = _shots.Count;
            for (var i = 0; i < 10; i++)
                FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1));

            // At time 0 the delay is 30 seconds and at time 10,000 it is 20, so 1,500 volleys of
            // seven projectiles fall due at the same moment. Unless the rate is also enforced
            // then, they burst out in the last step.
            FireVolley(delay: (Duration - time) / 1000f); // all at the end
            _server.Pass(StepMilliseconds);
            mostAtOnce = Math.Max(mostAtOnce, _shots.Count - earlier);
        }

        Assert.InRange(_shots.Count, 1, 1.1 * CountHonestShots(vehicle, Duration));
        Assert.InRange(mostAtOnce, 1, maxAtOnce);
    }

    [Theory]
    [InlineData(VehicleConfig.Identifier.MLRS, 7.4f)]
    [InlineData(VehicleConfig.Identifier.TankHeavy02, 1.2f)]
    public void A_volley_fans_out_wherever_the_client_aims_its_projectiles(VehicleConfig.Identifier vehicle, float width)
    {
        Enter(vehicle);
        var targets = new List<Vector2>();
        _server.World.AmmoSystem.OnAmmoCreated += ammo => targets.Add(ammo.AimPoint);

        FireVolley(delay: 0, Application.Get<VehicleConfigStorage>().GetConfig(vehicle)!.AmmoPerCascade); // all at one point
        _server.Pass(1000);

        // The request gives each projectile the same aim, so the distance between the first and
        // the last is the server's doing.
        Assert.Equal(width, MathF.Round(Vector2.Distance(targets[0], targets[^1]), 1));
    }

    [Fact]
    public void A_shot_has_at_most_the_charge_that_the_gun_can_have_gained()
    {
        Enter(VehicleConfig.Identifier.Electric);
        var range = 0f;
        _server.World.AmmoSystem.OnAmmoDestroyed += ammo => range = MathF.Max(range, ammo.AmmoConfig.Range);
        for (var time = 0; time < 10_000; time += StepMilliseconds)
        {
            FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1)); // without any
            FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1), charge: 1);
            _server.Pass(StepMilliseconds);
        }

        // The gun charges for 1.4 seconds, which it had before the first shot, and fires again after half of them.
        Assert.Equal((2, 17), (_shots[0], range));
        // Half of the charging time is 0.7 seconds and gives a factor of 1 + 0.5 = 1.5, so the
        // second and third shots stay below 1.6 although the charged requests claim 2.
        Assert.All(_shots[1..3], charge => Assert.InRange(charge, 1, 1.6f));
    }

    [Fact]
    public void A_gun_that_charges_only_its_damage_keeps_its_charge()
    {
        var config = Application.Get<VehicleConfigStorage>().GetConfig(VehicleConfig.Identifier.Electric)!;
        // FireSingle reads this config from the same storage, and so may later tests. The finally
        // block therefore puts the old range back even when the assertion fails.
        var range = config.AmmoMaxRangeCharged;
        try
        {
            // With both ranges equal, FireSingle interpolates to the same range for any share, and
            // only the damage factor of 1 + 0.5 = 1.5 still tells the charge.
            config.AmmoMaxRangeCharged = config.GetAmmoMaxRange(isMoving: false);
            Enter(VehicleConfig.Identifier.Electric);
            FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1), charge: 0.5f);
            _server.Pass(StepMilliseconds);
            Assert.Equal([1.5f], _shots);
        }
        finally
        {
            config.AmmoMaxRangeCharged = range;
        }
    }

    [Fact]
    public void A_turret_fires_at_its_own_rate()
    {
        Enter(VehicleConfig.Identifier.TankLight02);
        UseAbility(Vector2.Up * 3);
        _server.Pass(2000);
        var turret = _server.World.CharacterSystem.Characters.OfType<Turret>().Single();
        for (var time = 0; time < 20_000; time += StepMilliseconds)
        {
            FireSingle(turret, OrvaneConfigurator.GetSecondaryAmmoConfigId(1, AbilityConfig.Identifier.Turret));
            _server.Pass(StepMilliseconds);
        }

        // The loop asks 1,000 times. 20 / 0.35 gives about 57 shots, and the 0.75 seconds allowed
        // in advance add about two.
        Assert.InRange(_shots.Count, 56, 60); // one every 0.35 seconds, and those of the next 0.75 seconds early
    }

    [Fact]
    public void A_stunned_vehicle_can_use_neither_gun_nor_ability_once_its_client_knows()
    {
        Enter(VehicleConfig.Identifier.TankHeavy01);
        _vehicle.SetShotgunStun(2);
        _server.Pass(500);
        Assert.Equal((1, true), Act());

        _server.Pass(1400);
        Assert.Equal((0, false), Act());

        // The first stun runs from 0 to 2,000 ms and this one from 1,900 to 3,900. At 2,100 the
        // first is over and the second only 200 ms old, so Act succeeds; at 3,100 it fails; at
        // 4,000 neither stun is left.
        _vehicle.SetDashStun(2); // the client doesn't know of the second stun when the first one ends
        _server.Pass(200);
        Assert.Equal((1, true), Act());
        _server.Pass(1000);
        Assert.Equal((0, false), Act());
        _server.Pass(900);
        Assert.Equal((1, true), Act());

        (int Shots, bool IsDashing) Act()
        {
            _shots.Clear();
            FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1));
            UseAbility(Vector2.Up);
            _server.Pass(0);
            var isDashing = _vehicle.IsAbilityDashActive();
            // Ends the dash again, or the next call could find it still active and report a
            // success for a refused request.
            _cheater.Request<DeactivateAbilityRequest>(request =>
            {
                request.VehicleId.Value = _vehicle.CharacterId;
                request.AbilityId.Value = AbilityConfig.Identifier.Dash;
            });
            return (_shots.Count, isDashing);
        }
    }

    [Fact]
    public void A_stun_is_no_chance_to_fire_all_at_once()
    {
        Enter(VehicleConfig.Identifier.TankLight02);
        _vehicle.SetShotgunStun(2);
        for (var time = 0; time < 1900; time += StepMilliseconds)
        {
            FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1));
            _server.Pass(StepMilliseconds);
        }

        Assert.InRange(_shots.Count, 1, 3); // those of the first 0.75 seconds
    }

    [Fact]
    public void Two_shots_that_arrive_together_after_lost_packets_are_both_fired()
    {
        Enter(VehicleConfig.Identifier.TankHeavy02);
        FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1));
        // This request comes too early for the gun. It is held back rather than refused, so there
        // is one shot at once and a second within 500 ms.
        FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1));
        _server.Pass(0);
        Assert.Single(_shots);
        _server.Pass(500);
        Assert.Equal(2, _shots.Count);
    }

    [Fact]
    public void The_log_says_why_a_shot_is_refused()
    {
        // The requests below break one rule after another, in the order of the expected causes.
        // Distinct folds the repeated refusals of the ten quick shots into one.
        Enter(VehicleConfig.Identifier.TankHeavy01);
        var gun = OrvaneConfigurator.GetBaseAmmoConfigId(1);
        using var log = new LogCapture();
        FireSingle(new Vehicle(new CharacterConfig()) { CharacterId = 200 }, gun);
        FireSingle(_server.Vehicle(2), gun);
        FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(2));
        for (var i = 0; i < 10; i++)
            FireSingle(_vehicle, gun);

        _server.Pass(0);
        _vehicle.SetShotgunStun(2);
        _server.Pass(1000);
        FireSingle(_vehicle, gun);
        _server.Pass(0);

        const string Cause = "ammo component :: cause = ";
        Assert.Equal(
            [
                "the character doesn't exist",
                "the sender doesn't control the character",
                "the ammunition isn't that of the character's gun",
                "the gun isn't loaded",
                "the vehicle is stunned, blinded or in the air",
            ],
            log.Lines.Where(line => line.Contains(Cause)).Select(line => line[(line.IndexOf(Cause) + Cause.Length)..]).Distinct());
    }

    [Fact]
    public void Artillery_hits_nothing_within_its_minimum_range()
    {
        Enter(VehicleConfig.Identifier.Arty01);
        var distances = new List<float>();
        _server.World.AmmoSystem.OnAmmoCreated += ammo => distances.Add(Vector2.Distance(_vehicle.Position, ammo.AimPoint));

        // FireSingle aims one unit away from the vehicle, and the ability's aim is a vector of
        // length 1, yet the targets must come out at distances of 4 and 5.
        FireSingle(_vehicle, OrvaneConfigurator.GetBaseAmmoConfigId(1));
        UseAbility(-_vehicle.Position.Normalized); // towards open ground
        _server.Pass(100);

        Assert.Equal([4, 5], distances.Select(distance => MathF.Round(distance, 1)));
    }

    /// <summary>
    /// Plays an honest client that fires as soon as its gun allows, on a VehicleReloading outside
    /// any battle. It counts projectiles, not pulls of the trigger: with an AmmoPerCascade of 7,
    /// one shot adds 7. That makes the result comparable with the ammunition created on a server.
    /// </summary>
    internal static int CountHonestShots(VehicleConfig.Identifier vehicle, int duration)
    {
        var config = Application.Get<VehicleConfigStorage>().GetConfig(vehicle)!;
        var magazine = new VehicleReloading(new Vehicle(new CharacterConfig()), config, onMaxAmmo: null, onReload: null);
        var shots = 0;
        for (var time = 0; time < duration; time += StepMilliseconds)
        {
            if (magazine.CanShoot(isAbility: false, withoutCooldown: false))
            {
                magazine.ProcessRegularShot();
                shots += config.AmmoPerCascade;
            }

            magazine.Update(StepMilliseconds / 1000f);
        }

        return shots;
    }

    /// <summary>
    /// Must run before any request, since it sets the cheater and the vehicle. Its handler notes
    /// ammunition from anyone in the battle, not just the cheater's.
    /// </summary>
    private void Enter(VehicleConfig.Identifier vehicle)
    {
        _cheater = _server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, vehicle, (1, 1), (2, 2)))[0];
        _vehicle = _server.Vehicle(1);
        _server.World.AmmoSystem.OnAmmoCreated += ammo => _shots.Add(ammo.GetAmmoChargingDamage());
    }

    private void UseAbility(Vector2 aim)
    {
        // Charged on the server directly, so that a refusal can't come from a lack of charge.
        _server.World.FindSystem<AbilitySystem>()!.ChargeAbility(_vehicle);
        _cheater.Request<ActivateAbilityRequest>(request =>
        {
            request.VehicleId.Value = _vehicle.CharacterId;
            request.AbilityId.Value = AbilityConfig.Identifier.Mines; // the server knows which one it is
            request.Aim.Value = aim;
        });
    }

    /// <summary>
    /// Sends from the cheater's connection whoever the shooter is, which lets a test name a foreign
    /// or missing character. Without a charge, the extended data stay unset.
    /// </summary>
    private void FireSingle(Character shooter, int gun, float? charge = null) => _cheater.Request<AmmoInstantiateRequest>(shot =>
    {
        shot.CharacterId.Value = shooter.CharacterId;
        shot.AmmoConfigId.Value = gun;
        shot.Direction.Value = Vector2.Up;
        shot.AimPosition.Value = shooter.Position + Vector2.Up;
        shot.ShotIndex.Value = 0;
        if (charge is { } share)
        {
            var config = Application.Get<VehicleConfigStorage>().GetConfig(VehicleConfig.Identifier.Electric)!;
            // A share of 0 gives the uncharged range and 1 the full one, while the damage factor
            // runs from 1 to 2. The config is that of Electric whatever the shooter, so a charge
            // suits only that vehicle.
            var range = MathOperations.Lerp(config.GetAmmoMaxRange(isMoving: false), config.AmmoMaxRangeCharged, share);
            shot.ExtendedUserData.Value = AmmoExtentions.ConfigureAmmoChargingExtendedUserData(range, 36, 0, 1 + share);
        }
    });

    /// <summary>
    /// The three arrays run in parallel with one entry for each projectile, so they must grow
    /// together. The delay is in seconds and the same for the whole volley.
    /// </summary>
    private void FireVolley(float delay, int shots = 7) => _cheater.Request<AmmoGroupInstantiateRequest>(volley =>
    {
        volley.CharacterId.Value = _vehicle.CharacterId;
        volley.BulletConfigId.Value = OrvaneConfigurator.GetBaseAmmoConfigId(1);
        for (var i = 0; i < shots; i++)
        {
            AddPoint(volley.AimPositions);
            AddPoint(volley.ShootOffsets);
            volley.Delays.Add(new FloatParam { Value = delay });
        }

        static void AddPoint(ArrayParam<ShortVector2Param> points)
        {
            var point = points.CreateItem();
            point.Value = Vector2.Up;
            points.Add(point);
        }
    });
}
