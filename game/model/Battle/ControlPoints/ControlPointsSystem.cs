using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>Knows which team holds which control point, and tells everybody when one changes hands.</summary>
public sealed class ControlPointsSystem : IGameWorldSystem
{
    private readonly OrderedDictionary<ControlPoint, byte> _capturedPoints = []; // with the team that held it last, or nobody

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

    /// <param name="team">Or nobody, when the team before has lost the point and no other has it yet.</param>
    public void SetAsCaptured(ControlPoint point, byte team)
    {
        if (!_capturedPoints.TryGetValue(point, out var holder) || holder != team)
            OnControlPointCaptured?.Invoke(point, team);

        _capturedPoints[point] = team;
    }

    /// <summary>A team has earned the score of a point.</summary>
    public void AddScore(ControlPointInfo info) => OnControlPointScore?.Invoke(info);

    /// <param name="score">The progress that the owner's vehicle had a part in.</param>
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

    /// <summary>What a team gets for a point, and who shares it.</summary>
    /// <param name="TeamCharacters">Those who took the point. Only good until the handler returns.</param>
    public readonly record struct ControlPointInfo(
        short EntityId, short Score, byte TeamIndex, IReadOnlyList<Character> TeamCharacters);
}
