/*
 * Checks the scene components of obstacles: how they turn colliders into flat shapes, who controls
 * a pushable one, and how it follows the server. The shape tests build a turned and scaled wall
 * with Tune and need no time to pass. The others put blocks and vehicles on the stage, let Pass
 * run the physics, and then read the controlling owner, the reports meant for the server or the
 * move events. Blocks are 2 wide, so centers 1.9 apart overlap by 0.1 and count as touching.
 */
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Testing;
using Vek.Toolkit.Battle;

namespace Vek.Toolkit.Tests.Battle;

public sealed class ObstacleViewTests : IDisposable
{
    private readonly BattleStage _stage = new();
    private readonly List<float> _moves = [];

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void An_obstacle_takes_its_size_and_direction_from_the_scene()
    {
        // The scale of 2 along x and 3 along z gives 4 * 2 by 1 * 3. A position on the ground
        // takes its second coordinate from z.
        Assert.Equal(new Vector2(8, 3), Tune(new BoxCollider { Size = new Vector3(4, 1, 1) }).RectSize);
        // A capsule counts without its round ends: (5 - 2 * 0.5) * 3 = 12 along its axis z, and
        // its diameter 1 * 2 = 2 across. Along x, the next case, the length is 4 * 2 = 8.
        Assert.Equal(new Vector2(2, 12), Tune(new CapsuleCollider { Radius = 0.5f, Height = 5, Axis = 2 }).RectSize);
        Assert.Equal(new Vector2(8, 3), Tune(new CapsuleCollider { Radius = 0.5f, Height = 5, Axis = 0 }).RectSize);
        // The radius grows by the larger of the two horizontal scales: 2 * 3.
        Assert.Equal(6, Tune(new SphereCollider { Radius = 2 }, ObstacleBehaviour.Shape.Circle).CircleRadius);

        var turned = Tune(new BoxCollider()).CreateObstacleConfig(isDynamic: true);
        Assert.True(turned.RectUpDirection == Vector2.Right && turned.CenterPosition == new Vector2(1, 2));

        using var log = new LogCapture();
        // Axis 1 is the vertical one, which gives no length on the ground. The obstacle logs an
        // error and falls back to a size of one by one, without the scale.
        Assert.Equal(Vector2.One, Tune(new CapsuleCollider { Axis = 1 }).RectSize);
        Assert.EndsWith(" wrong capsule collider direction axis 1", Assert.Single(log.Errors));
    }

    [Theory]
    [InlineData(ObstacleBehaviour.Shape.Rectangle)]
    [InlineData(ObstacleBehaviour.Shape.Circle)]
    public void A_pushable_obstacle_keeps_its_authored_pose(ObstacleBehaviour.Shape shape)
    {
        var barrel = new SceneObject("barrel");
        barrel.Transform.EulerAngles = new Vector3(0, 90, 0);
        barrel.Add(new SphereCollider());
        var obstacle = barrel.Add(new DynamicObstacleBehaviour { ShapeType = shape });
        // Gives the obstacle time to move or turn by itself, which it must not do without a push
        // or a message from the server.
        _stage.Pass(500);
        Assert.Equal(90, barrel.Transform.EulerAngles.y, 0.1f);
        Assert.True(obstacle.CreateObstacleConfig(isDynamic: true).CreateShape().Direction == Vector2.Right);
    }

    [Fact]
    public void A_vehicle_touching_a_stone_controls_it_until_contact_ends()
    {
        var reported = new List<int>();
        // Stands in for the request to the server. A change whose owner isn't set is left out, so
        // the list holds just the changes of control, with 0 for a release.
        DynamicObstacleSyncManager.Instance.SendChangesRequest = changes => reported.AddRange(
            changes.Select(change => change.ControlledOwnerId).Where(owner => owner.IsInitialized).Select(owner => (int)owner.Value));
        var stone = _stage.AddBlock<DynamicObstacleBehaviour>("DynamicObstacleCollider", Vector2.Zero);
        stone.Object.Add(new RigidBody { Mass = 1000 });
        var tank = _stage.AddTank(1, new Vector2(1.9f, 0), ownerId: 1);
        _stage.Pass(100);
        Assert.Equal((1, 1), (stone.ControlledOwnerId, Assert.Single(reported)));

        tank.Position2d = new Vector2(30, 0);
        // Control ends some time after the contact does, so this waits far longer than the 100 ms
        // that were enough to gain it.
        _stage.Pass(1200);
        Assert.Equal((0, 0), (stone.ControlledOwnerId, reported[^1]));

        // Any vehicle can push in this client's scene, but only the local player's pushes are reported.
        _stage.AddTank(2, stone.Position + new Vector2(1.9f, 0), ownerId: 2);
        _stage.Pass(100);
        // The two reports are the earlier 1 and 0. Owner 2 controls the stone in this scene, but
        // adds no report.
        Assert.Equal((2, 2), (stone.ControlledOwnerId, reported.Count));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    public void A_plough_pushes_on_behalf_of_its_locally_driven_vehicle(byte driver, byte pusher)
    {
        var stone = _stage.AddBlock<DynamicObstacleBehaviour>("DynamicObstacleCollider", Vector2.Zero);
        stone.Object.Add(new RigidBody { Mass = 1000 });
        var plough = _stage.AddBlock<OwnerColliderProxy>("OwnerColliderProxy", new Vector2(1.9f, 0));
        plough.Object.Add(new RigidBody { Mass = 1000 });
        // The vehicle touches the plough but not the stone: it starts at x = 2.8, and the stone
        // ends at 1. Control can therefore reach the stone only through the plough, and with
        // driver 2 both stay at 0.
        _stage.AddTank(1, new Vector2(3.8f, 0), driver);
        _stage.Pass(100);
        Assert.Equal((pusher, pusher), (plough.ControlledOwnerId, stone.ControlledOwnerId));
    }

    [Fact]
    public void A_stone_follows_the_server_and_paths_update_when_it_has_moved_far_enough()
    {
        var observer = new EventObserver<DynamicObstacleMoveEvent>(OnMove);
        var stone = _stage.AddBlock<DynamicObstacleBehaviour>("DynamicObstacleCollider", Vector2.Zero);
        // The stone is the only obstacle on the stage and is addressed by id 0.
        var info = new GameInfoEvent { Timestamp = { Value = 1 } };
        info.DynamicObstacles.Add(new DynamicObstacleInfoParam
        {
            ObstacleId = { Value = 0 }, Position = { Value = new Vector2(0, 5) }, Direction = { Value = Vector2.Right },
        });
        _stage.Client.Receive(info);
        _stage.Pass(3000);
        // The event bus is shared by the whole process, so a forgotten observer would also receive
        // the moves of later tests.
        observer.Unsubscribe();

        Assert.Equal(5, stone.Position.y, 0.02f);
        Assert.Equal(1, stone.Direction.x, 0.01f);
        // On its way from 0 to 5 the stone raises an event after about every 2 units, and the last
        // unit is too short for another. The cast cuts off the fraction, as the exact positions
        // depend on the frames.
        Assert.Equal([2, 4], _moves.Select(y => (int)y));
    }

    /// <summary>
    /// The scales along x and z differ, so that a mix-up of the axes changes the result. The pose
    /// and the collider are in place before the obstacle is added.
    /// </summary>
    private static ObstacleBehaviour Tune(Collider collider, ObstacleBehaviour.Shape shape = ObstacleBehaviour.Shape.Rectangle)
    {
        var wall = new SceneObject("wall");
        wall.Transform.Position = new Vector3(1, 0, 2);
        wall.Transform.LocalScale = new Vector3(2, 1, 3);
        wall.Transform.EulerAngles = new Vector3(0, 90, 0);
        wall.Add(collider);
        return wall.Add(new ObstacleBehaviour { ShapeType = shape });
    }

    private void OnMove(DynamicObstacleMoveEvent e) => _moves.Add(e.CurrentPosition.Position.y);
}
