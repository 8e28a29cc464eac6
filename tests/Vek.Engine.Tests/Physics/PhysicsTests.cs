using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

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
        Box("wall", new Vector3(0f, 0f, 5f), new Vector3(20f, 15f, 1f));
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
    public void Heavy_pushes_light()
    {
        var heavy = Vehicle(Vector3.Zero);
        heavy.Mass = 100f;
        var light = Vehicle(new Vector3(0f, 0f, 4f));
        light.Damping = 5f;

        Drive(heavy, new Vector3(0f, 0f, 5f), steps: 50);

        Assert.InRange(heavy.Transform.Position.z, 4f, 5.01f);
        Assert.InRange(light.Transform.Position.z - heavy.Transform.Position.z, 1.95f, 2.5f);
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
        var tank = new SceneObject("tank");
        tank.Transform.Position = position;
        tank.Add(new SphereCollider { Radius = 1f });
        return tank.Add<RigidBody>();
    }

    private static Collider Box(string name, Vector3 position, Vector3 size)
    {
        var box = new SceneObject(name);
        box.Transform.Position = position;
        return box.Add(new BoxCollider { Size = size });
    }
}
