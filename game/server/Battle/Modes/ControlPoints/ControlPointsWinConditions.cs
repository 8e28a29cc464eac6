using Grimtread.Model.Maps;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ControlPoints;

/// <summary>The battle ends when a team reaches the required score or the time is up; the higher score wins.</summary>
public sealed class ControlPointsWinConditions : BaseWinConditions
{
    // The required score is this many times the worth of all points of the map.
    private const int RequiredScoreFactor = 100;

    public ControlPointsWinConditions(RoomContext room, ControlPointsScore score, MapConfig map)
        : base(room)
    {
        var requiredTeamScore = RequiredScoreFactor * (map.ControlPoints?.Sum(point => point.ScorePerPoint) ?? 0);
        SubscribeToTimeUp(() => Finish(score.GetVictoryTeamIndex(), isTimerUp: true));
        score.OnScoreChanged += () =>
        {
            if (Math.Max(score.GetTeamScore(Teams.First), score.GetTeamScore(Teams.Second)) >= requiredTeamScore)
                Finish(score.GetVictoryTeamIndex(), isTimerUp: false);
        };
    }
}
