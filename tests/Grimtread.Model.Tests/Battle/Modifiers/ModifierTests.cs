/*
 * Checks game modifiers in a running battle: item spawning, the boss timer, assistant scores and
 * area effects. Most tests start a ModifierBattle, let time pass and then look at its items or at
 * the handler taken from GameModifierSystem. The area test instead uses a bare TestBattle and
 * drives the area control by hand.
 */
using Grimtread.Model.Battle.Modifiers;
using Grimtread.Model.Maps;
using Grimtread.Model.Modifiers;
using Grimtread.Model.Unplaced;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.Modifiers;

public sealed class ModifierTests
{
    [Fact]
    public void Items_appear_at_free_points_until_all_are_taken()
    {
        using var modifiers = new ModifierBattle(GameModifier.ItemHealing, new GameModifierConfig.Healing());
        // The third round adds nothing: the zone has room for three items, but its two points hold
        // one each.
        Assert.Equal([1, 2, 2], CountAfterEachRound(modifiers, 3));
        Assert.Equal([0, 20], modifiers.Items.Select(item => item.Position.x).Order());

        modifiers.Items[0].IsAlive = false;
        Assert.Equal([2, 2], CountAfterEachRound(modifiers, 2));
    }

    [Fact]
    public void A_spawn_round_is_limited_to_the_free_points()
    {
        // Amounts and AffectedZones exceed what fits. The first zone yields 2 items, one for each
        // point, and the second 1, its own capacity, so the first round places 3 and the next
        // none.
        var places = new MapConfig.GameModifierConfig
        {
            TickTimestamp = 10 * ModifierBattle.Second,
            Capacity = 9,
            AffectedZones = 5,
            Zones =
            [
                new MapConfig.GameModifierZone { Capacity = 9, Amount = 9, Points = [ModifierBattle.Point(0), ModifierBattle.Point(20)] },
                new MapConfig.GameModifierZone { Capacity = 1, Amount = 9, Points = [ModifierBattle.Point(40), ModifierBattle.Point(60)] },
            ],
        };
        using var modifiers = new ModifierBattle(GameModifier.ItemHealing, new GameModifierConfig.Healing(), places);

        Assert.Equal([3, 3], CountAfterEachRound(modifiers, 2));
    }

    [Theory]
    [InlineData(GameModifier.Undefined, false)]
    [InlineData(GameModifier.AreaHealing, false)]
    [InlineData(GameModifier.NpcBoss, true)]
    public void Some_modifiers_do_nothing_in_battle(GameModifier modifier, bool hasHandler)
    {
        using var modifiers = new ModifierBattle(modifier);
        Assert.Equal([0], CountAfterEachRound(modifiers, 1));
        Assert.Equal(hasHandler, modifiers.Battle.System<GameModifierSystem>().GameModifierHandler != null);
    }

    [Fact]
    public void A_boss_despawns_when_its_time_expires()
    {
        using var modifiers = new ModifierBattle(GameModifier.NpcBoss);
        var boss = modifiers.Battle.AddVehicle();
        var handler = (GameModifierHandler.NpcBoss)modifiers.Battle.System<GameModifierSystem>().GameModifierHandler!;
        // The deadline is an absolute timestamp in milliseconds. Nine ticks of 100 ms leave the
        // boss untouched, and the tenth lands exactly on the deadline, which is enough to kill it.
        handler.ScheduleDeath(boss, TimeInfo.GlobalTimestamp + ModifierBattle.Second);

        modifiers.Pass(0.9f);
        Assert.Equal(1000, boss.Health);
        modifiers.Pass(0.1f);
        Assert.Equal(0, boss.Health);
    }

    [Fact]
    public void Assistant_score_listeners_see_each_teams_current_score()
    {
        using var modifiers = new ModifierBattle(GameModifier.NpcAssistant);
        var handler = (GameModifierHandler.NpcAssistant)modifiers.Battle.System<GameModifierSystem>().GameModifierHandler!;
        var news = new List<string>();
        // The listener reads the score from the handler, so AddScore has to update the total
        // before it raises the event. Points add up by team: 3 + 4 gives team 2 its 7.
        handler.OnTeamScoreChanged += () => news.Add(string.Join(' ', handler.SummonScore));
        handler.AddScore(2, 3);
        handler.AddScore(1, 1);
        handler.AddScore(2, 4);

        Assert.Equal(["[2, 3]", "[2, 3] [1, 1]", "[2, 7] [1, 1]"], news);
    }

    [Fact]
    public void An_area_affects_vehicles_inside_until_it_expires()
    {
        using var battle = new TestBattle();
        var area = new GameModifierArea();
        var control = new CountingArea();
        area.Setup(new GameModifierConfig.AreaHealing { DurationTime = 5 }, ModifierBattle.Point(10));
        control.Init(battle.World, area);
        control.Setup();
        var (inside, visitor) = (battle.AddVehicle(x: 10), battle.AddVehicle());

        for (var tenth = 1; tenth <= 70; tenth++)
        {
            // The visitor is at the area's centre from tick 26 to 44 and back at x = 0 from tick
            // 45.
            battle.Move(visitor, tenth is > 25 and < 45 ? 10 : 0, 0); // the second time only
            battle.Tick(milliseconds: 100);
            // The control was created here and not by the entity system, so it needs its own
            // update, with the same 0.1 s as the tick. A duration of 5 s therefore ends at tick
            // 50.
            control.Update(0.1f);
            Assert.Equal(tenth < 50, area.IsAlive);
        }

        Assert.Equal([inside, inside, visitor], control.Acted);
    }

    /// <summary>
    /// The sequence is lazy: time passes while the assertion enumerates it, so enumerating it twice
    /// would play the rounds twice.
    /// </summary>
    private static IEnumerable<int> CountAfterEachRound(ModifierBattle modifiers, int rounds) => Enumerable.Range(0, rounds).Select(_ =>
    {
        modifiers.Pass(10.1f);
        return modifiers.Items.Count;
    });

    private sealed class CountingArea : GameModifierAreaControl
    {
        /// <summary>
        /// Records a character again for each application, so that the list shows both how often
        /// and in what order they were affected.
        /// </summary>
        public List<Character> Acted { get; } = [];

        protected override void ImplyEffect(Character character) => Acted.Add(character);
    }
}
