/*
 * Swings the object's scale about 1 while the routine from Play runs; enabling the component
 * resets the scale to exactly 1.
 */
using Grimtread.Client.Hud.Effects;
using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Oscillates the scale of its object around 1.</summary>
public sealed class ScaleWidgetEffect : WidgetEffect
{
    public int ScaleCount = 2;
    public float LegSeconds = 0.12f;
    public float Amplitude = 0.08f;
    public EaseFunction Easing = Ease.Linear;

    protected override void OnEnabled() => Transform.LocalScale = Vector3.One;

    /// <summary>
    /// At the default amplitude a side of 1 gives a scale of 1.08, and -1 gives 0.92.
    /// </summary>
    protected override IEnumerator Play() =>
        Motion.Swing(ScaleCount, LegSeconds, Easing, side => Transform.LocalScale = Vector3.One * (1f + side * Amplitude));
}
