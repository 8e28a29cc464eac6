/*
 * Tests the two abilities that change their own vehicle: stealth, which hides it and strengthens
 * its next shot, and leap, which carries it through the air. Each test uses the ability, advances
 * time by seconds or single ticks and reads the flags on the vehicle together with Active on the
 * ability. Timing is part of what is checked, so speeds and lifetimes are chosen to put the end of
 * an effect between two known moments. The last test verifies that an interrupted ability leaves
 * nothing on the old vehicle or its successor.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Tests.Battle.Abilities;

public sealed class StealthAndLeapTests
{
    private const float SpeedAtRest = 9;

    /// <summary>
    /// The resting MaxSpeed is 0.9 of ForwardMaxSpeed, so 9 / 0.9 = 10 is configured to obtain 9.
    /// </summary>
    private static VehicleConfig Vehicle => new() { Health = 1000, AmmoDamage = 100, ForwardMaxSpeed = SpeedAtRest / 0.9f };

    /// <summary>
    /// The bonus of 40 is added to the normal 100 and turns the shot into ability damage. Firing
    /// ends stealth, so the second shot is an ordinary one.
    /// </summary>
    [Fact]
    public void A_shot_from_stealth_deals_more_damage_and_ends_stealth()
    {
        using var battle = new TestBattle();
        var hidden = battle.AddVehicle(ability: new AbilityStealthConfig { Lifetime = 5, Damage = 40 });
        battle.Start();
        battle.Use(hidden, 0, 1);
        battle.Pass(1);
        Assert.True(hidden.IsAbilityStealthActive());

        var first = battle.Shoot(hidden, 0, 9);
        Assert.Equal((140, 40, DamageType.Ability), (first.Damage, first.GetStealthDamage(), first.DamageType));
        Assert.False(hidden.IsAbilityStealthActive());

        var second = battle.Shoot(hidden, 0, 9);
        Assert.Equal((100, 0, DamageType.Regular), (second.Damage, second.GetStealthDamage(), second.DamageType));
    }

    /// <summary>
    /// Limited to 14, the leap takes 14 / 16 = 0.875 seconds and is over within 1.1. Flying the
    /// full 300 would take almost 19 seconds.
    /// </summary>
    [Fact]
    public void A_leap_aimed_beyond_its_range_takes_no_longer_than_others()
    {
        using var battle = new TestBattle();
        var jumper = battle.AddVehicle(ability: new AbilityLeapConfig { MaxRange = 14, Speed = 16 });
        battle.Start();

        var leap = battle.Use(jumper, 0, 300);
        battle.Pass(1.1f);

        Assert.False(leap.Active);
    }

    /// <summary>
    /// Even a hit of zero damage ends stealth. For the timeout, 30 ticks of 0.033 make 0.99
    /// seconds, just under the lifetime of 1, and one more passes it.
    /// </summary>
    [Fact]
    public void Stealth_ends_on_timeout_or_any_hit()
    {
        using var battle = new TestBattle();
        var hidden = battle.AddVehicle(ability: new AbilityStealthConfig { Lifetime = 1 });
        battle.Start();

        var ability = battle.Use(hidden, 0, 1);
        battle.Hurt(hidden, null, 0);
        Assert.Equal((false, false), (ability.Active, hidden.IsAbilityStealthActive()));

        battle.Use(hidden, 0, 1);
        battle.Tick(30);
        Assert.True(ability.Active);
        battle.Tick(); // 1.023 s
        Assert.Equal((false, false), (ability.Active, hidden.IsAbilityStealthActive()));
    }

    [Fact]
    public void A_leaping_vehicle_cannot_be_hit()
    {
        using var battle = new TestBattle();
        var leaping = battle.AddVehicle(vehicle: Vehicle, ability: new AbilityLeapConfig { Speed = 20 });
        var shooter = battle.AddVehicle(y: 6, team: 2);
        battle.AddWall(0, 10, 4, 2);
        battle.Start();

        var ability = battle.Use(leaping, 0, 10);
        var landing = leaping.GetLeapPosition();
        // The wall begins at y = 9, so the landing point must lie short of it although the aim was
        // 10. During the flight MaxSpeed is the leap's own speed.
        Assert.Equal((20, true), (leaping.MaxSpeed, landing.y is > 4 and < 9)); // before the wall
        battle.Shoot(shooter, 0, 0);
        // Waits exactly the flight time, distance divided by speed, so the shot meets the vehicle
        // while it is still leaping.
        battle.Pass(landing.y / 20);
        Assert.Equal((true, 1000), (ability.Active, leaping.Health));

        battle.Tick(2);
        Assert.Equal((false, SpeedAtRest, false), (ability.Active, leaping.MaxSpeed, leaping.IsLeapActive()));
        // The same shot after landing costs 100 health, which shows that the earlier one was not
        // simply a miss.
        battle.Shoot(shooter, 0, 0);
        battle.Pass(1);
        Assert.Equal(900, leaping.Health);
    }

    [Theory]
    [InlineData("dies")]
    [InlineData("is replaced")]
    [InlineData("sees the end of the battle")]
    public void A_vehicle_removed_during_leap_or_stealth_leaves_no_state_behind(string whatHappens)
    {
        // Both last long enough to be interrupted: the leap needs 8 seconds for 8 units, and
        // stealth lasts 9.
        AbilityConfig[] abilities = [new AbilityLeapConfig { Speed = 1 }, new AbilityStealthConfig { Lifetime = 9, Damage = 9 }];
        foreach (var ability in abilities)
        {
            using var battle = new TestBattle();
            var player = battle.AddPlayer(vehicle: Vehicle, ability: ability);
            var first = battle.Spawn(player);
            battle.Start();
            battle.Use(first, 0, 8);
            battle.Tick();

            if (whatHappens == "sees the end of the battle")
                battle.Finish();
            else
                battle.Hurt(first, null, 1000);
            if (whatHappens == "dies")
                battle.Tick(); // otherwise the next vehicle spawns before the wreck is removed
            var next = battle.Spawn(player);

            Assert.Equal((false, false), (first.IsLeapActive(), first.IsAbilityStealthActive()));
            Assert.Equal((SpeedAtRest, SpeedAtRest), (first.MaxSpeed, next.MaxSpeed));
            // A leaked stealth bonus would make this 109.
            Assert.Equal(100, battle.Shoot(next, 0, 9).Damage);
            battle.Tick();
            // The new vehicle's ability must also work and clean up after itself when ended
            // directly, including its fixture being enabled again.
            battle.Use(next, 0, 1).OnDeactivate();
            Assert.Equal((SpeedAtRest, false, false), (next.MaxSpeed, next.IsLeapActive(), next.IsAbilityStealthActive()));
            Assert.True(battle.World.CharacterSystem.GetCharacterControl(next.CharacterId)!.Fixture.Enabled);
        }
    }
}
