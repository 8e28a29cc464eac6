/*
 * Checks layout components on a headless UI canvas: a reversed row, cells on an arc, a growing
 * label, hit testing on image pixels and scaling by screen shape. Rect builds a sized element, a
 * test adds the component to it, and a host step runs the layout before positions are read. The
 * scale test needs no step and reads its result directly after Add. Disposal resets the static
 * screen size.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Layouts;
using Vek.Toolkit.Unplaced;

namespace Vek.Toolkit.Tests.Layouts;

public sealed class LayoutTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Canvas _canvas = Canvas.Create("UICanvas");

    public void Dispose()
    {
        _host.Dispose();
        DeviceInfo.Reset();
    }

    [Fact]
    public void A_reordered_row_begins_with_its_last_child()
    {
        var row = Rect("row", _canvas.Transform, 400, 100);
        row.Object.Add(new HorizontalLayoutGroupReordered { Spacing = 10 });
        RectTransform[] children = [Rect("A", row, 50, 50), Rect("B", row, 50, 50), Rect("C", row, 50, 50)];

        _host.Step();

        // Positions count from the row's centre, whose left edge is at -200. C comes first at -200
        // + 25 = -175, and each further child follows 50 + 10 units on: B at -115, A at -55.
        Assert.Equal([-55f, -115f, -175f], children.Select(child => child.LocalPosition.x));
    }

    [Fact]
    public void Cells_on_an_arc_rotate_with_their_position()
    {
        var arc = Rect("arc", _canvas.Transform, 400, 400);
        var cells = Enumerable.Range(0, 3).Select(_ =>
        {
            var cell = Rect("cell", arc, 50, 50);
            return cell.Object.Add(new RadialLayoutCell { RotatableObject = Rect("arrow", cell, 10, 10) });
        }).ToArray();
        arc.Object.Add(new RadialLayout { StartAngle = 0, LayoutAngle = 180, MinRadius = 100 });

        _host.Step();

        // Three cells share 180 degrees, so they sit at 0, 90 and 180 degrees on a circle of
        // radius 100.
        Vector3[] places = [new(100, 0, 0), new(0, 100, 0), new(-100, 0, 0)];
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(0, (places[i] - cells[i].Transform.LocalPosition).Length, 3);
            // The sine of half the difference is zero just when the angles agree up to full turns,
            // so 360 and 0 count as equal.
            Assert.Equal(0, MathF.Sin((cells[i].RotatableObject!.EulerAngles.z - (180 + 90 * i)) * MathF.PI / 360), 3);
        }
    }

    [Fact]
    public void A_label_grows_only_along_its_allowed_axis()
    {
        var label = Rect("label", _canvas.Transform, 10, 10);
        var text = label.Object.Add(new Text { Value = "Ready" });
        label.Object.Add(new LabelAutoGrow { GrowHeight = true });
        _host.Step();
        // Only GrowHeight is set, so the width stays at 10 although the text may need more.
        Assert.Equal((10f, text.TextSize.y), (label.SizeDelta.x, label.SizeDelta.y));

        text.Value = "Ready<br>steady";
        _host.Step();
        Assert.Equal(text.TextSize.y, label.SizeDelta.y);
    }

    [Fact]
    public void A_pointer_passes_through_the_clear_part_of_an_image()
    {
        // SVG counts y downwards, so the filled part is the lower half. In the element's own
        // coordinates y points up, which puts it at -100 and the clear part at 100.
        const string lowerHalf =
            """<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"><rect y="10" width="40" height="10"/></svg>""";
        var image = Rect("picture", _canvas.Transform, 400, 400);
        image.Object.Add(new Image { Sprite = Sprite.FromSvg("half", lowerHalf) });
        image.Object.Add<RaycastAlphaFilter>();
        _host.Step();

        Assert.Equal(image.Object, HitTest.At(image.PixelAt(new Vector2(0, -100))));
        Assert.Null(HitTest.At(image.PixelAt(new Vector2(0, 100))));
    }

    [Theory]
    [InlineData(1920, 1080, 0.97f)]
    [InlineData(2340, 1080, 1)]
    public void A_squarer_screen_gets_another_scale(int width, int height, float scale)
    {
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (width, height);
        // 1920 / 1080 is 1.78 and gets 0.97, while the longer 2340 / 1080 = 2.17 keeps scale 1.
        Assert.Equal(scale, Rect("panel", _canvas.Transform, 10, 10).Object.Add<UIReScaleBehavior>().Transform.LocalScale.x);
    }

    private static RectTransform Rect(string name, Transform parent, float width, float height)
    {
        // The cast relies on the new object having a RectTransform; callers pass the canvas or an
        // element below it as parent.
        var rect = (RectTransform)new SceneObject(name, parent).Transform;
        rect.SizeDelta = new Vector2(width, height);
        return rect;
    }
}
