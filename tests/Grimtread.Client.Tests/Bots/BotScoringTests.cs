using Grimtread.Client.Bots.Scoring;
using Vek.Simulation.Client;
using Vek.Simulation.Collectables;

namespace Grimtread.Client.Tests.Bots;

public sealed class BotScoringTests : IDisposable
{
    private readonly BotArena _arena = new();

    private FakeCharacter Bot => _arena.Self;

    public void Dispose() => _arena.Dispose();

    [Theory]
    [InlineData(10, 29, 0, 600)]
    [InlineData(10, 30, 0, 0)]
    [InlineData(25, 29, 0, 400)]
    [InlineData(60, 50, 0, 200)]
    [InlineData(60, 50, 8, 50)]
    [InlineData(60, 70, 0, 50)]
    public void Hiding_is_for_hurt_bots_near_an_enemy_or_in_their_own_half(float enemyDistance, int health, float y, float weight)
    {
        (Bot.Health, Bot.Position) = (health, new(0, y));
        _arena.AddEnemy(enemyDistance, y);

        Assert.Equal(weight, new HideUtility(_arena).UtilityValue);
    }

    [Fact]
    public void Retreat_weighs_cargo_ammunition_and_only_the_visible_enemies()
    {
        (Bot.ResourcesInside, Bot.AmmoRatio, Bot.Health) = (2, 0.2f, 40);
        _arena.AddEnemy(5, 0);
        _arena.AddEnemy(6, 0).Health = 90;
        _arena.AddEnemy(7, 0).IsVisible = false;
        _arena.AddEnemy(25, 0);

        Assert.Equal(115, new RetreatUtility(_arena).UtilityValue, 0.01f);
    }

    [Theory]
    [InlineData(5.9f, 1000, 0)]
    [InlineData(6.1f, 0, 50)]
    public void Bots_keep_their_distance_from_a_human(float distance, float detour, float capture)
    {
        _arena.AddEnemy(distance, 0, isHero: true);

        Assert.Equal(detour, new EnemyDetourUtility(_arena).UtilityValue);
        Assert.Equal(capture, new TakeControlPointUtility(_arena).UtilityValue);
        Assert.Equal(0, new PursuitAndPatrolEnemyUtility(_arena).UtilityValue);
    }

    [Fact]
    public void Bots_in_the_safe_area_pursue_nobody_and_fetch_nothing_outside_it()
    {
        var pursuit = new PursuitAndPatrolEnemyUtility(_arena);
        _arena.LimitSafeArea(radius: 10);
        _arena.AddEnemy(9, 0);
        Assert.Equal(0, pursuit.UtilityValue);

        _arena.AddEnemy(0, 5);
        Assert.NotEqual(0, pursuit.UtilityValue);

        var items = OrvaneEngine.Instance.GetCollectableItems();
        items.Add(new CollectableItem(1, new CollectableConfig()) { Position = new(-8, 0) });
        items.Add(new CollectableItem(2, new CollectableConfig()) { Position = new(0, -6) });
        _arena.Self.Position = new(-4, 0);
        Assert.Same(items[1], _arena.ObjectsProvider.GetNearestResource());
    }

    [Fact]
    public void A_player_who_hides_is_hunted_after_four_to_six_seconds()
    {
        var hero = _arena.AddEnemy(15, 0, isHero: true);
        var hunt = new FindHidedRealPlayerUtility(_arena);
        hero.IsVisible = false;
        Assert.Equal(0, hunt.UtilityValue);
        _arena.Pass(4000);
        Assert.Equal(0, hunt.UtilityValue);
        _arena.Pass(2001);
        Assert.Equal(10000, hunt.UtilityValue);

        hero.IsVisible = true;
        Assert.Equal(0, hunt.UtilityValue);
        hero.IsVisible = false;
        Assert.Equal(0, hunt.UtilityValue);
    }

    [Fact]
    public void A_bot_reconsiders_when_its_situation_changes_but_only_every_two_to_seven_seconds()
    {
        var recheck = new RecheckUtilityProvider(_arena);
        Assert.False(After(1999));
        Assert.True(After(1));

        Bot.Health = 90;
        Assert.False(After(3000));
        Bot.Health = 89;
        Assert.True(After(0));

        var enemy = _arena.AddEnemy(20, 0);
        Assert.True(After(2000));
        enemy.Position = new(90, 0);
        Assert.False(After(2000));
        enemy.IsVisible = false;
        Assert.True(After(0));

        Assert.False(After(7000));
        Assert.True(After(1));

        bool After(int milliseconds)
        {
            _arena.Pass(milliseconds);
            return recheck.NeedRecheck;
        }
    }
}
