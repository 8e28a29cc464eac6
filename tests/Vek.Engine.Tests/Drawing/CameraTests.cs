/*
 * Checks how a camera maps the world to the screen and back, and which camera counts as the main
 * one. The constructor fixes the screen at 1280 by 720 and places the camera 20 up and 15 back,
 * looking at the origin, so the origin falls on the middle pixel at a distance of exactly 25. The
 * tests then compare other points with that middle, or move the camera to the opposite side.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Vek.Engine.Tests.Drawing;

public sealed class CameraTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Camera _camera;

    public CameraTests()
    {
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (1280, 720);
        _camera = new SceneObject("camera").Add(new Camera());
        _camera.Transform.Position = new Vector3(0f, 20f, -15f);
        _camera.Transform.LookAt(new Vector3(0f, 0f, 0f));
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void World_right_is_screen_right_and_world_forward_is_screen_up()
    {
        var middle = _camera.WorldToScreen(Vector3.Zero);
        Assert.Equal((640f, 360f), (MathF.Round(middle.x), MathF.Round(middle.y)));
        // The z of a screen point is the depth along the view: √(20² + 15²) = 25.
        Assert.Equal(25f, middle.z, 0.01f);

        var right = _camera.WorldToScreen(new Vector3(3f, 0f, 0f));
        var away = _camera.WorldToScreen(new Vector3(0f, 0f, 3f));
        Assert.True(right.x > middle.x + 50f);
        Assert.True(away.y > middle.y + 50f);
        Assert.True(away.z > middle.z);
        // This point lies on the line of sight but twice as far out as the camera, hence behind
        // it, which shows as a negative depth.
        Assert.True(_camera.WorldToScreen(new Vector3(0f, 40f, -30f)).z < 0f);
    }

    [Fact]
    public void The_other_teams_view_is_rotated_not_mirrored()
    {
        _camera.Transform.Position = new Vector3(0f, 20f, 15f);
        _camera.Transform.LookAt(Vector3.Zero);

        // Both axes must turn round: right is now at least 50 pixels left of the middle at 640,
        // and forward 50 below 360. A mirrored view would turn only one of them.
        Assert.True(_camera.WorldToScreen(new Vector3(3f, 0f, 0f)).x < 590f);
        Assert.True(_camera.WorldToScreen(new Vector3(0f, 0f, 3f)).y < 310f);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(12f)]
    public void A_pixel_unprojects_to_the_ground_point_it_shows(float? orthographicHeight)
    {
        _camera.OrthographicHeight = orthographicHeight;
        // The height has to be 0, since ScreenToGround can only give back points on the ground. A
        // null height stands for the perspective view, 12 for the orthographic one.
        var spot = new Vector3(4f, 0f, -2.5f);

        var pixel = _camera.WorldToScreen(spot);
        var found = _camera.ScreenToGround(new Vector2(pixel.x, pixel.y));

        Assert.NotNull(found);
        Assert.True((found.Value - spot).Length < 0.01f);
    }

    [Fact]
    public void The_main_camera_is_the_one_currently_rendering_to_the_screen()
    {
        var second = new SceneObject("second").Add(new Camera());
        // This camera is the newest, but it draws to a texture and so must not become the main
        // one.
        new SceneObject("picture").Add(new Camera { Target = new RenderTexture("picture", 64, 64) });
        Assert.Same(second, Camera.Main);

        second.Object.Destroy();
        // Destroy is followed by a frame before the check, so the first camera has to take over by
        // then at the latest.
        _host.Step();
        Assert.Same(_camera, Camera.Main);
    }
}
