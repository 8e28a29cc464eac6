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

    [Theory]
    [InlineData(105, 25, 8)] // wins one team battle after the other, faster than bots do
    [InlineData(45, 45, 3)] // is soon out of every battle royal
    [InlineData(330, 25, 16)] // a long run of waves
    [InlineData(70, 25, 6)] // two waves only, again and again
    public void An_evening_of_honest_battles_is_paid_at_once(int secondsInBattle, int secondsBetween, int trophies)
    {
        for (var battle = 0; battle < 60; battle++)
        {
            Pass(secondsInBattle + secondsBetween);
            Assert.True(SoloPlayTime.TrySpend(_saved, 1000L * secondsInBattle, trophies), $"battle {battle}");
        }
    }

    [Fact]
    public void Ten_minutes_of_invented_results_earn_at_most_half_as_much_again_as_a_strong_player()
    {
        // Many battles at once, each said to have lasted since the start.
        var earned = 0;
        for (var second = 0; second < 600; second++)
        {
            Pass(1);
            foreach (var trophies in new[] { 24, _win, 3, 1 })
            {
                if (SoloPlayTime.TrySpend(_saved, 1000L * second, trophies))
                    earned += trophies;
            }
        }

        Assert.InRange(earned, _win, 4 * _win * 3 / 2); // a strong player wins four battles in that time
    }

    private void Pass(int seconds) => _time.Advance(TimeSpan.FromSeconds(seconds));
}
