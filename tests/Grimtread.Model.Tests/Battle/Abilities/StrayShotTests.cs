/*
 * Follows single shots through everything they set off. Shots are observed through events, either
 * WatchShots for ammo that is created or OnDamage for hits, and both are subscribed before the
 * ability is used so that nothing is missed. Positions decide who can be hit, and friends stand
 * among the enemies to show that they are skipped. The two lightning tests share the Lightning
 * config and differ in the number of jumps and the loss per jump.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Tests.Battle.Abilities;

/// <summary>Tests shots that continue after a hit: fragmenting rockets and chain lightning.</summary>
public sealed class StrayShotTests
{
    /// <summary>
    /// The rocket is 8 wide, so its sides are 4 from the centre. The enemy in the middle is hit
    /// from both sides and loses 200, while the left one loses 100. The friend on the right mirrors
    /// the left enemy's position and must stay unharmed.
    /// </summary>
    [Fact]
    public void A_double_rocket_explodes_on_both_sides_and_throws_fragments_around()
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: new AbilityDoubleRocketConfig
        {
            Speed = 30,
            MaxRange = 8,
            Damage = 100,
            BulletWidth = 8,
            ExplosionRadius = 3,
            FragmentsCount = 2,
            FragmentsRadius = 2,
            FragmentsDamage = 10,
            FragmentsSpeed = 20,
            FragmentsExplosionRadius = 1,
        });
        var between = battle.AddVehicle(y: 13, team: 2, vehicle: new VehicleConfig { Health = 1000, SizeX = 4 });
        var left = battle.AddVehicle(x: -6, y: 13, team: 2);
        var friend = battle.AddVehicle(x: 6, y: 13);
        var shots = battle.WatchShots();
        battle.Start();

        battle.Use(owner, 0, 1);
        // The flight takes 8 / 30, about 0.27 seconds, so the rocket has exploded by now but its
        // fragments have not yet been created.
        battle.Pass(0.4f);
        var end = shots[0].Position;
        Assert.Equal((800, 900, 1000), (between.Health, left.Health, friend.Health));
        Assert.Single(shots);

        battle.Pass(0.2f);
        // The first shot is the rocket itself. The fragments aim at half its width plus
        // FragmentsRadius, 4 + 2 = 6, to either side.
        Assert.Equal([-6, 6], shots.Skip(1).Select(shot => MathF.Round(shot.AimPoint.x, 3)));
        Assert.All(shots, shot => Assert.Equal(end.y, shot.Position.y, 3)); // they start where the rocket ended
        battle.Pass(1);
        Assert.Equal((800, 890, 1000), (between.Health, left.Health, friend.Health));
    }

    /// <summary>
    /// From the first victim, the enemy at -4 is closest but hidden by the wall, and the friend at
    /// 3 is skipped, so the bolt goes to 6 and then to 9. The last enemy is 9 away from there,
    /// beyond the jump limit of 7.
    /// </summary>
    [Fact]
    public void Lightning_jumps_to_the_nearest_enemy_in_sight_and_grows_weaker()
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: Lightning(maxTargets: 2, damageReduction: 0.25f));
        var behindWall = battle.AddVehicle(x: -4, y: 8, team: 2);
        battle.AddVehicle(x: 3, y: 8); // a friend
        // Added before the nearer enemy, so the order of creation cannot pass for the order of
        // distance.
        var third = battle.AddVehicle(x: 9, y: 8, team: 2);
        var second = battle.AddVehicle(x: 6, y: 8, team: 2);
        var first = battle.AddVehicle(y: 8, team: 2);
        var tooFar = battle.AddVehicle(x: 18, y: 8, team: 2);
        battle.AddWall(-2, 8, 0.5f, 4);
        List<(Vehicle, int)> hits = [];
        battle.World.DamageSystem.OnDamage += info => hits.Add(((Vehicle)info.Victim, info.Damage));
        battle.Start();

        battle.Use(owner, 0, 1);
        battle.Pass(3);

        // The bolt loses 25% at its first victim, like every piercing shot, and another 25% on the second jump.
        Assert.Equal([(first, 100), (second, 75), (third, 56)], hits);
        Assert.Equal((1000, 1000), (behindWall.Health, tooFar.Health));
    }

    /// <summary>
    /// After the first hit 60 remains, and each further jump takes another 40% of that 60: 60, 36,
    /// 12. The next step would be -12 and must stop at 0. Six jumps after the first hit make seven
    /// entries.
    /// </summary>
    [Fact]
    public void Lightning_between_two_victims_never_heals_them()
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: Lightning(maxTargets: 6, damageReduction: 0.4f));
        battle.AddVehicle(y: 8, team: 2);
        battle.AddVehicle(x: 5, y: 8, team: 2);
        List<int> damages = [];
        battle.World.DamageSystem.OnDamage += info => damages.Add(info.Damage);
        battle.Start();

        battle.Use(owner, 0, 1);
        battle.Pass(5);

        Assert.Equal([100, 60, 36, 12, 0, 0, 0], damages);
    }

    /// <summary>
    /// MaxRange limits the bolt from the owner, while NextTargetMaxDistance limits each jump.
    /// MaxTargets counts jumps after the first victim, so 2 allows three hits.
    /// </summary>
    private static AbilityChainLightningConfig Lightning(int maxTargets, float damageReduction) => new()
    {
        Speed = 30,
        MaxRange = 15,
        Damage = 100,
        BulletWidth = 0.5f,
        NextTargetMaxDistance = 7,
        MaxTargets = maxTargets,
        DamageReduction = damageReduction,
    };
}
