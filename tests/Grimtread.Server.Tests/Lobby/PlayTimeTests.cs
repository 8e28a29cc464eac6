/*
 * Checks the limit on how fast battle results are paid: PlayTime.Spend returns 0 when a result is
 * paid, or the milliseconds that the player still has to wait. The tests simulate play by moving a
 * fake clock with Pass, stamping results with End and handing them to Spend. TimeSpentUntil in
 * _saved carries over from one Spend to the next, so the order of calls matters. Honest sequences
 * must be paid at once, while invented or hoarded results are held back.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Server.Lobby.Battles;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Tests.Battle;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;

namespace Grimtread.Server.Tests.Lobby;

public sealed class PlayTimeTests : IDisposable
{
    private static readonly Battle Win = new(GameMode.TeamDeathmatch, Place: 0);

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly SaveModel.MatchMaking _saved = new();

    public PlayTimeTests()
    {
        Clock.Replace(_time);
        BattleSetups.LoadShippedContent();
    }

    public void Dispose() => Clock.Reset();

    [Theory]
    [InlineData(90, 20, GameMode.TeamDeathmatch, 0)] // wins one team battle after the other, faster than bots do
    [InlineData(17, 25, GameMode.BattleRoyal, 10)] // is the first to be out of every battle royal
    [InlineData(330, 25, GameMode.BattleIO, 17)]
    [InlineData(70, 25, GameMode.BattleIO, 3)] // two waves only, again and again
    [InlineData(90, 25, GameMode.BattleIO, 5, 300)] // is out early, and leaves while the others go on
    public void An_evening_of_honest_battles_is_paid_at_once(
        int secondsInBattle, int secondsBetween, GameMode mode, int place, int secondsAfter = 0)
    {
        for (var battle = 0; battle < 60; battle++)
        {
            // The last row states a duration of 90 + 300 = 390 s though only 115 s pass per
            // battle. Its battles therefore overlap, and only TimeInBattle tells that the player
            // was there for 90 s.
            Pass(secondsInBattle + secondsBetween);
            var isOnline = secondsAfter > 0 || (mode != GameMode.BattleIO && battle % 2 == 0);
            var played = new Battle(mode, place, isOnline, secondsInBattle);
            Assert.Equal((battle, 0), (battle, Spend(played, End(secondsInBattle + secondsAfter))));
        }
    }

    [Fact]
    public void A_good_player_of_battle_royal_is_paid_before_the_next_battle()
    {
        // The seconds after which bots came third.
        int[] thirdPlaces = [74, 58, 47, 87, 58, 82, 52, 76, 99, 65, 58, 87, 71, 56, 117, 78, 85, 80, 89, 87];
        for (var battle = 0; battle < 200; battle++)
        {
            var seconds = thirdPlaces[battle % thirdPlaces.Length];
            Pass(seconds);
            Assert.Equal((battle, 0), (battle, Spend(new Battle(GameMode.BattleRoyal, Place: 3, battle % 3 == 0), End(seconds))));
            // The product is taken first, so the pauses cycle through 10, 17 and 24 seconds.
            Pass(10 + 7 * battle % 21);
        }
    }

    [Fact]
    public void The_next_battle_is_paid_after_a_servers_clock_was_ahead()
    {
        Spend(Win, End(90));
        // Two hours in milliseconds. The next Spend has to pay in spite of this mark and pull it
        // back to the present or earlier.
        _saved.TimeSpentUntil += 2 * 3_600_000;
        Pass(110);
        Assert.Equal(0, Spend(Win, End(90)));
        Assert.InRange(_saved.TimeSpentUntil, 1, TimeInfo.GlobalTimestamp);
    }

    [Fact]
    public void Two_wins_that_are_applied_at_one_login_are_both_paid_at_once()
    {
        var first = End(90);
        Pass(110);
        // No time passes between the two calls. The older result is spent first, because tuple
        // elements are evaluated from left to right.
        Assert.Equal((0, 0), (Spend(Win, first), Spend(Win, End(90))));
    }

    [Fact]
    public void A_result_that_comes_too_soon_is_paid_after_the_time_that_the_player_lacks()
    {
        Spend(Win, End(90));
        Spend(Win, End(90));
        var third = End(90);
        var wait = Spend(Win, third);
        Assert.InRange(wait, 1, 110_000);
        _time.Advance(TimeSpan.FromMilliseconds(wait));
        // The same result is offered again with its old end time, so a refusal must not use it up.
        Assert.Equal(0, Spend(Win, third));
    }

    [Fact]
    public void A_player_of_the_wave_mode_is_paid_in_time_again_soon_after_a_late_result()
    {
        var battle = new Battle(GameMode.BattleIO, Place: 8);
        var results = new Queue<(long, long)>([End(150), End(150)]);
        var unpaid = results.Count;
        for (var lobby = 0; lobby < 5; lobby++)
        {
            // Pays from the oldest result until one is refused. The count is taken before the next
            // battle joins the queue, so zero at the fifth visit means that the backlog is gone.
            while (results.TryPeek(out var oldest) && Spend(battle, oldest) == 0)
                results.Dequeue();
            unpaid = results.Count;
            Pass(160);
            results.Enqueue(End(150));
        }

        Assert.Equal(0, unpaid);
    }

    [Fact]
    public void Battles_on_servers_that_took_place_at_the_same_time_are_paid_one_after_the_other()
    {
        var defeat = new Battle(GameMode.BattleRoyal, Place: 10, IsOnline: true);
        var time = End(180);
        // The end time stays fixed while the clock moves on, so the five results overlap fully and
        // one becomes payable per 180 s.
        for (var battle = 0; battle < 5; battle++)
        {
            Assert.Equal(0, Spend(defeat, time));
            Assert.NotEqual(0, Spend(defeat, time));
            Pass(180);
        }
    }

    [Theory] // with what a strong player of the mode earns in a minute
    [InlineData(GameMode.TeamDeathmatch, 3.8, 90)]
    [InlineData(GameMode.ControlSectors, 3.4, 85)]
    [InlineData(GameMode.BattleRoyal, 4.8, 120)]
    [InlineData(GameMode.BattleIO, 3.6, 70)]
    public void An_hour_of_invented_results_earns_at_most_three_tenths_more_than_a_strong_player(
        GameMode mode, double strongTrophies, double strongGold)
    {
        // Many battles at once, each said to have lasted since the start.
        Battle[] inventions = [new(mode, Place: 24), new(mode, Place: 16), new(mode, Place: 3), new(mode, Place: 1)];
        var (trophies, gold) = (0, 0);
        for (var second = 0; second < 3600; second++)
        {
            Pass(1);
            // One invention drops out every 900 s, the largest place first; from second 2700 on
            // only Place 1 is left.
            foreach (var invention in inventions.Skip(second / 900))
            {
                if (Spend(invention, End(second)) > 0)
                    continue;

                var rewards = BattleResultApplier.GetRewards(invention.Mode, invention.Result);
                (trophies, gold) = (trophies + rewards.Trophies, gold + rewards.Gold);
            }
        }

        // The lower bounds prove that something was paid at all. For team deathmatch the upper
        // ones are 60 * 3.8 * 1.3 = 296.4 trophies and 60 * 90 * 1.3 = 7020 gold.
        Assert.InRange(trophies, 100, 60 * strongTrophies * 1.3);
        Assert.InRange(gold, 3000, 60 * strongGold * 1.3);
    }

    [Fact]
    public void Of_the_results_that_were_collected_in_a_minute_only_three_are_paid_after_a_night()
    {
        var time = End(60);
        Pass(8 * 3600);
        // The night would have room for 480 such battles, so idle time counts only up to a cap.
        Assert.Equal(3, Enumerable.Range(0, 50).Count(_ => Spend(Win, time) == 0));
    }

    /// <summary>
    /// Reads the clock when called, so the battle's seconds have to be passed before it.
    /// </summary>
    private static (long End, long Duration) End(int seconds) => (TimeInfo.GlobalTimestamp, 1000L * seconds);

    private long Spend(Battle battle, (long End, long Duration) time) => PlayTime.Spend(
        _saved, new BattleResult { GameMode = battle.Mode, EndTimestamp = time.End, BattleDuration = time.Duration }, battle.Result);

    private void Pass(int seconds) => _time.Advance(TimeSpan.FromSeconds(seconds));

    /// <param name="Place">The wave in the wave mode.</param>
    private sealed record Battle(GameMode Mode, int Place, bool IsOnline = false, int SecondsThere = 0)
    {
        /// <summary>
        /// IsWinner is set for defeats too, so in battle royal Place alone tells the outcomes
        /// apart. In the wave mode, wave 10 gives 70 RoundGold.
        /// </summary>
        public OpponentResult Result => new()
        {
            Place = Place,
            IsWinner = true,
            RoundGold = Mode == GameMode.BattleIO ? 7 * Place : 0, // the gold for all enemies, roughly
            NeedValidation = !IsOnline,
            TimeInBattle = 1000L * SecondsThere,
        };
    }
}
