using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Effects;

/// <summary>Routines and tweens that the HUD's effects share.</summary>
internal static class Motion
{
    /// <summary>Calls <paramref name="apply"/> every frame with the eased progress, and with exactly 1 at the end.</summary>
    public static IEnumerator Over(float seconds, EaseFunction ease, Action<float> apply)
    {
        for (var elapsed = 0f; elapsed < seconds; elapsed += FrameTime.Delta)
        {
            apply(ease(elapsed / seconds));
            yield return null;
        }

        apply(1f);
    }

    /// <summary>
    /// Oscillates a value from 0 to -1, back and forth between -1 and 1, and back to 0. The first and last legs take half the time.
    /// </summary>
    public static IEnumerator Swing(int rounds, float legSeconds, EaseFunction ease, Action<float> apply)
    {
        for (var round = 0; round < rounds; round++)
        {
            yield return Leg(round == 0 ? 0f : 1f, -1f);
            yield return Leg(-1f, round == rounds - 1 ? 0f : 1f);
        }

        IEnumerator Leg(float from, float to) =>
            Over(legSeconds * Math.Abs(to - from) / 2f, ease, t => apply(float.Lerp(from, to, Math.Clamp(t, 0f, 1f))));
    }

    /// <summary>Pulses the transform's scale once, replacing a pulse that is still running.</summary>
    public static void Pulse(this Transform block, float scale = 1.05f, float upSeconds = 0.2f)
    {
        Tween.Kill(block);
        new Sequence(block).Append(block.TweenScale(scale, upSeconds)).Append(block.TweenScale(1f, upSeconds / 2f)).Ease(Ease.InSine);
    }

    public static Tween ScaleIn(this Transform block, float seconds) => block.TweenScale(1f, seconds).Ease(Ease.OutBack);

    public static Tween Fade(this CanvasGroup group, float alpha, float seconds) => group.TweenAlpha(alpha, seconds).Ease(Ease.InOutSine);

    /// <summary>Fades a message in while it shrinks to its size, holds it and fades it out. Restarts a message that is showing.</summary>
    public static void Announce(this CanvasGroup message, float startScale, float holdSeconds, float fadeOutSeconds)
    {
        const float appearSeconds = 0.5f;
        Tween.Kill(message);
        message.Alpha = 0f;
        message.Transform.LocalScale = Vector3.One * startScale;
        new Sequence(message)
            .Append(message.TweenAlpha(1f, appearSeconds))
            .Join(message.Transform.TweenScale(1f, appearSeconds))
            .Gap(holdSeconds)
            .Append(message.TweenAlpha(0f, fadeOutSeconds));
    }

    /// <summary>Plays a stamp animation: the label shrinks from 1.5 times its size, stays for a moment and is cleared.</summary>
    public static Tween Stamp(this Text label)
    {
        Tween.Kill(label);
        label.Alpha = 0f;
        label.Transform.LocalScale = Vector3.One * 1.5f;
        return new Sequence(label)
            .Append(label.TweenAlpha(1f, 0.3f).Ease(static t => Math.Max(0f, Ease.InBack(t))))
            .Join(label.Transform.TweenScale(1f, 0.3f).Ease(Ease.InBack))
            .Gap(0.6f)
            .Append(() => label.Alpha = 0f);
    }

    /// <summary>Completes with the tween. Cancelling stops the tween where it is.</summary>
    public static Task Finished(this Tween tween, CancellationToken cancellation) => Step.Until(tween, cancellation);

    /// <summary>Lets the tween run without waiting for it. Cancelling stops it where it is.</summary>
    public static void Alongside(this Tween tween, CancellationToken cancellation) => Step.Until(tween, cancellation).Forget();
}
