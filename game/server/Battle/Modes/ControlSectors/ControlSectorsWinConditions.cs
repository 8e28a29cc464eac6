using Grimtread.Model.Battle;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ControlSectors;

/// <summary>The battle ends when a team reaches the score for the win or the time is up. Equal scores go to the second team.</summary>
public sealed class ControlSectorsWinConditions : BaseWinConditions
{
    private readonly ControlSectorsScore _score;
    private bool _isSaveEnabled = true;

    public ControlSectorsWinConditions(RoomContext room, ControlSectorsScore score)
        : base(room)
    {
        _score = score;
        SubscribeToTimeUp(() => Finish(GetVictoryTeamIndex(), isTimerUp: true));
        score.OnMaxScoreReached += _ => Finish(GetVictoryTeamIndex(), isTimerUp: false);
    }

    protected override bool SendsIntermediateFlag => true;

    public void DisableSave() => _isSaveEnabled = false;

    // The capture points are only for the result screen, so they are filled in after saving.
    protected override void ProcessBattleResult(BattleResult result)
    {
        if (_isSaveEnabled)
            Save(result, result.Opponents!.ConvertAll(opponent => opponent.UserId));

        foreach (var record in result.OpponentsResult!)
            record.Points = _score.GetCharacterCapturePoints(record.OwnerId);
    }

    private int GetVictoryTeamIndex()
    {
        var scores = _score.TeamScore;
        if (scores.Count != 2)
            return Teams.None;

        return scores.GetValueOrDefault(Teams.First) > scores.GetValueOrDefault(Teams.Second) ? Teams.First : Teams.Second;
    }
}
