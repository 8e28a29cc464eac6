/*
 * Fades a white overlay up to PeakAlpha, holds it there if a stay is set, then fades it back to
 * clear, all in the one routine that Play returns. Enabling the component clears the overlay, so
 * it starts unseen.
 */
using Grimtread.Client.Hud.Effects;
using System.Collections;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Flashes a white overlay in and out.</summary>
public sealed class ShineWidgetEffect : WidgetEffect
{
    public required Image Overlay;
    public float SecondsIn = 0.08f;
    public float SecondsStay;
    public float SecondsOut = 0.35f;
    public float PeakAlpha = 0.8f;
    public EaseFunction EaseIn = Ease.OutQuad;
    public EaseFunction EaseOut = Ease.OutSine;

    public static Color GetColor(float alpha) => Color.White.WithAlpha(alpha);

    protected override void OnEnabled() => Overlay.Color = GetColor(0f);

    protected override IEnumerator Play()
    {
        yield return Motion.Over(SecondsIn, EaseIn, t => Overlay.Color = GetColor(PeakAlpha * t));
        // The default stay of 0 skips the wait, so the fade out follows the fade in directly.
        if (SecondsStay > 0f)
            yield return Wait.Seconds(SecondsStay);

        yield return Motion.Over(SecondsOut, EaseOut, t => Overlay.Color = GetColor(PeakAlpha * (1f - t)));
    }
}
