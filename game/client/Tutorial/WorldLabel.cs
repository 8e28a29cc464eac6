using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Tutorial;

/// <summary>A small speech bubble above a position in the scene, kept on the screen.</summary>
public sealed class WorldLabel : Component
{
    private const float Width = 284f;
    private const float Height = 84f;
    private const float Lift = 104f;

    public required Text Text { get; init; }

    /// <summary>The bubble's tail, which points down at the position; hidden while the label is clamped to the screen's edge.</summary>
    public required SceneObject Tail { get; init; }

    public static WorldLabel Create(Transform parent, string text)
    {
        var bubble = UIKit.Decor(parent, "speech").At(Alignment.Center, 0f, 0f, Width, Height).Rect;
        return bubble.Object.Add(new WorldLabel
        {
            Tail = UIKit.Decor(bubble, "speech-tail").At(Alignment.Bottom, 0f, -12f, 36f, 22f).Object,
            Text = UIKit.Label(bubble, text, 26f).Tinted(Theme.PanelDeep).Wrapped().Filling(12f, 12f, 12f, 6f),
        });
    }

    public void PlaceOver(Vector3 position)
    {
        if (Camera.Main is not { } camera)
            return;
        var scale = Transform.Parent!.Scale.x;
        var screen = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        var point = camera.WorldToScreen(position);
        var wanted = new Vector2(point.x, point.y + Lift * scale);

        // The projection mirrors what lies behind the camera.
        if (point.z < 0f)
            wanted = new Vector2(screen.x - wanted.x, 0f);
        var margin = new Vector2(Width, Height) * (scale / 2f);
        var x = Math.Clamp(wanted.x, margin.x, screen.x - margin.x);
        var y = Math.Clamp(wanted.y, margin.y, screen.y - margin.y);
        Transform.Position = new Vector3(x, y, 0f);
        Tail.SetActive(x == wanted.x && y == wanted.y);
    }
}
