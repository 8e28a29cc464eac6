using Grimtread.Model.Battle;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.ControlPoints;

public sealed class ControlPointTests : IDisposable
{
    private const byte Nobody = ControlPoint.Nobody;
    private const float Away = 50;

    private readonly TestBattle _battle = new();
    private readonly ControlPointControl _control;
    private readonly News _news = new();

    public ControlPointTests()
    {
        _battle.World.AttachHandlers(_news);
        _control = AddPoint(id: 3);
    }

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_neutral_point_is_captured_by_the_team_that_stays_on_it()
    {
        var vehicle = _battle.AddVehicle();
        Assert.Equal([(0, Nobody, Nobody, false), (0, Nobody, Nobody, false)], StandingsEverySecond(2)); // the battle has not begun
        _battle.Start();

        Assert.Equal(
            [
                (0, Nobody, Nobody, true), (0, Nobody, 1, true),
                (0.25f, Nobody, 1, true), (0.5f, Nobody, 1, true), (0.75f, Nobody, 1, true), (1, 1, 1, true), (1, 1, 1, false),
            ],
            StandingsEverySecond(7));
        Assert.Equal([(3, Nobody), (3, 1)], _news.Captured);
        Assert.Equal(Enumerable.Repeat((vehicle.OwnerId, 0.25f), 4), _news.Progress);
        Assert.Equal([(10, 1, "1")], _news.Scores);
    }

    [Fact]
    public void More_vehicles_take_a_point_faster_and_lose_it_to_the_next_team()
    {
        var (first, second, enemy) = (_battle.AddVehicle(), _battle.AddVehicle(y: 2), _battle.AddVehicle(x: Away, team: 2));
        _battle.Start();
        Assert.Equal(
            [(0, Nobody, Nobody, true), (0, Nobody, 1, true), (0.5f, Nobody, 1, true), (1, 1, 1, true)], StandingsEverySecond(4));
        Assert.Equal([0.5f, 0.5f, 0.5f, 0.5f], _news.Progress.Select(progress => progress.Score));

        // Progress freezes while the point is contested. Once alone, the enemy first reverts the other team's progress.
        _battle.Move(second, Away, 0);
        _battle.Move(enemy, 0, 0);
        _battle.Tick();
        Assert.Equal([(1, 1, 1, true), (1, 1, 1, true)], StandingsEverySecond(2));

        _battle.Move(first, Away, 0);
        _battle.Tick();
        Assert.Equal(
            [(0.75f, 1, 1, true), (0.5f, 1, 1, true), (0.25f, 1, 1, true), (0, Nobody, 2, true), (0.25f, Nobody, 2, true)],
            StandingsEverySecond(5));
        Assert.Equal([(3, Nobody), (3, 1), (3, Nobody)], _news.Captured);

        _battle.Move(enemy, Away, 0);
        _battle.Tick();
        Assert.Equal([(0.25f, Nobody, 2, false)], StandingsEverySecond(1));

        _battle.Move(first, 0, 0);
        _battle.Move(enemy, 0, 0);
        _battle.Tick();
        Assert.Equal([(0.25f, Nobody, 2, true), (0.25f, Nobody, 2, true)], StandingsEverySecond(2));
    }

    [Fact]
    public void Only_vehicles_capture_a_point_and_only_until_the_battle_ends()
    {
        _battle.World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            TeamIndex = 2,
            Health = 100,
            CharacterConfig =
                new CharacterConfig { ConfigId = OrvaneConfigurator.ChestPointConfigId(), Size = Vector2.One, MaxHealth = 100 },
        });
        _battle.Start();
        Assert.Equal([(0, Nobody, Nobody, false), (0, Nobody, Nobody, false)], StandingsEverySecond(2));

        _battle.AddVehicle();
        Assert.Equal([(0, Nobody, Nobody, true), (0, Nobody, 1, true), (0.25f, Nobody, 1, true)], StandingsEverySecond(3));
        _battle.Finish();
        Assert.Equal([(0.25f, Nobody, 1, true), (0.25f, Nobody, 1, true)], StandingsEverySecond(2));
    }

    [Fact]
    public void The_world_tracks_which_team_holds_each_point()
    {
        var system = _battle.System<ControlPointsSystem>();
        system.SetAsCaptured(_control.ControlPoint, 1);
        system.SetAsCaptured(AddPoint(id: 1).ControlPoint, 2);
        system.SetAsCaptured(AddPoint(id: 4).ControlPoint, 1);
        system.SetAsCaptured(AddPoint(id: 2).ControlPoint, Nobody);
        system.SetAsCaptured(_control.ControlPoint, 1);

        Assert.Equal([3, 4], system.GetCapturedSectorsIds(1));
        Assert.Equal((2, 20, 1), (
            system.GetTeamCapturedPointsCount(1), system.GetTeamCapturedPointsTotalScore(1), system.GetTeamCapturedPointsCount(2)));
        Assert.Equal((true, false, false), (
            system.IsSectorCapturedBy(3, 1), system.IsSectorCapturedBy(3, 2), system.IsSectorCapturedBy(9, 1)));
        Assert.Equal(4, _news.Captured.Count);
        Assert.Equal([0, 4, 3, 2, 1, 5], Enumerable.Range(0, 6).Select(ControlPointFlipper.Flip));
    }

    [Fact]
    public void Control_point_changes_replicate_to_clients()
    {
        var reporter = new ControlPointReporter();
        var synchronizer = new ControlPointSynchronizer();
        var seen = new ControlPoint { OwnerTeamIndex = 7, CapturingTeamIndex = 7 };
        reporter.Init(_control.ControlPoint);
        synchronizer.Init(seen);

        synchronizer.UpdateInfo(reporter.GenerateInfo(isFullSync: false)!, 0);
        Assert.Equal((5f, 3, Nobody, Nobody), (seen.Radius, seen.SectorId, seen.OwnerTeamIndex, seen.CapturingTeamIndex));

        _battle.AddVehicle();
        _battle.Start();
        StandingsEverySecond(3);
        synchronizer.UpdateInfo(reporter.GenerateInfo(isFullSync: false)!, 0);
        Assert.Equal((0.25f, (byte)1, true, 5f), (seen.Progress, seen.CapturingTeamIndex, seen.IsConquest, seen.Radius));
    }

    private ControlPointControl AddPoint(int id)
    {
        var control = _battle.AddEntity<ControlPointControl>(new ControlPointConfig());
        control.Setup(new MapConfig.ControlPoint { Id = id, Radius = 5, CaptureValueStep = 0.25f, CapturePeriod = 1000 });
        return control;
    }

    private List<(float Progress, byte Owner, byte Capturing, bool IsConquest)> StandingsEverySecond(int seconds) =>
        [.. Enumerable.Range(0, seconds).Select(_ =>
        {
            _battle.Tick(milliseconds: 1000);
            var point = _control.ControlPoint;
            return (point.Progress, point.OwnerTeamIndex, point.CapturingTeamIndex, point.IsConquest);
        })];

    public sealed class News
    {
        public List<(int Sector, byte Team)> Captured { get; } = [];

        public List<(byte OwnerId, float Score)> Progress { get; } = [];

        public List<(short Score, byte Team, string Owners)> Scores { get; } = [];

        [ControlPointCapturedHandler]
        public void OnCaptured(ControlPoint point, byte team) => Captured.Add((point.SectorId, team));

        [ControlPointOwnerCapturingHandler]
        public void OnProgress(byte ownerId, float score) => Progress.Add((ownerId, score));

        [ControlPointScoreHandler]
        public void OnScore(ControlPointsSystem.ControlPointInfo info) =>
            Scores.Add((info.Score, info.TeamIndex, string.Join(' ', info.TeamCharacters.Select(character => character.OwnerId))));
    }
}
