using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.UI.Effects;

/// <summary>Tweens that draw attention to a control, or confirm that it was pressed.</summary>
public static class Pulses
{
    /// <summary>Scales the target up, down and back, once a second.</summary>
    public static Tween Bounce(Transform target, float amplitude) => new Sequence(target)
        .Append(target.TweenScale(new Vector3(1f + amplitude, 1f + amplitude, 1f), 0.4f))
        .Append(target.TweenScale(new Vector3(1f - amplitude, 1f - amplitude, 1f), 0.4f))
        .Append(target.TweenScale(1f, 0.2f).Ease(Ease.InSine))
        .Loop();

    /// <summary>Scales the target up and back, once.</summary>
    public static Tween Pop(Transform target)
    {
        Tween.Kill(target);
        return new Sequence(target).Append(target.TweenScale(1.2f, 0.22f)).Append(target.TweenScale(1f, 0.15f)).Ease(Ease.InSine);
    }

    /// <summary>Lights an overlay up to half its opacity, dims it again and rests.</summary>
    public static Tween Glow(Graphic overlay) => new Sequence(overlay)
        .Append(overlay.TweenAlpha(0.5f, 0.4f))
        .Append(overlay.TweenAlpha(0f, 0.4f))
        .Gap(0.2f)
        .Ease(Ease.InSine)
        .Loop();
}
