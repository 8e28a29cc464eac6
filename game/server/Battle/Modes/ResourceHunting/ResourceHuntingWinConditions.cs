using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ResourceHunting;

/// <summary>
/// A countdown runs while a team carries the required resources, and restarts when the lead changes. When it or the round ends, the team
/// with more resources wins.
/// </summary>
public sealed class ResourceHuntingWinConditions : BaseWinConditions
{
    private readonly ResourceHuntingScore _score;
    private byte _countdownTeam = Teams.None;

    public ResourceHuntingWinConditions(RoomContext room, ResourceHuntingScore score)
        : base(room)
    {
        _score = score;
        SubscribeToTimeUp(() => Finish(Teams.GetLeader(score.Team1Score, score.Team2Score), isTimerUp: _countdownTeam == Teams.None));
        score.OnScoreChanged += OnScoreChanged;
    }

    private void OnScoreChanged()
    {
        var (first, second) = (_score.Team1Score, _score.Team2Score);
        var leader = first > second ? Teams.First : Teams.Second;
        var team = Math.Max(first, second) >= GameConfigStorage.ConfigModel.ResourceHunting.ResourceRequired ? leader : Teams.None;
        if (team == _countdownTeam)
            return;

        _countdownTeam = team;
        if (team == Teams.None)
            Timer.StopCountdown();
        else
            Timer.StartCountdown();
    }
}
