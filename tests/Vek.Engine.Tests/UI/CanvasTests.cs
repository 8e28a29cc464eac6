using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Vek.Engine.Tests.UI;

public sealed class CanvasTests : UIFixture
{
    [Theory]
    [InlineData(1600, 1200, 0.5f, 0.9722f)] // a geometric blend would give 0.9623 and part the talent tree's lines from its cells
    [InlineData(1280, 720, 0.5f, 0.6667f)]
    [InlineData(2400, 1080, 0f, 1.25f)]
    [InlineData(2400, 1080, 1f, 1f)]
    public void The_canvas_scale_blends_the_width_and_height_ratios(int width, int height, float match, float pixels)
    {
        Canvas.Get<CanvasScaler>()!.Match = match;
        ResizeScreen(width, height);

        Assert.Equal(pixels, Canvas.Transform.LocalScale.x, 4);
        Assert.Equal(width, Canvas.Rect.Width * Canvas.ScaleFactor, 1);
        Assert.Equal(height, Canvas.Rect.Height * Canvas.ScaleFactor, 1);
    }

    [Theory]
    [InlineData(ScreenMatch.Expand, 0.8333f)]
    [InlineData(ScreenMatch.Shrink, 1.1111f)]
    public void A_canvas_can_fit_its_reference_size_into_the_screen_or_cover_it(ScreenMatch mode, float pixels)
    {
        Canvas.Get<CanvasScaler>()!.ScreenMatch = mode;
        ResizeScreen(1600, 1200);

        Assert.Equal(pixels, Canvas.ScaleFactor, 4);
    }

    [Fact]
    public void World_positions_of_UI_elements_are_screen_pixels()
    {
        ResizeScreen(1280, 720);
        var corner = Rect("corner", Canvas.Rect);
        corner.Place(Alignment.TopRight, -30f, -60f, 150f, 90f);

        AssertNear(1260f, 680f, corner.Position); // its pivot is its own upper right corner
        Span<Vector3> corners = stackalloc Vector3[4];
        corner.GetWorldCorners(corners);
        AssertNear(1160f, 620f, corners[0]);
        AssertNear(1160f, 680f, corners[1]);
        AssertNear(1260f, 680f, corners[2]);
        AssertNear(1260f, 620f, corners[3]);

        corner.Position = new Vector3(640f, 360f, 0f);
        AssertNear(-960f, -540f, new Vector3(corner.AnchoredPosition.x, corner.AnchoredPosition.y, 0f));
    }

    [Fact]
    public void A_stretched_rectangle_follows_its_parent_and_its_edges_can_be_moved_one_by_one()
    {
        var parent = Rect("parent", Canvas.Rect);
        parent.Size = new Vector2(400f, 300f);
        var inner = Rect("inner", parent);
        inner.Stretch(10f, 20f, 30f, 40f);
        AssertRect(inner, 360f, 240f);

        parent.Width = 500f;
        AssertRect(inner, 460f, 240f);

        inner.OffsetMin = new Vector2(110f, 20f); // only the left edge moves
        AssertRect(inner, 360f, 240f);
        Assert.Equal(-30f, inner.OffsetMax.x, 3);

        inner.Width = 100f;
        AssertRect(inner, 100f, 240f);
    }

    [Fact]
    public void An_anchored_child_keeps_its_place_at_the_edge_when_the_parent_grows()
    {
        var parent = Rect("parent", Canvas.Rect);
        parent.Size = new Vector2(200f, 100f);
        var badge = Rect("badge", parent);
        badge.AnchorMin = badge.AnchorMax = Vector2.One;
        badge.AnchoredPosition = new Vector2(-5f, -5f);
        AssertNear(95f, 45f, badge.LocalPosition);

        parent.Size = new Vector2(300f, 200f);

        AssertNear(145f, 95f, badge.LocalPosition);
        AssertNear(960f + 145f, 540f + 95f, badge.Position);
    }

    [Fact]
    public void A_depth_scale_of_zero_has_no_effect()
    {
        var window = Rect("window", Canvas.Rect);
        var inner = Rect("inner", window);
        window.LocalScale = new Vector3(1f, 1f, 0f);

        inner.Position = new Vector3(1000f, 600f, 0f);

        AssertNear(1000f, 600f, inner.Position);
        Assert.True(inner.Covers(new Vector2(1040f, 640f)));
        window.LocalScale = Vector3.Zero;
        Assert.False(inner.Covers(new Vector2(960f, 540f)));
    }

    [Fact]
    public void A_cloned_control_has_the_same_size_and_values_and_its_own_children()
    {
        var shelf = Rect("shelf", Canvas.Rect);
        shelf.Size = new Vector2(500f, 100f);
        var slider = UIFactory.Slider(shelf);
        slider.Rect.Stretch(20f);
        (slider.MinValue, slider.MaxValue, slider.Value) = (10f, 60f, 35f);

        var copy = slider.Object.Copy().Get<Slider>()!;
        copy.Value = 60f;

        AssertRect(copy.Rect, 460f, 60f);
        Assert.Equal((35f, 0.5f), (slider.Value, slider.Bar!.AnchorMax.x));
        Assert.Equal((1f, 1f), (copy.Bar!.AnchorMax.x, copy.Handle!.AnchorMin.x));
    }

    private static void AssertNear(float x, float y, Vector3 point)
    {
        Assert.Equal(x, point.x, 2);
        Assert.Equal(y, point.y, 2);
    }

    private static void AssertRect(RectTransform rect, float width, float height)
    {
        Assert.Equal(width, rect.Width, 3);
        Assert.Equal(height, rect.Height, 3);
    }

    private static RectTransform Rect(string name, Transform parent) => (RectTransform)new SceneObject(name, parent).Transform;

    private void ResizeScreen(int width, int height)
    {
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (width, height);
        Host.Step();
    }
}
