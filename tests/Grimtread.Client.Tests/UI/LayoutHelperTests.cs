using Grimtread.Client.UI;
using Grimtread.Client.UI.Layout;
using Grimtread.Client.Unplaced.Layout;
using Grimtread.Client.Unplaced.Widgets;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Tests.UI;

public sealed class LayoutHelperTests : IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();
    private readonly RectTransform _canvas = UIKit.CreateCanvas().Rect;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(nameof(SafeAreaCanvas))]
    [InlineData(nameof(SafeAreaOffset))]
    [InlineData(nameof(SafeAreaSide))]
    [InlineData(nameof(SaveAreaPadding))]
    public void An_element_stays_clear_of_a_notch_when_the_device_turns(string kind)
    {
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (1920, 1080);
        DeviceInfo.SafeArea = new Rect(90f, 0f, 1830f, 1080f);
        _client.Step();
        var element = UIKit.Group(_canvas, "element");
        element.Object.Add<Component>(kind switch
        {
            nameof(SafeAreaCanvas) => new SafeAreaCanvas(),
            nameof(SafeAreaOffset) => new SafeAreaOffset(),
            nameof(SafeAreaSide) => new SafeAreaSide(),
            _ => new SaveAreaPadding(),
        });
        _client.Step(2);
        Assert.Equal(90f, element.GetWorldVertexes()[0].x, 0.5f);

        (DeviceInfo.SafeArea, DeviceInfo.Orientation) = (new Rect(0f, 0f, 1830f, 1080f), ScreenOrientation.LandscapeRight);
        _client.Step(2);
        Assert.Equal(0f, element.GetWorldVertexes()[0].x, 0.5f);
    }

    [Theory]
    [InlineData(Alignment.Center, true)]
    [InlineData(Alignment.Top, false)]
    public void A_hint_bubble_goes_below_a_target_at_the_top_of_the_screen(Alignment targetAt, bool isAbove)
    {
        var target = UIFactory.Box(_canvas, "target").At(targetAt, 0f, -40f, 40f, 40f);
        var root = UIFactory.Box(_canvas, "bubble");
        var bubble = root.Object.Add(new PopupBubbleAdapter
        {
            Hint = UIFactory.Box(root, "hint").At(Alignment.Center, 0f, 0f, 300f, 200f),
            Arrow = UIFactory.Box(root, "arrow").At(Alignment.Center, 0f, 0f, 20f, 20f),
        });
        _client.Step();
        bubble.UpdatePosition(target);
        Assert.Equal((isAbove, true), (bubble.Hint.Position.y > target.Position.y, ScreenMath.IsInScreenBounds(bubble.Hint)));
    }

    [Fact]
    public void A_list_scrolls_to_a_position_and_a_row_follows_the_width_of_its_target()
    {
        var view = UIKit.Row(_canvas, 0f, default).Filling();
        var wide = UIFactory.Box(view.Content!, "wide").At(Alignment.Left, 0f, 0f, 6000f, 100f);
        view.Content!.Object.Add(new ResizeByTarget { Target = wide });
        var scroll = view.Object.Add(new ScrollRectAnimation { ScrollRect = view });
        _client.Step(2);
        scroll.MoveTo(-500f);
        _client.StepSeconds(1.5f);
        Assert.Equal(-500f, scroll.Content.Position.x, 0.5f);

        wide.Width = 7000f;
        _client.Step(2);
        Assert.Equal(7000f, scroll.Content.Width);
    }

    [Fact]
    public void A_point_is_tested_against_a_convex_mesh()
    {
        var builder = new MeshBuilder();
        builder.Blob(Vector3.Zero, Vector3.One, seed: 1, default);
        var mesh = builder.Build("stone");
        Assert.Equal((true, false), (mesh.IsPointInside(Vector3.Zero), mesh.IsPointInside(Vector3.Up * 2f)));
    }
}
