using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>A looping demonstration of how a stick is used: a finger on a touch screen, otherwise key caps or a mouse.</summary>
public sealed class GestureHint : Component
{
    private const float Period = 1.6f;
    private const float SwipeDistance = 110f;
    private const float MouseDistance = 40f;

    public required SceneObject Content;
    public required Text Label;
    public required RectTransform Finger;

    /// <summary>The mouse that moves with the gesture, or null for a hint that shows only keys.</summary>
    public RectTransform? MouseBody;

    /// <summary>The keys or buttons that light up, one per cycle.</summary>
    public required Graphic[] Highlights;

    private Gesture _gesture;
    private float _seconds;

    public enum Gesture
    {
        SwipeUp,
        SwipeLeft,
        Tap,
    }

    public bool IsShown => Content.IsActive;

    public void Show(Gesture gesture)
    {
        (_gesture, _seconds) = (gesture, 0f);
        Content.SetActive(true);
    }

    public void Hide() => Content.SetActive(false);

    protected override void OnUpdate()
    {
        if (!IsShown)
            return;

        _seconds += FrameTime.Delta;
        var period = _gesture == Gesture.Tap || MouseBody == null ? Period / 2f : Period;
        var phase = _seconds / period % 1f;
        var isPressed = phase is > 0.12f and < 0.75f;
        var direction = _gesture switch { Gesture.SwipeUp => Vector2.Up, Gesture.SwipeLeft => Vector2.Left, _ => Vector2.Zero };
        var travel = direction * Ease.InOutSine(Math.Clamp((phase - 0.2f) / 0.45f, 0f, 1f));
        Finger.AnchoredPosition = travel * SwipeDistance;
        Finger.LocalScale = Vector3.One * (isPressed ? 0.85f : 1f);
        MouseBody?.AnchoredPosition = travel * MouseDistance;
        for (var i = 0; i < Highlights.Length; i++)
            Highlights[i].Color = isPressed && i == (int)(_seconds / period) % Highlights.Length ? Theme.OwnVehicle : Theme.TextStrong;
    }
}
