/*
 * Advances a clock each frame and draws it as a turning transform or as an image that fills and
 * then empties. Rotation acts on the widget's own transform and filling on Sprite.
 */
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.UI.Widgets;

/// <summary>An endless busy indicator.</summary>
public sealed class LoadingWidget : Component
{
    private float _elapsed;

    public enum AnimationType : byte
    {
        Fill = 0,
        Rotate = 1,
    }

    public required Image Sprite { get; init; }

    public AnimationType Animation { get; init; }

    /// <summary>Seconds of one turn, or of filling or emptying.</summary>
    public float Time { get; init; } = 0.5f;

    public static LoadingWidget Create(Transform parent)
    {
        var spinner = UIKit.Icon(parent, "spinner").Tinted(Theme.OwnVehicle);
        return spinner.Object.Add(new LoadingWidget { Sprite = spinner, Animation = AnimationType.Rotate, Time = 0.9f });
    }

    protected override void OnEnabled() => _elapsed = 0f;

    protected override void OnUpdate()
    {
        // Wraps after two periods, one for filling and one for emptying. Time must be above zero,
        // since a remainder by zero is NaN.
        _elapsed = (_elapsed + FrameTime.Delta) % (2f * Time);
        var progress = _elapsed / Time % 1f;
        if (Animation == AnimationType.Rotate)
        {
            Transform.LocalEulerAngles = new Vector3(0f, 0f, (1f - progress) * 360f);
        }
        else if (Animation == AnimationType.Fill)
        {
            // With Time = 0.5, 0.6 s gives progress 0.2 and a fill of 0.8, on the way to empty.
            Sprite.FillsClockwise = _elapsed < Time;
            Sprite.FillAmount = Sprite.FillsClockwise ? progress : 1f - progress;
        }
    }
}
