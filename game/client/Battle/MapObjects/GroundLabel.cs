using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>Shows a text at a point of its object, on a canvas of its own behind the HUD.</summary>
[CallbackOrder(10)] // After the camera has moved.
public sealed class GroundLabel : Component
{
    private const int CanvasOrder = -10;

    public Vector3 LocalAnchor;

    private Canvas? _canvas;

    public Text Text => field ??= CreateText();

    protected override void OnLateUpdate()
    {
        if (Camera.Main?.WorldToScreen(Transform.TransformPoint(LocalAnchor)) is not { } pixel)
            return;

        Text.IsEnabled = pixel.z > 0;
        Text.Transform.Position = new Vector3(pixel.x, pixel.y, 0);
    }

    protected override void OnDestroyed()
    {
        if (_canvas.Exists())
            _canvas.Object.Destroy();
    }

    private Text CreateText()
    {
        _canvas = Canvas.Create("ground label", CanvasOrder);
        var text = UIFactory.Title(_canvas.Transform, "", Theme.Large);
        (text.Alignment, text.OutlineWidth, text.Rect.Size) = (Alignment.Center, 3, new Vector2(200, 60));
        text.CatchesPointer = false;
        return text;
    }
}
