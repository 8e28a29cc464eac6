using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Hud.Culling;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;

namespace Grimtread.Client.Tests.Hud;

public sealed class CullingTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Nothing_on_the_screen_is_culled_wherever_the_camera_goes_and_however_wide_the_window_gets(byte team)
    {
        using var battle = HudBattle.Alone(team: team);
        Assert.NotEmpty(EngineScenes.First<CullingManager>()!.Renderers);
        var rig = CameraBehaviour.Instance!;
        rig.SetTrackingVehicle(null);
        List<Renderer> posts =
            [.. from x in Enumerable.Range(-30, 61) from z in Enumerable.Range(-20, 41) select AddPost(x * 2.6f, z * 2.1f)];
        new SceneObject("culling").Add(new CullingManager { Renderers = posts });

        for (var step = 0; step < 40; step++)
        {
            rig.Transform.Position = new Vector3(step * 0.7f - 14f, 0f, 18f - step * 0.9f);
            foreach (var width in step % 10 == 0 ? new[] { 960, 1280, 1707, 2560 } : [1280])
            {
                (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (width, 720);
                battle.Client.Step();
                Assert.DoesNotContain(posts, post => !post.IsEnabled && (IsOnScreen(post, height: 0f) || IsOnScreen(post, height: 6f)));
                Assert.Contains(posts, post => !post.IsEnabled);
            }
        }
    }

    [Fact]
    public void A_movable_renderer_is_culled_by_the_sector_that_it_has_moved_to()
    {
        using var battle = HudBattle.Alone();
        var rig = CameraBehaviour.Instance!;
        rig.SetTrackingVehicle(null);
        var crate = AddPost(37f, 2f);
        new SceneObject("culling").Add(new CullingManager { Renderers = [crate], MovableRenderers = [crate] });

        Assert.True(IsDrawnFrom(2f));
        crate.Transform.Position = new Vector3(42f, 0f, 2f);
        Assert.False(IsDrawnFrom(2f, z: 7f));
        Assert.True(IsDrawnFrom(7f));
        Assert.False(IsDrawnFrom(-20f));

        bool IsDrawnFrom(float x, float z = 2f)
        {
            rig.Transform.Position = new Vector3(x, 0f, z);
            battle.Client.Step();
            return crate.IsEnabled;
        }
    }

    private static Renderer AddPost(float x, float z)
    {
        var post = new SceneObject("post").Add(new MeshRenderer());
        post.Transform.Position = new Vector3(x, 0f, z);
        return post;
    }

    private static bool IsOnScreen(Renderer post, float height) =>
        Camera.Main!.WorldToScreen(post.Transform.Position + Vector3.Up * height) is { z: > 0f, x: >= 0f, y: >= 0f } pixel
        && pixel.x <= DeviceInfo.ScreenWidth && pixel.y <= DeviceInfo.ScreenHeight;
}
