using Vek.Engine.Device;
using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>Builds the quads of the whole UI, anew in each frame.</summary>
internal sealed class UIGeometry : IDisposable
{
    private readonly LargeSprites _largeSprites = new();
    private readonly Painter _painter;

    public UIGeometry() => _painter = new Painter(Atlas, _largeSprites);

    public Atlas Atlas { get; } = new();

    public QuadList Quads => _painter.Quads;

    public void Make()
    {
        Paint();
        for (var hasToGrow = false; Atlas.IsFull && Atlas.Reclaim(hasToGrow); hasToGrow = true)
            Paint();

        _largeSprites.FreeUnused();
    }

    public void Dispose() => Atlas.Dispose();

    private void Paint()
    {
        var screen = new Edges(0f, 0f, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        Quads.Clear();
        Quads.Window = screen;
        DebugDraw.Paint(_painter);
        foreach (var canvas in Canvas.All)
        {
            _painter.Begin(canvas);
            Quads.Window = screen;
            Paint(canvas.Rect, InheritedLook.Canvas);
        }
    }

    private void Paint(RectTransform rect, in InheritedLook outer)
    {
        if (!rect.Object.IsActiveInHierarchy || rect.IsCanvasOff)
            return;

        var surroundings = outer.Enter(rect);
        if (surroundings.Tint.A <= 0f)
            return;

        if (rect.Graphic is { } graphic)
        {
            _painter.Begin(graphic, surroundings);
            graphic.Paint(_painter);
        }

        var window = Quads.Window;
        if (rect.IsWindow)
            Quads.Window = window.Within(Edges.Round(surroundings.Apply(CanvasMatrix.Of(rect)), rect.Rect));

        for (var i = 0; i < rect.ChildCount && !Quads.Window.IsEmpty; i++)
        {
            if (rect.Children[i] is RectTransform child)
                Paint(child, surroundings);
        }

        Quads.Window = window;
    }
}
