/*
 * Covers abilities that place a character in the world: turrets and tracked mines. Each test
 * starts the battle, uses the ability and then finds the deployed object among the world's
 * characters, either by type through TurretsOf or as the newest entry. Removal shows only after a
 * tick, so tests tick between destroying or replacing an object and looking for it. The ability's
 * Active flag is followed alongside, since it depends on whether a deployed object remains.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.Abilities;

public sealed class DeploymentTests
{
    /// <summary>
    /// With MaxObjects at 2, the third use removes the turret at (0, 5) and leaves those at (5, 0)
    /// and (0, -5). The ability stays active until its last turret is gone.
    /// </summary>
    [Fact]
    public void The_newest_turret_replaces_the_oldest()
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: new AbilityTurretConfig { Health = 50, Size = new(1, 1), MaxObjects = 2 });
        battle.Start();

        var ability = battle.Use(owner, 0, 5);
        var first = TurretsOf(battle).Single();
        Assert.Equal((new Vector2(0, 5), Vector2.Up, 50), (first.Position, first.Direction, first.Health));
        battle.Use(owner, 5, 0);
        battle.Use(owner, 0, -5);
        battle.Tick();
        Assert.Equal([new(0, -5), new Vector2(5, 0)], TurretsOf(battle).Select(turret => turret.Position).Order(ByX));

        HurtAll(); // too early: they have only just spawned
        Assert.Equal(2, TurretsOf(battle).Count);
        battle.Pass(1);
        Assert.True(ability.Active);
        HurtAll();
        Assert.Empty(TurretsOf(battle));
        Assert.False(ability.Active);

        // Each call takes a new snapshot of the turrets, so dying ones cannot disturb the loop.
        // The tick afterwards removes those without health.
        void HurtAll()
        {
            TurretsOf(battle).ForEach(turret => battle.Hurt(turret, null, 50));
            battle.Tick();
        }
    }

    /// <summary>
    /// Two levels at 0.1 turn 50 into 60. The turret's shot must use that value even when created
    /// from the config read before the power-up, while the owner's own gun stays at 100.
    /// </summary>
    [Fact]
    public void Power_ups_apply_to_turret_shots()
    {
        using var battle = new TestBattle(GameMode.BattleRoyal);
        GameConfigStorage.ConfigModel.BattleRoyal.PowerUpAbilityFactorImprovements = [0.1f];
        GameConfigStorage.ConfigModel.BattleRoyal.PowerUpAbilityDeltaImprovements = [];
        var owner = battle.AddVehicle(ability: new AbilityTurretConfig { Damage = 50, Health = 50, Size = new(1, 1) });
        // Has to be read before PowerUpAbility, otherwise it would no longer stand for the old
        // config.
        var asClientsKnowIt = battle.AbilityOf(owner).CurrentAbilityAmmoConfig!;
        battle.Start();
        battle.System<AbilitySystem>().PowerUpAbility(owner, 2);
        battle.Use(owner, 0, 5);
        var turret = TurretsOf(battle).Single();

        var shot = battle.World.AmmoSystem.CreateAmmo(turret, turret.Position, new Vector2(0, 9), asClientsKnowIt)!;

        Assert.Equal((60, 100), (shot.Damage, battle.Shoot(owner, 0, 9).Damage));
    }

    /// <summary>
    /// The mine is moved to x = 7, next to an enemy and a friend at 8 and well away from the enemy
    /// at 14. Only the near enemy may lose health, and only if the mine is destroyed rather than
    /// replaced.
    /// </summary>
    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 0)]
    public void A_tracked_mine_explodes_among_enemies_unless_it_is_replaced(bool isReplaced, int damage)
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: new AbilityTrackedMineConfig { Health = 50, Size = new(1, 1), Damage = 100 });
        var enemy = battle.AddVehicle(x: 8, team: 2);
        var friend = battle.AddVehicle(x: 8);
        var farEnemy = battle.AddVehicle(x: 14, team: 2);
        battle.Start();
        battle.Use(owner, 0, 5);
        // The mine is the character created last, so it must be picked up before anything else
        // spawns.
        var mine = battle.World.CharacterSystem.Characters[^1];
        battle.Move(mine, 7, 0);
        battle.Tick();

        if (isReplaced)
            battle.Use(owner, 0, 5);
        else
            battle.World.HealthSystem.SetHealth(mine, 0); // as its client requests on arrival
        battle.Tick();

        Assert.Null(battle.World.CharacterSystem.GetCharacterById(mine.CharacterId));
        Assert.Equal((1000 - damage, 1000, 1000), (enemy.Health, friend.Health, farEnemy.Health));
        Assert.Equal(damage == 0 ? 0 : owner.OwnerId, enemy.DamagerOwnerId);
        // Replacement leaves a new mine behind, which keeps the ability active; an explosion
        // leaves none.
        Assert.Equal(isReplaced, battle.AbilityOf(owner).Active);
    }

    /// <summary>
    /// The enemy is only 2 away from the mine, yet takes no damage because the owner dies and is
    /// removed before the mine's health reaches zero.
    /// </summary>
    [Fact]
    public void A_tracked_mine_does_no_damage_once_its_owner_has_been_destroyed()
    {
        using var battle = new TestBattle();
        var owner = battle.AddVehicle(ability: new AbilityTrackedMineConfig { Health = 50, Size = new(1, 1), Damage = 100 });
        var enemy = battle.AddVehicle(y: 7, team: 2);
        battle.Start();
        battle.Use(owner, 0, 5);
        var mine = battle.World.CharacterSystem.Characters[^1];
        battle.Hurt(owner, enemy, owner.Health);
        battle.Tick();

        battle.World.HealthSystem.SetHealth(mine, 0);
        battle.Tick();

        Assert.Equal(1000, enemy.Health);
    }

    /// <summary>
    /// Compares x alone, which is enough because the two remaining turrets have different x values.
    /// </summary>
    private static Comparer<Vector2> ByX => Comparer<Vector2>.Create((a, b) => a.x.CompareTo(b.x));

    private static List<Character> TurretsOf(TestBattle battle) =>
        [.. battle.World.CharacterSystem.Characters.Where(character => character.CharacterType == CharacterType.Turret)];
}
