using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Play;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>Chooses the team of the next player or bot that joins a group. Teams count from 1.</summary>
public static class TeamSelector
{
    public static byte GetNextTeamIndex(
        IReadOnlyList<BattleOpponent> opponents, GameMode gameMode, int maxPlayers, int teamSize, bool isBot)
    {
        return (byte)(gameMode switch
        {
            GameMode.ResourceHunting or GameMode.BaseDestroy or GameMode.Tutorial or GameMode.Convoy or GameMode.ControlPoints =>
                Members(2) < Members(1) ? 2 : 1,
            GameMode.Trial => opponents.Any(opponent => !opponent.IsBot) ? 2 : 1,
            GameMode.TeamDeathmatch or GameMode.ControlSectors or GameMode.ControlSectorsTutorial or GameMode.BattleRoyal
                or GameMode.BattleRoyalTutorial => PlayConfigStorage.PlayConfig.Mode.IsTeamFillDistributed
                    ? OpenTeams().OrderBy(Members).FirstOrDefault(1)
                    : OpenTeams().FirstOrDefault(0),
            GameMode.BattleIO or GameMode.BattleIOTutorial => isBot ? 2 : 1,
            _ => throw new ArgumentOutOfRangeException(nameof(gameMode), gameMode, "This mode has no team rule."),
        });

        int Members(int team) => opponents.Count(opponent => opponent.TeamIndex == team);

        IEnumerable<int> OpenTeams() => Enumerable.Range(1, maxPlayers / teamSize).Where(team => Members(team) < teamSize);
    }
}
