using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Tutorial.Guides;

/// <summary>An animated hand that taps repeatedly, with a ripple at its fingertip.</summary>
public sealed class TutorialFinger : Component
{
    private const float Period = 1.1f;
    private const float TapPhase = 0.4f;
    private const float Reach = 160f;
    private static readonly Vector2 Pressed = new(16f, -56f);
    private static readonly Vector2 Lift = new(14f, -26f);

    private float _seconds;

    public required RectTransform Hand { get; init; }

    public required Image TapEffect { get; init; }

    public static TutorialFinger Create(Transform parent)
    {
        var root = UIFactory.Box(parent, "finger");
        return root.Object.Add(new TutorialFinger
        {
            TapEffect = UIKit.Decor(root, "ring").At(Alignment.Center, 0f, 0f, 130f, 130f),
            Hand = UIKit.Icon(root, "finger").At(Alignment.Center, Pressed.x, Pressed.y, 104f, 130f).Rect,
        });
    }

    /// <summary>Puts the fingertip right of the target's centre, which keeps its caption readable.</summary>
    public void PointAt(RectTransform target)
    {
        var tip = target.PixelAt(target.Rect.center + new Vector2(0.34f * target.Width, -0.05f * target.Height));
        Transform.Position = new Vector3(tip.x, tip.y, 0f);

        // Near the lower edge the hand comes from above, or the screen would cut it off.
        Transform.LocalEulerAngles = new Vector3(0f, 0f, tip.y < Reach * Transform.Parent!.Scale.y ? 150f : 0f);
    }

    protected override void OnEnabled() => _seconds = 0f;

    protected override void OnUpdate()
    {
        _seconds = (_seconds + FrameTime.Delta) % Period;
        var phase = _seconds / Period;
        var ripple = Math.Max(0f, phase - TapPhase) / (1f - TapPhase);
        var lift = phase < TapPhase ? 1f - Ease.InCubic(phase / TapPhase) : Ease.InOutSine(ripple);
        Hand.AnchoredPosition = Pressed + Lift * lift;
        TapEffect.Transform.LocalScale = Vector3.One * Ease.OutCubic(ripple);
        TapEffect.Alpha = 1f - ripple;
    }
}
