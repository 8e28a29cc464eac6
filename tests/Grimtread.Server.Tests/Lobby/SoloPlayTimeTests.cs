/*
 * Checks SoloPlayTime, which decides from a result's times and the trophies it would earn whether
 * it is paid yet. Spend returns 0 for a paid result or the milliseconds still to wait, and keeps
 * its account in _saved between calls. The tests move a fake clock with Pass, and EndBattle stamps
 * the current time, so a battle's seconds have to pass before it is called. The constructor loads
 * the content before it reads the rules for _win, and Dispose resets the global clock.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Play;
using Grimtread.Server.Lobby.Battles;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Tests.Battle;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;

namespace Grimtread.Server.Tests.Lobby;

public sealed class SoloPlayTimeTests : IDisposable
{
    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly SaveModel.MatchMaking _saved = new();
    private readonly int _win;

    public SoloPlayTimeTests()
    {
        Clock.Replace(_time);
        BattleSetups.LoadShippedContent();
        var rules = PlayConfigStorage.PlayConfig.Mode;
        _win = rules.TrophiesForBattle + rules.TrophiesForBattleBonus;
    }

    public void Dispose() => Clock.Reset();

    /// <summary>
    /// The first row asks for the most, 8 trophies every 110 s or one in 13.75 s; the second needs
    /// 3 in 42 s, one in 14 s.
    /// </summary>
    [Theory]
    [InlineData(90, 20, 8)] // wins one team battle after the other, faster than bots do
    [InlineData(17, 25, 3)] // is the first to be out of every battle royal
    [InlineData(330, 25, 16)] // a long run of waves
    [InlineData(70, 25, 6)] // two waves only, again and again
    public void An_evening_of_honest_battles_is_paid_at_once(int secondsInBattle, int secondsBetween, int trophies)
    {
        for (var battle = 0; battle < 60; battle++)
        {
            Pass(secondsInBattle + secondsBetween);
            Assert.Equal((battle, 0), (battle, Spend(secondsInBattle, trophies)));
        }
    }

    [Fact]
    public void Two_wins_that_are_applied_at_one_login_are_both_paid_at_once()
    {
        var first = EndBattle(90);
        Pass(110);
        Assert.Equal((0, 0), (SoloPlayTime.Spend(_saved, first, _win), Spend(90, _win)));
    }

    [Fact]
    public void A_result_that_comes_too_soon_is_paid_after_the_time_that_the_player_lacks()
    {
        Spend(90, _win);
        var second = EndBattle(90);
        var wait = SoloPlayTime.Spend(_saved, second, _win);
        Assert.InRange(wait, 1, 110_000);
        _time.Advance(TimeSpan.FromMilliseconds(wait));
        Assert.Equal(0, SoloPlayTime.Spend(_saved, second, _win));
    }

    [Fact]
    public void Ten_minutes_of_invented_results_earn_at_most_half_as_much_again_as_a_strong_player()
    {
        // Many battles at once, each said to have lasted since the start.
        var earned = 0;
        for (var second = 0; second < 600; second++)
        {
            Pass(1);
            // The largest claim comes first in each second, so the smaller ones get only the time
            // that it leaves.
            foreach (var trophies in new[] { 24, _win, 3, 1 })
            {
                if (Spend(second, trophies) == 0)
                    earned += trophies;
            }
        }

        // With 8 trophies for a win the limit is 4 * 8 * 3 / 2 = 48. The lower bound shows that
        // something was paid.
        Assert.InRange(earned, _win, 4 * _win * 3 / 2); // a strong player wins four battles in that time
    }

    private static BattleResult EndBattle(int seconds) =>
        new() { BattleDuration = 1000L * seconds, EndTimestamp = TimeInfo.GlobalTimestamp };

    private long Spend(int secondsInBattle, int trophies) => SoloPlayTime.Spend(_saved, EndBattle(secondsInBattle), trophies);

    private void Pass(int seconds) => _time.Advance(TimeSpan.FromSeconds(seconds));
}
