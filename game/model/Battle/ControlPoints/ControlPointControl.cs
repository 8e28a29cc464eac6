/*
 * Drives one control point through a battle by turning the vehicles that stand on it into capture
 * progress. Init must run before Setup, which writes to the point and builds the scanner; Update
 * does nothing until Setup and the battle's start have both happened. On each update the vehicles
 * are scanned, IsPeriodOver limits a sole team to one step per period, and Advance changes the
 * progress and the owner. Ownership changes, scores and players' contributions go out through
 * ControlPointsSystem.
 */
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Maps;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>
/// Runs the capture of a control point. A team must be alone on it: it first drains another team's progress, then builds its own, one step
/// per period and vehicle.
/// </summary>
public sealed class ControlPointControl : IEntityControl
{
    /// <summary>
    /// Repeated float steps may miss 0 or 1 slightly, so progress this near an end counts as there:
    /// 0.9995 is full.
    /// </summary>
    private const float Tolerance = 0.001f;

    private readonly Dictionary<byte, Stopwatch> _teamTimers = [];
    private GameWorld _gameWorld = null!;
    private ControlPointsSystem _controlPointsSystem = null!;
    private MapConfig.ControlPoint? _config;
    private VehicleScanner? _scanner;
    private bool _isActive;

    public ControlPoint ControlPoint { get; private set; } = null!;

    public void Init(GameWorld gameWorld, IEntity entity)
    {
        _gameWorld = gameWorld;
        ControlPoint = (ControlPoint)entity;
        _controlPointsSystem = gameWorld.GetSystem<ControlPointsSystem>()!;
        gameWorld.AttachHandlers(this);
    }

    /// <summary>Applies the map's position, radius and score to a new point.</summary>
    public void Setup(MapConfig.ControlPoint controlPointConfig)
    {
        _config = controlPointConfig;
        ControlPoint.Position = controlPointConfig.Position;
        ControlPoint.Radius = controlPointConfig.Radius;
        ControlPoint.ScorePerPoint = controlPointConfig.ScorePerPoint;
        ControlPoint.SectorId = controlPointConfig.Id;
        _scanner = new VehicleScanner(_gameWorld, ControlPoint.Position, ControlPoint.Radius);
    }

    [BattleStartedHandler]
    public void OnBattleStarted() => _isActive = true;

    [BattleFinishedHandler]
    public void OnBattleFinished() => _isActive = false;

    public void Update(float dt)
    {
        if (!_isActive || _config == null || _scanner == null)
            return;

        var vehicles = _scanner.GetCharacters();
        // A team that left loses its partial period. Teams still present keep their timers running
        // even while the point is contested, so the one left alone may advance at once.
        foreach (var (team, timer) in _teamTimers)
        {
            if (CountOf(team, vehicles) == 0)
                timer.Reset();
        }

        if (vehicles.Count == 0)
        {
            ControlPoint.IsConquest = false;
            return;
        }

        var first = vehicles[0].TeamIndex;
        // Comparing against one team is enough: any vehicle of another team makes the count
        // smaller than the total.
        var isContested = CountOf(first, vehicles) < vehicles.Count;
        ControlPoint.IsConquest = isContested || ControlPoint.OwnerTeamIndex != first;
        if (!isContested && IsPeriodOver(first, _config.CapturePeriod))
            Advance(first, vehicles, _config.CaptureValueStep * vehicles.Count);
    }

    private static int CountOf(byte team, List<Character> vehicles)
    {
        var count = 0;
        foreach (var vehicle in vehicles)
        {
            if (vehicle.TeamIndex == team)
                count++;
        }

        return count;
    }

    /// <summary>Returns true once per period while the team has a vehicle on the point. Leftover time is not carried over.</summary>
    private bool IsPeriodOver(byte team, long period)
    {
        if (!_teamTimers.TryGetValue(team, out var timer))
            _teamTimers.Add(team, timer = new Stopwatch());

        if (timer.IsRunning && timer.ElapsedMilliseconds < period)
            return false;

        // A stopped timer means that the team has just arrived: it is started here, and the first
        // step comes a full period later.
        var isOver = timer.IsRunning;
        timer.Restart();
        return isOver;
    }

    private void Advance(byte team, List<Character> vehicles, float step)
    {
        // With progress 0.5 and a step of 0.2, another team's progress goes to 0.3, 0.1 and then
        // 0; that third step only neutralizes the point and switches the capturing team, and
        // building starts a period later. A new point spends its first step this way too.
        if (ControlPoint.CapturingTeamIndex != team)
        {
            ControlPoint.Progress = Math.Max(ControlPoint.Progress - step, 0);
            if (ControlPoint.Progress > Tolerance)
            {
                AddPlayersPoints(vehicles, step);
                return;
            }

            ControlPoint.OwnerTeamIndex = ControlPoint.Nobody;
            ControlPoint.CapturingTeamIndex = team;
            _controlPointsSystem.SetAsCaptured(ControlPoint, ControlPoint.Nobody);
            return;
        }

        if (1 - ControlPoint.Progress > Tolerance)
            AddPlayersPoints(vehicles, step);

        ControlPoint.Progress = Math.Min(ControlPoint.Progress + step, 1);
        // The owner check pays the score once per capture: an owner that rebuilds partly drained
        // progress gets none.
        if (1 - ControlPoint.Progress >= Tolerance || ControlPoint.OwnerTeamIndex == team)
            return;

        ControlPoint.OwnerTeamIndex = team;
        _controlPointsSystem.SetAsCaptured(ControlPoint, team);
        _controlPointsSystem.AddScore(new ControlPointsSystem.ControlPointInfo(
            ControlPoint.EntityId, (short)ControlPoint.ScorePerPoint, team, vehicles));
    }

    private void AddPlayersPoints(List<Character> vehicles, float step)
    {
        foreach (var vehicle in vehicles)
            _controlPointsSystem.OnOwnerCapturing(vehicle.OwnerId, step);
    }
}
