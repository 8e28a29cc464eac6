/*
 * Tests how bots choose targets, time their shots, spare beginners and use abilities. A test puts
 * enemies around the bot at the origin of a BotArena, lets Run tick an attack node for an exact
 * time, and reads Aim and IsShooting from the bot. Timers live in the arena and not just in the
 * node, so several tests swap or leave nodes to show what carries over. The times are exact to one
 * 10 ms tick.
 */
using Grimtread.Client.Bots.Nodes.Abilities;
using Grimtread.Client.Bots.Nodes.Attacks;
using Grimtread.Client.Bots.Scoring;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Tests.Bots;

public sealed class BotAttackTests : IDisposable
{
    private readonly BotArena _arena = new();

    private FakeCharacter Bot => _arena.Self;

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void A_bot_aims_at_the_nearest_enemy_that_it_can_see_and_hit()
    {
        // The candidates nearer than 5 each fail for one reason: invisible, dead, a container, or
        // behind the wall. The one at 9 is valid but farther away.
        _arena.AddEnemy(1, 0).IsVisible = false;
        _arena.AddEnemy(2, 0).Health = 0;
        _arena.AddEnemy(3, 0, type: ViewType.Container);
        _arena.AddEnemy(-4, 0);
        _arena.AddEnemy(9, 0);
        var expected = _arena.AddEnemy(5, 0);
        // Covers the negative side, which rules out the enemy at -4.
        _arena.IsBehindWall = position => position.x < 0;
        var attack = new SimpleAttack(_arena, disableAimDeviation: false);

        _arena.Run(attack);
        Assert.Equal((expected.Position, true), (Bot.Aim, Bot.IsShooting));

        // Leaving the node has to clear the aim and the trigger, or the bot would go on firing in
        // its next branch.
        attack.OnExit();
        Assert.Equal((null, false), (Bot.Aim, Bot.IsShooting));
    }

    [Fact]
    public void An_approaching_enemy_is_tracked_and_shot_at_after_the_reaction_delay()
    {
        // At 16 the enemy is too far away even to be aimed at; at 10 it is aimed at but not yet
        // shot at.
        var enemy = _arena.AddEnemy(0, 16);
        var attack = new SimpleAttack(_arena, disableAimDeviation: false);
        _arena.Run(attack, 1000);
        Assert.Null(Bot.Aim);

        enemy.Position = new(0, 10);
        _arena.Run(attack, 300);
        Assert.Equal((enemy.Position, false), (Bot.Aim, Bot.IsShooting));

        enemy.Position = new(0, 9);
        // The first shot comes on the tick 400 ms after the move to 9, which is 700 ms after the
        // move to 10.
        _arena.Run(attack, 390);
        Assert.False(Bot.IsShooting);
        _arena.Run(attack, 10);
        Assert.True(Bot.IsShooting);
    }

    [Fact]
    public void Wave_bots_fire_half_second_bursts_with_a_pause_that_outlasts_a_change_of_branch()
    {
        (_arena.BotBehaviourConfig.FirstShootDelay, _arena.BotBehaviourConfig.CommonShootDelay) = (2, 2);
        _arena.AddEnemy(0, 5);
        var attack = new SimpleIOAttack(_arena, disableAimDeviation: false);

        // The burst still runs at 490 ms and has ended at 500 ms.
        _arena.Run(attack, 490);
        Assert.True(Bot.IsShooting);
        _arena.Run(attack, 10);
        Assert.False(Bot.IsShooting);

        // Re-entering the node must not cut the pause short. The 1500 ms below reach 2000 ms after
        // the start of the burst, where the bot still waits; 20 ms later it fires again.
        attack.OnExit();
        _arena.Run(attack, 1500);
        Assert.False(Bot.IsShooting);
        _arena.Run(attack, 20);
        Assert.True(Bot.IsShooting);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_burst_is_not_prolonged_by_a_line_of_fire_that_flickers(bool changesBranch)
    {
        _arena.AddEnemy(0, 5);
        // Two equal nodes stand for two branches of a behaviour tree. With changesBranch they take
        // turns every 50 ms; otherwise the first is left and entered again each time.
        SafeTutorialBossAttack[] branches = [new(_arena, disableAimDeviation: false), new(_arena, disableAimDeviation: false)];
        var shootingTime = 0;
        // Each of the 80 rounds has 40 ms with a clear line of fire and 10 ms with a blocked one.
        for (var time = 0; time < 4000; time += 50)
        {
            var attack = branches[changesBranch ? time / 50 % 2 : 0];
            _arena.IsBehindWall = _ => false;
            _arena.Run(attack, 40);
            shootingTime += Bot.IsShooting ? 40 : 0;
            _arena.IsBehindWall = _ => true;
            _arena.Run(attack, 10);
            attack.OnExit();
        }

        // The line is clear for 80 * 40 = 3200 ms in total. If each interruption started a new
        // burst, the sum would come near that instead of the length of one burst.
        Assert.InRange(shootingTime, 300, 500);
    }

    [Theory]
    [InlineData("simple", 70, false)]
    [InlineData("royal", 70, false)]
    [InlineData("waves", 40, false)]
    [InlineData("boss", 50, true)]
    public void Gentle_bots_spare_the_weakened_player_until_a_kill_is_allowed(string kind, int sparedHealth, bool sparesAlways)
    {
        Node attack = kind switch
        {
            "simple" => new SafeSimpleAttack(_arena),
            "royal" => new SafeBattleRoyalAttack(_arena),
            "waves" => new SafeSimpleIOAttack(_arena),
            _ => new SafeTutorialBossAttack(_arena, disableAimDeviation: false),
        };
        var hero = _arena.AddEnemy(0, 5, isHero: true);
        // One point above the limit the player is still a valid target, so the node keeps running.
        hero.Health = sparedHealth + 1;
        Assert.Equal(Result.Running, _arena.Run(attack));

        // A kill is allowed once more than 4000 ms have passed since the player's last death,
        // which is set to now.
        _arena.WorldData.HeroKillPeriodInMs = 4000;
        _arena.WorldData.LastDiedTimestamps[hero.OwnerId] = TimeInfo.GlobalTimestamp;
        hero.Health = sparedHealth;
        // Exactly 4000 ms is still too early, so the node fails; the next tick lifts the ban for
        // all but the boss.
        Assert.Equal(Result.Fail, _arena.Run(attack, 4000));
        Assert.Equal(sparesAlways ? Result.Fail : Result.Running, _arena.Run(attack, 10));
    }

    [Fact]
    public void The_tutorial_shooter_fires_one_burst_and_then_waits_until_the_player_has_healed()
    {
        var hero = _arena.AddEnemy(0, 5, isHero: true);
        var attack = new TutorialAttack(_arena, shootTimeInMs: 100);
        _arena.Run(attack, 90);
        Assert.True(Bot.IsShooting);

        // The wound keeps the bot from firing for far longer than the burst of 100 ms took.
        hero.Health = 90;
        _arena.Run(attack, 5000);
        Assert.False(Bot.IsShooting);

        hero.Health = 100;
        // No time passes in this call, so the new burst starts at once when the health is back at
        // 100.
        _arena.Run(attack);
        Assert.True(Bot.IsShooting);
    }

    [Fact]
    public void The_trigger_is_released_behind_a_wall_and_pulled_again_at_once_in_the_next_branch()
    {
        _arena.AddEnemy(0, 5);
        _arena.Run(new SimpleAttack(_arena, disableAimDeviation: false));
        Assert.True(Bot.IsShooting);

        var attack = new SimpleAttack(_arena, disableAimDeviation: false);
        _arena.Run(attack, 1000);
        _arena.IsBehindWall = _ => true;
        // A single call without any time passing is enough to release the trigger.
        _arena.Run(attack);
        Assert.False(Bot.IsShooting);

        attack.OnExit();
        _arena.IsBehindWall = _ => false;
        // A new node fires within one tick, so neither the change of branch nor the wall causes
        // another reaction delay.
        _arena.Run(new SimpleAttack(_arena, disableAimDeviation: false), 10);
        Assert.True(Bot.IsShooting);
    }

    [Fact]
    public void A_bot_that_is_hit_at_a_power_up_box_turns_to_the_attacker_for_three_seconds()
    {
        // The box at 2 is nearer than the enemy at 8, so it is the target as long as nobody
        // attacks the bot.
        var box = _arena.AddEnemy(0, 2, type: ViewType.Container);
        var enemy = _arena.AddEnemy(8, 0);
        var attack = new BattleRoyalSimpleAttack(_arena);
        var goForBox = new PatrolPowerUpBoxUtility(_arena);
        _arena.Run(attack);
        Assert.Equal((box.Position, true), (Bot.Aim, goForBox.UtilityValue > 0));

        // The event carries new Character objects that share just the ids and the attacker's team
        // with the arena's fakes, so the attacker has to be found by id.
        new CharacterDamageEvent
        {
            VictimCharacter = new Character(new CharacterConfig()) { CharacterId = Bot.CharacterId },
            DamagerCharacter = new Character(new CharacterConfig()) { CharacterId = enemy.CharacterId, TeamIndex = enemy.TeamIndex },
        }.Launch();
        _arena.Run(attack, 1000);
        Assert.Equal((enemy.Position, false), (Bot.Aim, goForBox.UtilityValue > 0));

        // Together with the second above this is 4 seconds after the hit, so the three seconds of
        // retaliation are over.
        _arena.Run(attack, 3000);
        Assert.Equal((box.Position, true), (Bot.Aim, goForBox.UtilityValue > 0));

        // Blocks the box alone; the enemy becomes the target again, this time without a hit.
        _arena.IsBehindWall = position => position == box.Position;
        _arena.Run(attack, 1000);
        Assert.Equal(enemy.Position, Bot.Aim);
    }

    /// <summary>
    /// Null coordinates mean that the ability must not be used. Napalm needs the enemy within
    /// range: 7 is accepted and 12 isn't. The tracked mine is aimed towards an enemy at 60 but no
    /// farther than its range of 12. Mines go to the mine point at (3, 4), and stealth targets the
    /// bot's own position once its health is down to 50.
    /// </summary>
    [Theory]
    [InlineData(AbilityConfig.Identifier.Napalm, 100, 7, 0f, 7f)]
    [InlineData(AbilityConfig.Identifier.Napalm, 100, 12, null, null)]
    [InlineData(AbilityConfig.Identifier.TrackedMine, 100, 60, 0f, 12f)]
    [InlineData(AbilityConfig.Identifier.Mines, 100, 60, 3f, 4f)]
    [InlineData(AbilityConfig.Identifier.Turret, 100, 7, null, null)]
    [InlineData(AbilityConfig.Identifier.Stealth, 51, 7, null, null)]
    [InlineData(AbilityConfig.Identifier.Stealth, 50, 7, 0f, 0f)]
    public void Each_kind_of_ability_has_its_own_target(AbilityConfig.Identifier id, int health, float enemyDistance, float? x, float? y)
    {
        Bot.Health = health;
        _arena.AddEnemy(0, enemyDistance);
        _arena.Points.MinePoints.Add(new() { X = 3, Y = 4 });
        var activator = AbilityActivationResolver.Resolve(_arena, new AbilityConfig { ConfigId = id, MaxRange = 12 }, _ => true);

        Assert.Equal(x != null, activator.TryUseAbility());
        // An unused ability must also leave no recorded target, so the empty list is checked as
        // well.
        Assert.Equal(x == null ? [] : [new Vector2(x.Value, y!.Value)], _arena.AbilityAims);
    }
}
