using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.UI;
using Vek.Engine.Objects;

namespace Vek.Engine.Tests.UI;

/// <summary>A test canvas of 1920 x 1080 units at one pixel per unit, with a simulated finger.</summary>
public abstract class UIFixture : IDisposable
{
    private const int Finger = 7;

    protected UIFixture()
    {
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (1920, 1080);
        Host = new HeadlessHost();
        Canvas = Canvas.Create("canvas_ui");
    }

    protected HeadlessHost Host { get; }

    protected Canvas Canvas { get; }

    public void Dispose()
    {
        Host.Dispose();
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (1920, 1080);
    }

    protected static RectTransform Box(Transform parent, float x, float y, float width, float height, string name = "box")
    {
        var box = (RectTransform)new SceneObject(name, parent).Transform;
        box.Place(Alignment.BottomLeft, x, y, width, height);
        return box;
    }

    protected void Press(float x, float y)
    {
        Touches.Press(Finger, new Vector2(x, y));
        Host.Step();
    }

    protected void Move(float x, float y)
    {
        Touches.Move(Finger, new Vector2(x, y));
        Host.Step();
    }

    protected void Lift()
    {
        Touches.Release(Finger);
        Host.Step();
    }

    protected void Tap(float x, float y)
    {
        Press(x, y);
        Lift();
    }
}
