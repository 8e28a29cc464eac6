using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Messages;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Tests.World;
using Vek.Simulation.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Obstacles;

public sealed class ObstacleTests : IDisposable
{
    private readonly Battlefield _battle = new();

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_map_lists_circles_and_rectangles()
    {
        const string Map = """
            [{"id":3,"type":2,"radius":2.5,"center":{"x":1,"y":2}},
             {"id":4,"type":3,"size":{"x":4,"y":6},"up":{"x":1,"y":0},"shooting":true},
             {"type":3},
             {"id":6,"type":4}]
            """;
        var configs = JsonConvert.DeserializeObject<List<ObstacleConfig>>(Map, JsonSettings.AutoSettings)!;

        var circle = Assert.IsType<Circle>(configs[0].CreateShape());
        Assert.Equal((new Vector2(1, 2), 2.5f), (circle.Position, circle.Radius));
        var rectangle = Assert.IsType<Rectangle>(configs[1].CreateShape());
        Assert.Equal((Vector2.Zero, new Vector2(4, 6), Vector2.Right), (rectangle.Position, rectangle.Size, rectangle.Direction));
        Assert.True(configs[1].IgnoreShooting);
        Assert.Equal(new Rect(-0.5f, -0.5f, 1, 1), configs[2].CreateShape().BoundingBox);
        Assert.Throws<NotImplementedException>(() => configs[3].CreateShape());
    }

    [Fact]
    public void A_pushed_obstacle_is_hit_where_it_stands_now()
    {
        using var log = new LogCapture();
        DynamicObstacle? created = null;
        _battle.World.DynamicObstacleSystem.OnDynamicObstacleCreated += obstacle => created = obstacle;
        var system = _battle.World.DynamicObstacleSystem;
        system.CreateDynamicObstacle(new DynamicObstacleConfig { ObstacleId = 5, ShapeType = ShapeType.Rectangle });

        system.ChangeObstaclePosition(5, new Vector2(10, 0));
        system.ChangeObstacleDirection(5, Vector2.Right);
        system.ChangeObstacleControlledOwnerId(5, 2);

        Assert.Equal((new Vector2(10, 0), Vector2.Right, (byte)2), (created!.Position, created.Direction, created.ControlledOwnerId));
        var hit = Vector2.Zero;
        _battle.World.FixtureSystem.RayCast(Vector2.Zero, new Vector2(20, 0), Fixture.Type.Obstacle, (_, point) =>
        {
            hit = point;
            return FixtureSystem.Result.Stop;
        });
        Assert.Equal(new Vector2(9.5f, 0), hit);

        Assert.Empty(log.Errors);
        system.ChangeObstaclePosition(6, Vector2.Zero);
        Assert.EndsWith("dynamic obstacle system :: cannot find obstacle with id = 6", Assert.Single(log.Errors));
    }

    [Fact]
    public void The_server_repeats_a_move_and_sends_control_changes_reliably()
    {
        var obstacle = new DynamicObstacle(new DynamicObstacleConfig { ObstacleId = 5, ShapeType = ShapeType.Rectangle });
        var reporter = new DynamicObstacleReporter(obstacle);
        while (reporter.GenerateInfo(onlyChanges: true) != null)
        {
        }

        obstacle.Shape.Position = Vector2.Up;
        Assert.False(reporter.GenerateInfo(onlyChanges: true)!.NeedReliable);
        Assert.Equal(Vector2.Up, reporter.GenerateInfo(onlyChanges: true)!.Position.Value);

        obstacle.ControlledOwnerId = 2;
        Assert.True(reporter.GenerateInfo(onlyChanges: true)!.NeedReliable);
        Assert.False(reporter.GenerateInfo(onlyChanges: true)!.ControlledOwnerId.IsInitialized);
    }

    [Fact]
    public void A_round_obstacle_matches_its_map_entry()
    {
        using var log = new LogCapture();
        var barrel = new DynamicObstacle(new DynamicObstacleConfig { ShapeType = ShapeType.Circle, RectUpDirection = Vector2.Right });

        var info = new DynamicObstacleReporter(barrel).GenerateInfo(onlyChanges: false)!;

        Assert.Equal(0, Vector2.Angle(Vector2.Right, info.Direction.Value), 0.01);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void A_client_follows_the_server_until_its_own_player_pushes()
    {
        var stone = new Stone();
        var synchronizer = new DynamicObstacleSynchronizer(stone);

        synchronizer.UpdateObstacle(Report(owner: 9, position: new Vector2(10, 0)), timestamp: 200);
        synchronizer.UpdateObstacle(Report(owner: 9, position: new Vector2(5, 0)), timestamp: 100); // late
        Assert.Equal(9, stone.ControlledOwnerId);
        Assert.Null(synchronizer.UpdateChanges(0.1f));
        Assert.Equal(3, stone.Position.x, 0.001f);

        stone.ControlledOwnerId = Stone.Me;
        Assert.Equal(Stone.Me, synchronizer.UpdateChanges(0.1f)!.ControlledOwnerId.Value);
        Assert.Null(synchronizer.UpdateChanges(0.1f));

        // Another player claims it too: the client keeps its own state and reports it.
        synchronizer.UpdateObstacle(Report(owner: 9, position: stone.Position), timestamp: 300);
        Assert.Equal(Stone.Me, stone.ControlledOwnerId);
        Assert.Equal(Stone.Me, synchronizer.UpdateChanges(0.1f)!.ControlledOwnerId.Value);

        stone.ControlledOwnerId = 0; // the hand-over is the last thing that it reports
        Assert.Equal(0, synchronizer.UpdateChanges(0.1f)!.ControlledOwnerId.Value);
        Assert.Null(synchronizer.UpdateChanges(0.1f));
    }

    [Theory]
    [InlineData(0.1f, 0, false, false)]
    [InlineData(0.2f, 0, true, false)]
    [InlineData(0, 0.5f, false, false)]
    [InlineData(0, 2, false, true)]
    public void A_client_reports_only_noticeable_moves(float move, float turn, bool isMoveReported, bool isTurnReported)
    {
        var stone = new Stone { ControlledOwnerId = Stone.Me };
        var synchronizer = new DynamicObstacleSynchronizer(stone);

        stone.Position = new Vector2(move, 0);
        stone.Direction = Vector2.Up.Rotated(turn);
        var param = synchronizer.UpdateChanges(0.1f);

        Assert.Equal((isMoveReported, isTurnReported), (param?.Position.IsInitialized ?? false, param?.Direction.IsInitialized ?? false));
    }

    private static DynamicObstacleInfoParam Report(byte owner, Vector2 position)
    {
        var param = new DynamicObstacleInfoParam();
        param.ControlledOwnerId.Value = owner;
        param.Position.Value = position;
        return param;
    }

    private sealed class Stone : IDynamicObstacleBehaviour
    {
        public const byte Me = 1;

        public short ObstacleId => 5;

        public IShape Shape { get; } = new Circle(Vector2.Zero, 1);

        public Vector2 Position { get; set; }

        public Vector2 Direction { get; set; } = Vector2.Up;

        public byte ControlledOwnerId { get; set; }

        public bool IsMyOwner(byte ownerId) => ownerId == Me;
    }
}
