/*
 * Measures how long effects last, whom they skip and how they combine. Create builds each ability
 * with a two-second effect and IsAffected reads the matching state from the victim, so one
 * timeline fits all of them; a new ability needs an entry in both. The other tests use their own
 * configs to look at details: overlapping napalm, shorter knock-outs for later victims, and extra
 * damage against weakened ones. Timing matters throughout, because an effect begins only when its
 * shot arrives.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Characters;
using static Grimtread.Model.Abilities.AbilityConfig;

namespace Grimtread.Model.Tests.Battle.Abilities;

/// <summary>Tests the status effects that abilities apply to their victims.</summary>
public sealed class VictimTests
{
    /// <summary>
    /// The friend stands on the same spot as the victim, so only the team can explain why it is not
    /// affected.
    /// </summary>
    [Theory]
    [InlineData(Identifier.Napalm)]
    [InlineData(Identifier.Pollution)]
    [InlineData(Identifier.FlashBang)]
    [InlineData(Identifier.FireWall)]
    [InlineData(Identifier.Shotgun)]
    [InlineData(Identifier.KnockOutStrike)]
    [InlineData(Identifier.Leap)]
    [InlineData(Identifier.ChainLightning)]
    public void Status_effects_last_two_seconds_and_skip_immortal_victims(Identifier identifier)
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: Create(identifier));
        var victim = battle.AddVehicle(y: 6, team: 2);
        var friend = battle.AddVehicle(y: 6, team: 1);
        battle.Start();

        // The period is in milliseconds and ends just before the check at 2.1 seconds. An effect
        // wrongly applied by a shot that needs 0.2 or 0.3 seconds to arrive would still be visible
        // then.
        battle.World.CharacterSystem.SetCharacterImmortalPeriod(victim, 2000);
        battle.Use(owner, 0, 6);
        battle.Pass(2.1f);
        Assert.False(IsAffected(victim, identifier));

        battle.Use(owner, 0, 6);
        battle.Pass(1);
        Assert.True(IsAffected(victim, identifier));
        Assert.False(IsAffected(friend, identifier));
        // Three seconds after the second use the effect must be over, even for the fire wall,
        // which can renew it during its own half second.
        battle.Pass(2);
        Assert.False(IsAffected(victim, identifier));
    }

    /// <summary>
    /// The plain napalm is thrown second and has no slowdown duration. The 100 lost health proves
    /// that it did hit, yet the earlier effect is still running.
    /// </summary>
    [Fact]
    public void Napalm_without_a_duration_does_not_cancel_a_lasting_effect()
    {
        using var battle = new TestBattle();
        var lasting = battle.AddVehicle(ability: Create(Identifier.Napalm));
        var plain = battle.AddVehicle(ability: new AbilityNapalmConfig { Speed = 20, Damage = 100 });
        var victim = battle.AddVehicle(y: 6, team: 2);
        battle.Start();

        battle.Use(lasting, 0, 6);
        battle.Use(plain, 0, 6);
        battle.Pass(1);

        Assert.Equal((900, true), (victim.Health, IsAffected(victim, Identifier.Napalm)));
    }

    /// <summary>
    /// The first victim gets the full 2 seconds, and all later ones 2 * 0.75 = 1.5. The reduction
    /// applies once and does not compound, which would give the third 1.125.
    /// </summary>
    [Fact]
    public void The_first_victim_is_knocked_out_longest()
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: new AbilityKnockOutStrikeConfig
        {
            Speed = 30,
            MaxRange = 20,
            KnockOutDuration = 2,
            KnockOutDurationReduction = 0.25f,
            VisualExplosionRadius = 0,
        });
        foreach (var y in new[] { 6, 11, 16 })
            battle.AddVehicle(y: y, team: 2);

        List<float> durations = [];
        // Reads the duration inside the damage event, so this relies on the knock-out being
        // applied before the event is raised.
        battle.World.DamageSystem.OnDamage += info => durations.Add(info.Victim.GetKnockOutDuration());
        battle.Start();

        battle.Use(owner, 0, 1);
        battle.Pass(1);

        Assert.Equal([2, 1.5f, 1.5f], durations);
    }

    /// <summary>
    /// Factors of different ability types add up: 100 * (1 + 0.5 + 0.25) = 175, where multiplying
    /// them would give 187.5. Further instances of the same type, such as the bystander's unused
    /// napalm, add nothing.
    /// </summary>
    [Fact]
    public void Weakened_victims_take_more_damage_once_per_ability_type()
    {
        using var battle = new TestBattle();
        // Kept as a player rather than a vehicle, because it has to spawn a second time with the
        // same ability.
        var napalm = battle.AddPlayer(ability: Weakening(new AbilityNapalmConfig(), 0.5f));
        var thrower = battle.Spawn(napalm);
        var pollutor = battle.AddVehicle(ability: Weakening(new AbilityPollutionConfig(), 0.25f));
        battle.AddVehicle(ability: Weakening(new AbilityNapalmConfig(), 0.5f)); // a bystander
        var victim = battle.AddVehicle(y: 6, team: 2, vehicle: new VehicleConfig { Health = 5000 });
        battle.Start();

        battle.Use(thrower, 0, 6);
        battle.Pass(1);
        // The second value checks the rounding: 7 * 1.5 = 10.5 becomes 10.
        Assert.Equal((150, 10), (DamageOf(100), DamageOf(7)));

        // After a respawn the owner has a second ability instance, which must not add damage.
        battle.Hurt(thrower, null, 5000);
        battle.Tick();
        battle.Use(battle.Spawn(napalm), 0, 6);
        battle.Pass(1);
        Assert.Equal(150, DamageOf(100));

        // The napalm arrives after 6 / 20 = 0.3 seconds and lasts 2, so it still works at the next
        // check, two seconds after its throw. A longer wait would lose the overlap.
        battle.Use(pollutor, 0, 6);
        battle.Pass(1);
        Assert.Equal(175, DamageOf(100));

        battle.Pass(2);
        Assert.Equal(100, DamageOf(100));

        // Really hurts the victim and returns the difference in health, so the result includes all
        // weakening active at that moment.
        int DamageOf(int damage)
        {
            var before = victim.Health;
            battle.Hurt(victim, pollutor, damage);
            return before - victim.Health;
        }
    }

    /// <summary>
    /// Every effect lasts 2 seconds whatever its property is called. Napalm and pollution get a
    /// weakening factor of 0, leaving only the slowdown to observe.
    /// </summary>
    private static AbilityConfig Create(Identifier identifier) => identifier switch
    {
        Identifier.Napalm => Weakening(new AbilityNapalmConfig { SlowdownFactor = 0.5f }, 0),
        Identifier.Pollution => Weakening(new AbilityPollutionConfig { SlowdownFactor = 0.5f }, 0),
        Identifier.FlashBang => new AbilityFlashBangConfig { Speed = 20, BlindnessTime = 2, SlowdownFactor = 0.5f },
        Identifier.FireWall => new AbilityFireWallConfig { Lifetime = 0.5f, SlowdownDuration = 2, SlowdownFactor = 0.5f },
        Identifier.Shotgun => new AbilityShotgunConfig { Speed = 30, StunDuration = 2 },
        Identifier.KnockOutStrike => new AbilityKnockOutStrikeConfig { Speed = 30, KnockOutDuration = 2 },
        Identifier.Leap => new AbilityLeapConfig { BlindnessTime = 2 },
        Identifier.ChainLightning => new AbilityChainLightningConfig { Speed = 30, SlowdownDuration = 2, SlowdownFactor = 0.5f },
        _ => throw new ArgumentOutOfRangeException(nameof(identifier), identifier, "an ability with an effect is expected"),
    };

    /// <summary>
    /// Changes the given config and returns the same object, so it can wrap a constructor call.
    /// </summary>
    private static AbilityLingeringConfig Weakening(AbilityLingeringConfig config, float factor)
    {
        (config.Speed, config.SlowdownDuration, config.WeakingFactor) = (20, 2, factor);
        return config;
    }

    /// <summary>
    /// A flash bang counts only if it both slows and blinds. The last arm stands for chain
    /// lightning and also catches any other identifier, whereas Create throws for those.
    /// </summary>
    private static bool IsAffected(Character victim, Identifier identifier) => identifier switch
    {
        Identifier.Napalm => victim.GetNapalmSlowDownFactor() > 0,
        Identifier.Pollution => victim.GetPollutionSlowDownFactor() > 0,
        Identifier.FlashBang => victim.GetFlashBangSlowDownFactor() > 0 && victim.IsFlashBangBlindness(),
        Identifier.FireWall => victim.GetFireWallSlowDownFactor() > 0,
        Identifier.Shotgun => victim.IsShotgunStunActive(),
        Identifier.KnockOutStrike => victim.IsKnockOutActive(),
        Identifier.Leap => victim.IsLeapBlindness(),
        _ => victim.GetChainLightningSlowDownFactor() > 0,
    };
}
