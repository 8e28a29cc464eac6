using Grimtread.Model.Battle;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Server.Battle.Modes.ControlPoints;
using Grimtread.Server.Battle.Room;
using Vek.Network;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.ControlSectors;

/// <summary>The team scores of control sectors and each player's part in the captures.</summary>
public sealed class ControlSectorsScore
{
    private readonly RoomContext _room;
    private readonly StatisticsSystem _statistics;
    private readonly ControlPointsIncome _income;
    private readonly Dictionary<byte, float> _charactersCapturePoints = []; // by owner id
    private readonly OrderedDictionary<byte, int> _teamsScore = [];

    public ControlSectorsScore(RoomContext room, IEnumerable<BattleOpponent> opponents)
    {
        var world = room.GameWorldComponent.GameWorld;
        _room = room;
        _statistics = world.RequireSystem<StatisticsSystem>();
        _income = new ControlPointsIncome(world);
        foreach (var opponent in opponents)
            _teamsScore.TryAdd(opponent.TeamIndex, 0);

        world.AttachHandlers(this);
    }

    /// <summary>
    /// Raised with the team that has reached the winning score. The other teams score later in the period, so the first one wins.
    /// </summary>
    public event Action<byte>? OnMaxScoreReached;

    public IReadOnlyDictionary<byte, int> TeamScore => _teamsScore;

    /// <summary>Returns the owner's capture points: ten for a whole capture.</summary>
    public short GetCharacterCapturePoints(byte ownerId) => (short)(_charactersCapturePoints.GetValueOrDefault(ownerId) * 10 + 0.5f);

    public ScoreEvent GetScoreEvent()
    {
        var scoreEvent = NetworkPool.GetOperation<ScoreEvent>().WithHeroScore(0);
        foreach (var (team, score) in _teamsScore)
            scoreEvent.WithTeamScore(team, score);

        return scoreEvent;
    }

    public void OnUpdate()
    {
        if (!_income.TryCompletePeriod())
            return;

        var scoreForWin = PlayConfigStorage.PlayConfig.Mode.ScoreForWin;
        for (var i = 0; i < _teamsScore.Count; i++)
        {
            var (team, score) = _teamsScore.GetAt(i);
            _teamsScore[team] = Math.Min(scoreForWin, score + _income.GetIncome(team));
            if (_teamsScore[team] < scoreForWin)
                continue;

            // The winning score must reach the players before the battle finishes.
            _room.Broadcast(GetScoreEvent());
            OnMaxScoreReached?.Invoke(team);
        }

        _room.Broadcast(GetScoreEvent());
    }

    [CharacterCreatedHandler]
    public void OnCharacterCreated(Character character) => _room.Broadcast(GetScoreEvent());

    [ControlPointOwnerCapturingHandler]
    public void OnControlPointOwnerCapturing(byte ownerId, float score)
    {
        _charactersCapturePoints[ownerId] = _charactersCapturePoints.GetValueOrDefault(ownerId) + score;
        _statistics.CreateOrGetStatisticsFor(ownerId).ControlPointsScore += (short)(score * 100 + 0.5f);
    }
}
