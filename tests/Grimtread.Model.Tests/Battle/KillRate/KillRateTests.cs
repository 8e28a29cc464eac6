/*
 * Tests the news about kills: first blood, kills in a row and revenge. The constructor sets the
 * streak window in the static configuration, attaches a News listener and starts a battle with one
 * player against two. Each test calls Kill, which destroys a vehicle and returns the lines News
 * collected for that kill. Kill takes indexes into _players, whereas the lines show owner ids, so
 * index 0 appears as 1.
 */
using Grimtread.Model.Battle.KillRate;
using Grimtread.Model.Rules;

namespace Grimtread.Model.Tests.Battle.KillRate;

public sealed class KillRateTests : IDisposable
{
    private readonly TestBattle _battle = new();
    private readonly News _news = new();
    private readonly List<TestBattle.Player> _players;

    public KillRateTests()
    {
        // Seconds allowed between kills of one streak; the values passed as secondsLater in the
        // streak test are chosen around it.
        GameConfigStorage.ConfigModel.Gameplay.KillSequence = 5;
        _battle.World.AttachHandlers(_news);
        _players = [_battle.AddPlayer(), _battle.AddPlayer(team: 2), _battle.AddPlayer(team: 2)];
        _battle.Start();
    }

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_kill_streak_lasts_while_the_killer_lives_and_kills_in_time()
    {
        Assert.Equal(["first blood 1", "1 in a row by 1"], Kill(killer: 0, victim: 1));
        Assert.Equal(["2 in a row by 1"], Kill(killer: 0, victim: 2, secondsLater: 4));
        // A value equal to the window of 5 still extends the streak, while 6 in the next call
        // starts again at 1.
        Assert.Equal(["3 in a row by 1"], Kill(killer: 0, victim: 2, secondsLater: 5));
        Assert.Equal(["1 in a row by 1"], Kill(killer: 0, victim: 2, secondsLater: 6));

        Kill(killer: 1, victim: 0);
        // The killer's own death has ended the streak, so the count is 1 although secondsLater is
        // well below 5.
        Assert.Equal(["1 in a row by 1", "revenge by 1"], Kill(killer: 0, victim: 1, secondsLater: 1));
    }

    [Fact]
    public void Revenge_is_reported_once_per_death()
    {
        Kill(killer: 0, victim: 1);
        Assert.Contains("revenge by 2", Kill(killer: 1, victim: 0));
        // The first kill in return used up the revenge for the earlier death. A new one needs a
        // new death: index 0 has died and may take revenge, and that kill in turn gives index 1 a
        // fresh claim.
        Assert.DoesNotContain("revenge by 2", Kill(killer: 1, victim: 0));
        Assert.Contains("revenge by 1", Kill(killer: 0, victim: 1));
        Assert.Contains("revenge by 2", Kill(killer: 1, victim: 0));
    }

    [Fact]
    public void Accidental_deaths_credit_no_player()
    {
        Assert.Empty(Kill(killer: null, victim: 0));
        Assert.Empty(Kill(killer: 1, victim: 1));
        // First blood is still available, so neither the death without a killer nor the
        // self-inflicted one used it up.
        Assert.Equal(["first blood 1", "1 in a row by 1"], Kill(killer: 0, victim: 1));
    }

    /// <summary>Kills the victim and returns the resulting notifications. Spawns vehicles for players who have none.</summary>
    private List<string> Kill(int? killer, int victim, int secondsLater = 0)
    {
        var damager = killer == victim || killer == null ? null : _battle.Spawn(_players[killer.Value]);
        var vehicle = _battle.Spawn(_players[victim]);
        // Cleared after spawning and before the damage, so the result holds only what this kill
        // and the tick after it reported.
        _news.Lines.Clear();
        _battle.Hurt(vehicle, killer == victim ? vehicle : damager, 1000);
        _battle.Tick(milliseconds: secondsLater * 1000);
        return [.. _news.Lines];
    }

    public sealed class News
    {
        public List<string> Lines { get; } = [];

        [FirstBloodHappenedHandler]
        public void OnFirstBlood(byte owner) => Lines.Add("first blood " + owner);

        [MultiKillHappenedHandler]
        public void OnMultiKill(byte owner, int count) => Lines.Add($"{count} in a row by {owner}");

        [RevengeHappenedHandler]
        public void OnRevenge(byte owner) => Lines.Add("revenge by " + owner);
    }
}
