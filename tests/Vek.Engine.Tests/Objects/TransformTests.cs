using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Vek.Engine.Tests.Objects;

public sealed class TransformTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0f, 90f, 0f, 1f, 0f, 0f)] // yaw turns clockwise seen from above
    [InlineData(30f, 0f, 0f, 0f, -0.5f, 0.866f)] // pitch tilts the nose down
    [InlineData(30f, 90f, 45f, 0.866f, -0.5f, 0f)] // roll first, then pitch, then yaw
    public void Angles_follow_the_battles_rotation_convention(float pitch, float yaw, float roll, float x, float y, float z)
    {
        var tank = new SceneObject("tank").Transform;
        tank.LocalEulerAngles = new Vector3(pitch, yaw, roll);

        AssertNear(new Vector3(x, y, z), tank.Forward);
        AssertNear(new Vector3(pitch, yaw, roll), tank.LocalEulerAngles);
    }

    [Fact]
    public void Roll_lifts_the_right_side_and_angles_read_back_between_0_and_360()
    {
        var tank = new SceneObject("tank").Transform;
        tank.LocalEulerAngles = new Vector3(0f, 0f, 10f);
        Assert.True(tank.Right.y > 0f);

        tank.LocalEulerAngles = new Vector3(-10f, -90f, 350f);
        AssertNear(new Vector3(350f, 270f, 350f), tank.LocalEulerAngles);
    }

    [Fact]
    public void A_child_follows_its_parent_and_keeps_its_position_when_reparented()
    {
        var hull = new SceneObject("hull").Transform;
        var turret = new SceneObject("turret", hull).Transform;
        turret.LocalPosition = new Vector3(0f, 1f, 2f);
        AssertNear(new Vector3(0f, 1f, 2f), turret.Position);
        var version = turret.Version;

        hull.Position = new Vector3(10f, 0f, 0f);
        hull.EulerAngles = new Vector3(0f, 90f, 0f);
        hull.LocalScale = Vector3.One * 2f;
        AssertNear(new Vector3(14f, 2f, 0f), turret.Position);
        Assert.NotEqual(version, turret.Version);

        turret.SetParent(null);
        AssertNear(new Vector3(14f, 2f, 0f), turret.Position);
        AssertNear(Vector3.Right, turret.Forward);
        AssertNear(Vector3.One * 2f, turret.LocalScale);

        turret.SetParent(hull, keepsWorldPose: false);
        AssertNear(new Vector3(14f, 2f, 0f), turret.LocalPosition);
        Assert.Throws<ArgumentException>(() => hull.SetParent(turret));
    }

    [Fact]
    public void A_sibling_index_past_the_end_means_the_last_place()
    {
        var parent = new SceneObject("parent").Transform;
        var names = new[] { "a", "b", "c" };
        var children = names.Select(name => new SceneObject(name, parent).Transform).ToArray();

        children[0].SiblingIndex = 999;
        children[2].SetAsFirstSibling();

        Assert.Equal(["c", "b", "a"], parent.Children.Select(child => child.Object.Name));
    }

    /// <summary>Covers the whole path from stick input to screen coordinates: a mirrored axis would drive left.</summary>
    [Fact]
    public void A_stick_pushed_right_drives_right_in_the_world_and_on_the_screen()
    {
        var eye = new SceneObject("camera").Add<Camera>();
        eye.Transform.Position = new Vector3(0f, 20f, -15f);
        eye.Transform.LookAt(Vector3.Zero);
        var tank = new SceneObject("tank");
        tank.Add<SphereCollider>();
        var body = tank.Add<RigidBody>();
        var before = eye.WorldToScreen(tank.Transform.Position);
        var stick = new Vector2(1f, 0f);

        for (var i = 0; i < 25; i++)
        {
            body.MoveRotation(Quaternion.LookRotation(new Vector3(stick.x, 0f, stick.y)));
            body.Velocity = new Vector3(stick.x, 0f, stick.y) * 8f;
            _host.Step();
        }

        var after = eye.WorldToScreen(tank.Transform.Position);
        Assert.Equal(4f, tank.Transform.Position.x, 2);
        Assert.True(after.x > before.x + 50f);
        Assert.Equal(before.y, after.y, 1);
        var nose = eye.WorldToScreen(tank.Transform.Position + tank.Transform.Forward);
        Assert.True(nose.x > after.x);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
