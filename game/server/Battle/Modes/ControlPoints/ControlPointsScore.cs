/*
 * Moves score between the control points system, the statistics and the clients. When a score
 * period is over, OnUpdate hands each team's income to the system. Score events arrive at
 * OnControlPointScore, which broadcasts the totals and schedules OnScoreChanged, where the win
 * conditions check for the end. Captures lead to a scheduled recount that is written to the
 * statistics and broadcast.
 */
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Results;
using Grimtread.Server.Battle.Room;
using Vek.Network;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ControlPoints;

/// <summary>The team scores of control points. They live in the world's statistics, which count every score event.</summary>
public sealed class ControlPointsScore
{
    private readonly RoomContext _room;
    private readonly ControlPointsSystem _controlPoints;
    private readonly StatisticsSystem _statistics;
    private readonly ControlPointsIncome _income;

    public ControlPointsScore(RoomContext room)
    {
        var world = room.GameWorldComponent.GameWorld;
        _room = room;
        _controlPoints = world.RequireSystem<ControlPointsSystem>();
        _statistics = world.RequireSystem<StatisticsSystem>();
        _income = new ControlPointsIncome(world);
        world.AttachHandlers(this);
    }

    /// <summary>Raised when a score has changed, outside the world's update.</summary>
    public event Action? OnScoreChanged;

    /// <summary>
    /// A team without an entry has not scored yet and reads as 0.
    /// </summary>
    public int GetTeamScore(byte teamIndex) => _statistics.ControlPointsTeamScore.GetValueOrDefault(teamIndex);

    public int GetVictoryTeamIndex() => Teams.GetLeader(GetTeamScore(Teams.First), GetTeamScore(Teams.Second));

    public ScoreEvent GetScoreEvent() => NetworkPool.GetOperation<ScoreEvent>()
        .WithTeamScore(Teams.First, GetTeamScore(Teams.First))
        .WithTeamScore(Teams.Second, GetTeamScore(Teams.Second));

    public CapturedControlPointEvent GetCapturedControlPointEvent()
    {
        // The counts are those of the last recount, not a fresh query of the system; before the
        // first one, a missing entry reads as 0.
        var captured = NetworkPool.GetOperation<CapturedControlPointEvent>();
        captured.CapturedPointsCountTeam1.Value = _statistics.CapturedControlPointsCount.GetValueOrDefault(Teams.First);
        captured.CapturedPointsCountTeam2.Value = _statistics.CapturedControlPointsCount.GetValueOrDefault(Teams.Second);
        return captured;
    }

    public void OnUpdate()
    {
        if (!_income.TryCompletePeriod())
            return;

        PayIncome(Teams.First);
        PayIncome(Teams.Second);
    }

    [ControlPointScoreHandler]
    public void OnControlPointScore(ControlPointsSystem.ControlPointInfo scoreInfo)
    {
        _room.Broadcast(GetScoreEvent());
        // Finishing the battle is a possible result of this event, so it has to wait until the
        // world's update is over.
        _room.Schedule(() => OnScoreChanged?.Invoke());
    }

    // The system records the new holder only after this event.
    [ControlPointCapturedHandler]
    public void OnControlPointCaptured(ControlPoint point, byte teamIndex) => _room.Schedule(CountCapturedPoints);

    private void PayIncome(byte teamIndex)
    {
        // An income of 0 or less is skipped, so a team that earns nothing adds no score. The
        // income is narrowed to a short and must fit its range, up to 32767.
        if (_income.GetIncome(teamIndex) is > 0 and var income)
            _controlPoints.AddScore(new ControlPointsSystem.ControlPointInfo(EntityId: 0, (short)income, teamIndex, TeamCharacters: []));
    }

    private void CountCapturedPoints()
    {
        // A capture can take a point from the other team, so both counts are read again instead of
        // raising one.
        _statistics.CapturedControlPointsCount[Teams.First] = (byte)_controlPoints.GetTeamCapturedPointsCount(Teams.First);
        _statistics.CapturedControlPointsCount[Teams.Second] = (byte)_controlPoints.GetTeamCapturedPointsCount(Teams.Second);
        _room.Broadcast(GetCapturedControlPointEvent());
    }
}
