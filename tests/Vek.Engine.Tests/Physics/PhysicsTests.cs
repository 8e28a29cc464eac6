using System.Runtime.CompilerServices;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Testing;

namespace Vek.Engine.Tests.Physics;

public sealed class PhysicsTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose()
    {
        _host.Dispose();
        PhysicsLayers.Reset();
    }

    [Fact]
    public void A_vehicle_stops_at_a_wall_slides_along_it_and_reports_what_is_left_of_its_speed()
    {
        Box("ObstacleCollider", new Vector3(0f, 0f, 5f), new Vector3(20f, 15f, 1f));
        var tank = Vehicle(Vector3.Zero);

        Drive(tank, new Vector3(0f, 0f, 10f), steps: 100);
        Assert.InRange(tank.Transform.Position.z, 3.4f, 3.52f); // the wall's face less its own radius
        Assert.InRange(tank.Velocity.Length, 0f, 0.5f);

        Drive(tank, new Vector3(5f, 0f, 10f), steps: 50);
        Assert.Equal(5f, tank.Transform.Position.x, 1);
        Assert.Equal(5f, tank.Velocity.x, 1);
        Assert.InRange(tank.Transform.Position.z, 3.4f, 3.52f);
    }

    [Fact]
    public void Physics_keeps_no_destroyed_collider_alive()
    {
        var walls = BuildAndDestroyWalls();
        _host.Step(3);
        GC.Collect();

        Assert.DoesNotContain(walls, wall => wall.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        List<WeakReference> BuildAndDestroyWalls()
        {
            var boxes = Enumerable.Range(0, 8).Select(i => Box("ObstacleCollider", Vector3.Right * (3f * i), Vector3.One)).ToList();
            _host.Step(3);
            boxes.ForEach(box => box.Object.Destroy());
            return boxes.ConvertAll(box => new WeakReference(box));
        }
    }

    [Fact]
    public void A_heavy_body_pushes_a_light_one()
    {
        var heavy = Vehicle(Vector3.Zero);
        heavy.Mass = 100f;
        var light = Vehicle(new Vector3(0f, 0f, 4f));
        light.Damping = 5f;

        Drive(heavy, new Vector3(0f, 0f, 5f), steps: 50);

        Assert.InRange(heavy.Transform.Position.z, 4f, 5.01f);
        Assert.InRange(light.Transform.Position.z - heavy.Transform.Position.z, 1.95f, 2.5f);
    }

    [Fact]
    public void Offset_colliders_rotate_with_their_body()
    {
        Box("ObstacleCollider", new Vector3(0f, 0f, 3f), new Vector3(20f, 15f, 1f));
        var tank = Vehicle(Vector3.Zero);
        tank.Object.Add(new SphereCollider { Radius = 1f, Center = new Vector3(0f, 0f, 2f) });

        for (var yaw = 90; yaw >= 0; yaw -= 5)
        {
            tank.MoveRotation(Quaternion.Euler(0f, yaw, 0f));
            _host.Step(5);
        }

        Assert.InRange(tank.Transform.Position.z, -0.55f, -0.45f); // the wall has pushed its nose, 3 units ahead, back to 2.5
    }

    [Fact]
    public void A_collider_moved_to_another_body_follows_the_new_one()
    {
        using var log = new LogCapture();
        var (first, second) = (new SceneObject("carrier"), new SceneObject("thief"));
        first.Add<RigidBody>();
        second.Add<RigidBody>().Velocity = new Vector3(5f, 0f, 0f);
        var chest = new SceneObject("chest", first.Transform);
        chest.Add(new SphereCollider { Radius = 0.5f });
        _host.Step();

        chest.Transform.SetParent(second.Transform);
        first.DestroyNow();
        _host.Step(51);

        Assert.True(PhysicsSpace.RayCast(new Vector3(5f, 0f, -9f), Vector3.Forward, out var hit));
        Assert.Equal(chest, hit.Collider.Object);
        Assert.False(PhysicsSpace.RayCast(new Vector3(0f, 0f, -9f), Vector3.Forward, out _));
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void A_collision_reports_the_normal_and_the_speed_before_impact()
    {
        var wall = Box("ObstacleCollider", new Vector3(0f, 0f, 3f), new Vector3(4f, 15f, 1f));
        var tank = Vehicle(Vector3.Zero);
        var ear = tank.Object.Add<Ear>();

        Drive(tank, new Vector3(0f, 0f, 10f), steps: 20);

        Assert.Equal(["begin"], ear.Received);
        Assert.Equal(wall, ear.Other);
        Assert.Equal(new Vector3(0f, 0f, -1f), ear.Normal); // at the receiver
        Assert.Equal(new Vector3(0f, 0f, -10f), ear.RelativeVelocity);
        Assert.Equal(2.5f, ear.Point.z, 1);

        tank.Transform.Position = new Vector3(0f, 0f, -20f);
        Drive(tank, Vector3.Zero, steps: 2);
        Assert.Equal(["begin", "end"], ear.Received);
    }

    [Fact]
    public void A_trigger_tracks_its_colliders_even_when_one_vanishes_inside()
    {
        var zone = new SceneObject("zone") { Layer = PhysicsLayers.Of("MoveZone") };
        zone.Add(new BoxCollider { Size = new Vector3(6f, 2f, 6f), IsTrigger = true });
        var gate = zone.Add<Ear>();
        var tank = Vehicle(new Vector3(0f, 0f, -10f));
        var driver = tank.Object.Add<Ear>();
        var child = new SceneObject("track", tank.Transform) { Layer = tank.Object.Layer };
        child.Add(new SphereCollider { Radius = 0.2f });

        Drive(tank, new Vector3(0f, 0f, 10f), steps: 60);
        Assert.Equal(["enter", "enter"], driver.Received); // the body's owner is notified for both colliders
        Assert.Equal(["enter", "enter"], gate.Received);
        Assert.Equal(2f, tank.Transform.Position.z, 1); // nothing stopped it

        tank.Object.SetActive(false);
        _host.Step();
        Assert.Equal(["enter", "enter", "exit", "exit"], driver.Received);
        Assert.Equal(["enter", "enter", "exit", "exit"], gate.Received);
    }

    [Theory]
    [InlineData("Character", "Character", true)]
    [InlineData("Character", "PrecipiceObstacle", true)]
    [InlineData("Default", "PrecipiceObstacle", false)] // shots fly over a precipice
    [InlineData("Default", "IgnoreShootingCollider", false)]
    [InlineData("Default", "ObstacleCollider", true)]
    [InlineData("Default", "MoveZone", false)]
    [InlineData("Character", "Impassable", false)]
    public void Layers_decide_which_bodies_collide(string layer, string other, bool doMeet)
    {
        var ear = Box(layer, Vector3.Zero, Vector3.One, isTrigger: true).Object.Add<Ear>();
        Box(other, Vector3.Zero, Vector3.One);

        _host.Step(2);

        Assert.Equal(doMeet, ear.Received.Count > 0);
    }

    [Fact]
    public void An_ignored_pair_does_not_collide_until_one_is_deactivated()
    {
        var wall = Box("ObstacleCollider", new Vector3(0f, 0f, 3f), new Vector3(20f, 15f, 1f));
        var tank = Vehicle(Vector3.Zero);
        PhysicsSpace.IgnorePair(tank.Get<Collider>()!, wall);
        Drive(tank, new Vector3(0f, 0f, 10f), steps: 50);
        Assert.Equal(10f, tank.Transform.Position.z, 1);

        tank.Object.SetActive(false); // back to the pool, and out again as another vehicle
        tank.Object.SetActive(true);
        Assert.Equal(Vector3.Zero, tank.Velocity);
        tank.Transform.Position = Vector3.Zero;
        Drive(tank, new Vector3(0f, 0f, 10f), steps: 50);

        Assert.InRange(tank.Transform.Position.z, 1f, 1.52f);
    }

    [Fact]
    public void A_fast_shot_hits_colliders_on_its_path_nearest_first()
    {
        Box("ObstacleCollider", new Vector3(0f, 0f, 7f), Vector3.One).Object.Name = "second";
        Box("ObstacleCollider", new Vector3(0f, 0f, 4f), Vector3.One).Object.Name = "first";
        var shot = new SceneObject("shot");
        shot.Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });
        shot.Add(new RigidBody { IsFast = true });
        var ear = shot.Add<Ear>();
        _host.Step();

        shot.Transform.Position = new Vector3(0f, 0f, 10f);
        _host.Step();

        Assert.Equal(["enter", "enter"], ear.Received);
        Assert.Equal("second", ear.Other!.Object.Name); // the last one reported
    }

    [Fact]
    public void A_rising_ray_passes_over_what_is_lower()
    {
        Box("ObstacleCollider", new Vector3(0f, 0f, 5f), new Vector3(4f, 2f, 1f)).Object.Name = "crate";
        Box("DynamicObstacleCollider", new Vector3(0f, 0f, 10f), new Vector3(4f, 30f, 2f)).Object.Name = "tower";
        Box("Character", new Vector3(0f, 0f, 1f), new Vector3(4f, 30f, 1f));
        var mask = PhysicsLayers.MaskOf("ObstacleCollider", "DynamicObstacleCollider");

        Assert.True(PhysicsSpace.RayCast(new Vector3(0f, 0.5f, 0f), Vector3.Forward, out var level, mask));
        Assert.Equal(("crate", 4.5f), (level.Collider.Object.Name, MathF.Round(level.Distance, 3)));

        Assert.True(PhysicsSpace.RayCast(new Vector3(0f, 0.5f, 0f), new Vector3(0f, 0.5f, 1f), out var rising, mask));
        Assert.Equal("tower", rising.Collider.Object.Name);
        Assert.Equal(5f, rising.Point.y, 3);

        Assert.False(PhysicsSpace.RayCast(Vector3.Zero, new Vector3(0f, 0f, -1f), out _, mask));
        Assert.False(PhysicsSpace.RayCast(Vector3.Zero, Vector3.Forward, out _, mask, length: 4f));
    }

    [Fact]
    public void Frames_see_interpolated_positions_and_fixed_steps_see_simulated_ones()
    {
        _host.IsSmooth = true;
        var tank = Vehicle(Vector3.Zero);
        var witness = tank.Object.Add<StepWitness>();
        tank.Velocity = new Vector3(0f, 0f, 10f);
        _host.StepOnce(0.02f);
        _host.StepOnce(0.03f);
        Assert.Equal(0.3f, tank.Transform.Position.z, 4); // half way from 0.2 to 0.4

        _host.StepOnce(0.01f);
        Assert.Equal([0f, 0.2f, 0.4f], witness.Seen.Select(z => MathF.Round(z, 4)));

        tank.Transform.Position += new Vector3(0.5f, 0f, 0f); // a nudge during a frame loses no simulated movement
        _host.StepOnce(0.02f);
        Assert.Equal(0.6f, MathF.Round(witness.Seen[^1], 4));

        tank.Transform.Position = new Vector3(50f, 0f, 50f); // a teleport is exact
        tank.Velocity = Vector3.Zero;
        _host.StepOnce(0.02f);
        Assert.Equal(new Vector3(50f, 0f, 50f), tank.Transform.Position);
    }

    [Fact]
    public void Colliders_report_their_bounds_and_closest_point()
    {
        var box = Box("Default", new Vector3(10f, 0f, 0f), new Vector3(4f, 2f, 2f));
        box.Transform.EulerAngles = new Vector3(0f, 90f, 0f);
        Assert.True(box.Bounds.Contains(new Vector3(10f, 1f, 2f)));
        Assert.False(box.Bounds.Contains(new Vector3(11.5f, 0f, 0f)));
        Assert.True(Vector3.Distance(new Vector3(9f, 0.5f, 1f), box.ClosestPoint(new Vector3(0f, 0.5f, 1f))) < 0.001f);

        var bar = new SceneObject("bar").Add(new CapsuleCollider { Radius = 1f, Height = 6f, Axis = 0 });
        Assert.True(Vector3.Distance(new Vector3(3f, 0f, 0f), bar.ClosestPoint(new Vector3(8f, 0f, 0f))) < 0.001f);
        Assert.Equal(new Vector3(3f, 1f, 1f), bar.Bounds.Extents);
    }

    [Fact]
    public void An_explosion_throws_near_pieces_up_and_they_come_to_rest_on_the_ground()
    {
        var near = new SceneObject("near").Add(new LoosePiece { Mass = 10f });
        near.Transform.Position = new Vector3(0.5f, 0.25f, 0f);
        var far = new SceneObject("far").Add<LoosePiece>();
        far.Transform.Position = new Vector3(9f, 0.25f, 0f);

        near.Explode(100f, Vector3.Zero, radius: 2f, lift: 1f);
        far.Explode(100f, Vector3.Zero, radius: 2f, lift: 1f);
        _host.Step(10);
        Assert.True(near.Transform.Position.y > 0.5f && near.Transform.Position.x > 0.5f);
        Assert.Equal(9f, far.Transform.Position.x);

        _host.StepSeconds(10f);
        Assert.True(near.IsAsleep);
        Assert.Equal(0.25f, near.Transform.Position.y, 3);
    }

    private void Drive(RigidBody body, Vector3 velocity, int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            body.Velocity = velocity;
            _host.Step();
        }
    }

    private static RigidBody Vehicle(Vector3 position)
    {
        var tank = new SceneObject("tank") { Layer = PhysicsLayers.Of("Character") };
        tank.Transform.Position = position;
        tank.Add(new SphereCollider { Radius = 1f });
        return tank.Add<RigidBody>();
    }

    private static BoxCollider Box(string layer, Vector3 position, Vector3 size, bool isTrigger = false)
    {
        var box = new SceneObject("box") { Layer = PhysicsLayers.Of(layer) };
        box.Transform.Position = position;
        return box.Add(new BoxCollider { Size = size, IsTrigger = isTrigger });
    }

    private sealed class Ear : Component
    {
        public List<string> Received { get; } = [];

        public Collider? Other { get; private set; }

        public Vector3 Normal { get; private set; }

        public Vector3 Point { get; private set; }

        public Vector3 RelativeVelocity { get; private set; }

        protected override void OnTriggerEnter(Collider other) => Receive("enter", other);

        protected override void OnTriggerExit(Collider other) => Receive("exit", other);

        protected override void OnContactBegin(Contact contact)
        {
            Receive("begin", contact.Other);
            (Normal, Point, RelativeVelocity) = (contact.Normal, contact.Point, contact.RelativeVelocity);
        }

        protected override void OnContactEnd(Contact contact) => Receive("end", contact.Other);

        private void Receive(string what, Collider other)
        {
            Received.Add(what);
            Other = other;
        }
    }

    private sealed class StepWitness : Component
    {
        public List<float> Seen { get; } = [];

        protected override void OnFixedStep() => Seen.Add(Transform.Position.z);
    }
}
