using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Tutorial;

/// <summary>A small speech bubble at a position in the scene, kept in the part of the screen that the tutorial's HUD leaves free.</summary>
public sealed class WorldLabel : Component
{
    private const float Width = 284f;
    private const float Height = 84f;
    private const float Gap = 8f;

    /// <summary>The distance between the position in the scene and the bubble's centre.</summary>
    private const float Lift = 104f;

    // The task and the skip button are at the top, the instruction and the ability's button at the bottom.
    private const float TopMargin = 132f;
    private const float BottomMargin = 240f;

    private Vector3 _point;

    public required Text Text { get; init; }

    /// <summary>
    /// Holds the bubble's tail, which points at the position. It is inactive while the bubble can't be beside the position.
    /// </summary>
    public required SceneObject Tail { get; init; }

    /// <summary>The area for the centres of labels, in pixels.</summary>
    private (Vector2 Min, Vector2 Max) FreeArea
    {
        get
        {
            var scale = Transform.Parent!.Scale.x;
            var side = Width / 2f + Gap;
            var screen = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
            return (new Vector2(side, Height / 2f + BottomMargin) * scale, screen - new Vector2(side, Height / 2f + TopMargin) * scale);
        }
    }

    public static WorldLabel Create(Transform parent, string text)
    {
        var bubble = UIKit.Decor(parent, "speech").At(Alignment.Center, 0f, 0f, Width, Height).Rect;
        var tail = UIKit.Group(bubble, "tail");
        UIKit.Decor(tail, "speech-tail").At(Alignment.Bottom, 0f, -12f, 36f, 22f);
        return bubble.Object.Add(new WorldLabel
        {
            Tail = tail.Object,
            Text = UIKit.Label(bubble, text, 26f).Tinted(Theme.PanelDeep).Wrapped().Filling(12f, 12f, 12f, 6f),
        });
    }

    /// <summary>Moves labels that cover each other apart, side by side. Sorts the list.</summary>
    public static void Separate(List<WorldLabel> labels)
    {
        if (labels.Count < 2)
            return;
        labels.Sort(static (a, b) => a._point.x.CompareTo(b._point.x));
        for (var i = 1; i < labels.Count; i++)
        {
            for (var left = 0; left < i; left++)
                labels[i].KeepOff(labels[left], side: 1f);
        }

        for (var i = labels.Count - 1; i >= 0; i--)
        {
            labels[i].MoveTo(labels[i].Transform.Position);
            for (var right = labels.Count - 1; right > i; right--)
                labels[i].KeepOff(labels[right], side: -1f);
        }
    }

    /// <summary>Shows the label above the position, or below it where the HUD covers the space above.</summary>
    public void PlaceAt(Vector3 position)
    {
        if (Camera.Main is not { } camera)
            return;
        var scale = Transform.Parent!.Scale.x;
        _point = camera.WorldToScreen(position);

        // The projection mirrors what lies behind the camera.
        if (_point.z < 0f)
            _point = new Vector3(DeviceInfo.ScreenWidth - _point.x, -DeviceInfo.ScreenHeight, 0f);
        var isBelow = _point.y + Lift * scale > FreeArea.Max.y;
        Tail.Transform.LocalEulerAngles = new Vector3(0f, 0f, isBelow ? 180f : 0f);
        Tail.SetActive(true);
        MoveTo(new Vector3(_point.x, _point.y + (isBelow ? -Lift : Lift) * scale, 0f));
    }

    private void MoveTo(Vector3 wanted)
    {
        var (min, max) = FreeArea;
        Transform.Position = new Vector3(Math.Clamp(wanted.x, min.x, max.x), Math.Clamp(wanted.y, min.y, max.y), 0f);
        if (Transform.Position != wanted)
            Tail.SetActive(false);
    }

    private void KeepOff(WorldLabel other, float side)
    {
        var scale = Transform.Parent!.Scale.x;
        var offset = Transform.Position - other.Transform.Position;
        var missing = (Width + Gap) * scale - offset.x * side;
        if (missing <= 0f || Math.Abs(offset.y) >= (Height + Gap) * scale)
            return;
        Transform.Position += Vector3.Right * (missing * side);
        Tail.SetActive(false);
    }
}
