using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>Tracks which team holds each control point, and raises events when that changes.</summary>
public sealed class ControlPointsSystem : IGameWorldSystem
{
    private readonly OrderedDictionary<ControlPoint, byte> _capturedPoints = []; // the value is the owning team, or Nobody

    public event Action<ControlPointInfo>? OnControlPointScore;

    public event Action<ControlPoint, byte>? OnControlPointCaptured;

    public event Action<byte, float>? OnControlPointOwnerCapturing;

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<ControlPointScoreHandlerAttribute, Action<ControlPointInfo>>(handler => OnControlPointScore += handler),
        HandlerInfo.Create<ControlPointCapturedHandlerAttribute, Action<ControlPoint, byte>>(handler => OnControlPointCaptured += handler),
        HandlerInfo.Create<ControlPointOwnerCapturingHandlerAttribute, Action<byte, float>>(
            handler => OnControlPointOwnerCapturing += handler),
    ];

    /// <param name="team">The new owner, or <see cref="ControlPoint.Nobody"/> when the point has been neutralized.</param>
    public void SetAsCaptured(ControlPoint point, byte team)
    {
        if (!_capturedPoints.TryGetValue(point, out var holder) || holder != team)
            OnControlPointCaptured?.Invoke(point, team);

        _capturedPoints[point] = team;
    }

    /// <summary>Raises the event that a team has earned a point's score.</summary>
    public void AddScore(ControlPointInfo info) => OnControlPointScore?.Invoke(info);

    /// <param name="score">The capture progress that the owner's vehicle contributed to.</param>
    public void OnOwnerCapturing(byte ownerId, float score) => OnControlPointOwnerCapturing?.Invoke(ownerId, score);

    public int GetTeamCapturedPointsTotalScore(byte teamIndex) => PointsOf(teamIndex).Sum(point => point.ScorePerPoint);

    public int GetTeamCapturedPointsCount(byte teamIndex) => PointsOf(teamIndex).Count();

    public List<int> GetCapturedSectorsIds(byte teamIndex) => [.. PointsOf(teamIndex).Select(point => point.SectorId)];

    public bool IsSectorCapturedBy(int sectorId, byte teamIndex)
    {
        foreach (var (point, team) in _capturedPoints)
        {
            if (point.SectorId == sectorId)
                return team == teamIndex;
        }

        return false;
    }

    private IEnumerable<ControlPoint> PointsOf(byte teamIndex) =>
        _capturedPoints.Where(captured => captured.Value == teamIndex).Select(captured => captured.Key);

    /// <summary>The score that a team gets for a point, and the vehicles that share it.</summary>
    /// <param name="TeamCharacters">The vehicles that captured the point. Valid only until the handler returns.</param>
    public readonly record struct ControlPointInfo(
        short EntityId, short Score, byte TeamIndex, IReadOnlyList<Character> TeamCharacters);
}
