/*
 * Puts each ability through one shared scenario and compares the damage dealt to a single enemy.
 * The theory calls DamageOf once per situation, and every call builds its own battle, so no power,
 * ammo or effect leaks from one situation to the next. DamageOf gets its ability from Create, uses
 * it, simulates about five seconds and returns the enemy's lost health. On the way it also checks
 * that the owner's state is restored, that no stray ammo is left and that nothing was logged as an
 * error.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;
using Vek.Testing;
using static Grimtread.Model.Abilities.AbilityConfig;

namespace Grimtread.Model.Tests.Battle.Abilities;

/// <summary>Runs every ability against the same cases: moving targets, walls, maximum range, a dying owner and repeated use.</summary>
public sealed class AllAbilitiesTests
{
    /// <summary>
    /// Serves both as the MaxRange of every ability and as the limit for aiming, so the two cannot
    /// drift apart.
    /// </summary>
    private const int Range = 12;
    private const float Near = 8;

    /// <summary>
    /// Columns follow the parameters after the identifier. Napalm gives 100 + 3 * 10 = 130, and the
    /// fire wall 50 + 4 * 100 = 450 over its two seconds. Abilities that fire in series show what
    /// an interruption costs: the shotgun lands 3 * 100 when left alone, but only 100 if its owner
    /// dies after the first tick. A second use at that moment restarts the series, giving 100 + 300
    /// = 400.
    /// </summary>
    [Theory] // 100 damage per hit, or 10 for lingering effects
    [InlineData(Identifier.Mines, 300, 0, 300, 100, 300)] // the second use removes the first mine
    [InlineData(Identifier.Turret, 0, 0, 0, 0, 0)]
    [InlineData(Identifier.AirStrike, 100, 0, 100, 100, 200)]
    [InlineData(Identifier.Napalm, 130, 0, 130, 130, 260)]
    [InlineData(Identifier.Dash, 0, 0, 0, 0, 0)]
    [InlineData(Identifier.FlashBang, 100, 0, 100, 100, 200)]
    [InlineData(Identifier.RocketStrike, 800, 0, 800, 100, 900)]
    [InlineData(Identifier.FireWall, 450, 150, 0, 450, 900)]
    [InlineData(Identifier.PiercingStrike, 300, 100, 0, 100, 400)]
    [InlineData(Identifier.SmokeGrenade, 30, 0, 30, 0, 30)]
    [InlineData(Identifier.TrackedMine, 0, 0, 0, 0, 0)]
    [InlineData(Identifier.Stealth, 0, 0, 0, 0, 0)]
    [InlineData(Identifier.Shotgun, 300, 100, 0, 100, 400)]
    [InlineData(Identifier.Pollution, 130, 0, 130, 130, 260)]
    [InlineData(Identifier.DoubleRocket, 200, 200, 0, 0, 400)] // a dead owner's rocket is never detonated
    [InlineData(Identifier.KnockOutStrike, 100, 100, 0, 100, 200)]
    [InlineData(Identifier.Leap, 100, 0, 100, 0, 100)]
    [InlineData(Identifier.ChainLightning, 100, 100, 0, 100, 200)]
    public void An_ability_damages_targets_in_reach_and_ends(
        Identifier identifier, int waiting, int drivingAway, int behindWall, int ofDyingOwner, int usedTwice)
    {
        // One tuple holds all five situations, so a failure shows the whole row instead of
        // stopping at the first difference.
        Assert.Equal(
            (waiting, drivingAway, behindWall, ofDyingOwner, usedTwice),
            (DamageOf(identifier), DamageOf(identifier, speed: 12), DamageOf(identifier, hasWall: true),
                DamageOf(identifier, ownerDies: true), DamageOf(identifier, usedTwice: true)));
        // A target at exactly the maximum range takes full damage. At 18 the shot is still aimed
        // at 12, so the target is 6 beyond the aim point and must stay unharmed.
        Assert.Equal((waiting, 0), (DamageOf(identifier, distance: Range), DamageOf(identifier, distance: Range + 6)));
    }

    private static int DamageOf(
        Identifier identifier,
        float distance = Near,
        float speed = 0,
        bool hasWall = false,
        bool ownerDies = false,
        bool usedTwice = false)
    {
        using var log = new LogCapture();
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: Create(identifier));
        // 5000 health is far above the largest expected total of 900, so the enemy survives and
        // its lost health equals the damage dealt.
        var enemy = battle.AddVehicle(y: distance, team: 2, vehicle: new VehicleConfig { Health = 5000 }, ability: new AbilityDashConfig());
        // Taken before the ability is used, as the reference for checking that any change of speed
        // was undone.
        var speedAtRest = owner.MaxSpeed;
        // The wall lies halfway between the owner at 0 and the enemy at the default distance of 8.
        if (hasWall)
            battle.AddWall(0, 4, 8, 0.5f);

        battle.Start();
        var ability = battle.Use(owner, 0, MathF.Min(distance, Range));
        // One tick lets the first use begin, so the owner's death or the second use interrupts an
        // ability already under way.
        battle.Tick();
        if (ownerDies)
            battle.Hurt(owner, null, 1000);
        if (usedTwice)
            battle.Use(owner, 0, Near);

        // Runs about 152 ticks, longer than the two-second lifetimes configured in Create.
        for (var time = 0f; time < 5; time += 0.033f)
        {
            // Sets the position anew before each tick. With a speed the enemy moves sideways along
            // x; without one it is held in place.
            battle.Move(enemy, speed * time, distance);
            battle.Tick();
        }

        // A turret or tracked mine keeps its ability active while it exists; a dash is ended by the room.
        var isLasting = identifier is Identifier.Turret or Identifier.TrackedMine or Identifier.Dash;
        Assert.Equal(isLasting && !ownerDies, ability.Active);
        Assert.Equal((speedAtRest, false, false), (owner.MaxSpeed, owner.IsLeapActive(), owner.IsAbilityStealthActive()));
        // Comparing with true covers both outcomes of a death: the control may be gone, giving
        // null, or still exist with its fixture disabled. A living owner must have an enabled
        // fixture.
        Assert.Equal(ownerDies, battle.World.CharacterSystem.GetCharacterControl(owner.CharacterId)?.Fixture.Enabled != true);
        // Also passes when no ammo is left; only mines may outlast the simulated time.
        Assert.All(battle.World.AmmoSystem.Ammo, left => Assert.Equal(Identifier.Mines, left.AmmoConfig.GetAbilityIdentifier()));
        Assert.Empty(log.Errors);
        return 5000 - enemy.Health;
    }

    /// <summary>
    /// Sets only what each ability needs beyond the defaults. Damage and MaxRange are assigned
    /// afterwards for all of them, so the expected values share one base of 100 per hit.
    /// </summary>
    private static AbilityConfig Create(Identifier identifier)
    {
        AbilityConfig config = identifier switch
        {
            Identifier.Mines => new AbilityMinesConfig { ExplosionRadius = 2 },
            Identifier.Turret => new AbilityTurretConfig { Health = 100, Size = new(1, 1) },
            Identifier.AirStrike => new AbilityAirStrikeConfig { Speed = 12 },
            Identifier.Napalm => Lingering(new AbilityNapalmConfig()),
            Identifier.Dash => new AbilityDashConfig(),
            Identifier.FlashBang => new AbilityFlashBangConfig { Speed = 12 },
            Identifier.RocketStrike => new AbilityRocketStrikeConfig { AimRadius = 3, ExplosionRadius = 2 },
            Identifier.FireWall => new AbilityFireWallConfig { FirstDamage = 50, Lifetime = 2, DamageInterval = 0.5f },
            Identifier.PiercingStrike => new AbilityPiercingStrikeConfig { Speed = 30, FireRate = 0.1f, BulletCount = 3 },
            Identifier.SmokeGrenade => new AbilitySmokeGrenadeConfig
            {
                Speed = 12,
                FireRate = 0.1f,
                Positions = [new(1, 0), new(-1, 0)],
                Lifetime = 2,
                PeriodicDamageValue = 10,
                PeriodicDamagePeriod = 0.5f,
            },
            Identifier.TrackedMine => new AbilityTrackedMineConfig { Health = 100, Size = new(1, 1) },
            Identifier.Stealth => new AbilityStealthConfig { Lifetime = 2 },
            Identifier.Shotgun => new AbilityShotgunConfig { Speed = 30, BulletCount = 3, FireRate = 0.1f },
            Identifier.Pollution => Lingering(new AbilityPollutionConfig()),
            Identifier.DoubleRocket => new AbilityDoubleRocketConfig { Speed = 30, BulletWidth = 1, ExplosionRadius = 1 },
            Identifier.KnockOutStrike => new AbilityKnockOutStrikeConfig { Speed = 30, BulletWidth = 1, VisualExplosionRadius = 0 },
            Identifier.Leap => new AbilityLeapConfig(),
            Identifier.ChainLightning => new AbilityChainLightningConfig { Speed = 30, BulletWidth = 1, MaxTargets = 2 },
            _ => throw new ArgumentOutOfRangeException(nameof(identifier), identifier, "an ability is expected"),
        };
        config.Damage = 100;
        config.MaxRange = Range;
        return config;
    }

    /// <summary>
    /// Three periodic hits of 10, half a second apart, account for the extra 30 in the expected
    /// values.
    /// </summary>
    private static AbilityConfig Lingering(AbilityLingeringConfig config)
    {
        config.Speed = 12;
        (config.PeriodicDamageCount, config.PeriodicDamagePeriod, config.PeriodicDamageValue) = (3, 0.5f, 10);
        (config.SlowdownDuration, config.WeakingFactor) = (1, 1); // its own damage does not grow with it
        return config;
    }
}
