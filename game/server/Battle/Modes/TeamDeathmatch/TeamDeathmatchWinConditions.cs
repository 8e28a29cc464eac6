using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.TeamDeathmatch;

/// <summary>The battle ends when a team has the required kills or the round is over; the team with more kills wins.</summary>
public sealed class TeamDeathmatchWinConditions : BaseWinConditions
{
    private readonly TeamDeathmatchScore _score;

    public TeamDeathmatchWinConditions(RoomContext room, TeamDeathmatchScore score)
        : base(room)
    {
        _score = score;
        Timer.OnRoundTimeEnd += () => UnconditionalFinish(isTimerUp: true);
        score.OnScoreChanged += OnScoreChanged;
    }

    private void OnScoreChanged()
    {
        if (Math.Max(_score.Team1Score, _score.Team2Score) >= GameConfigStorage.ConfigModel.TeamDeathmatch.KillsRequired)
            UnconditionalFinish(isTimerUp: false);
    }

    private void UnconditionalFinish(bool isTimerUp) => Finish(Teams.GetLeader(_score.Team1Score, _score.Team2Score), isTimerUp);
}
