/*
 * Reshapes linear progress for tweens. Apply uses the numeric EaseType as an index into Curves, so
 * the enum and the table must keep the same order. Family turns one ease-in function into three
 * consecutive entries, while Linear, Spring and the Back curves are listed singly.
 */
namespace Vek.Core.Scheduling;

public enum EaseType
{
    EaseInQuad = 0,
    EaseOutQuad,
    EaseInOutQuad,
    EaseInCubic,
    EaseOutCubic,
    EaseInOutCubic,
    EaseInQuart,
    EaseOutQuart,
    EaseInOutQuart,
    EaseInQuint,
    EaseOutQuint,
    EaseInOutQuint,
    EaseInSine,
    EaseOutSine,
    EaseInOutSine,
    EaseInExpo,
    EaseOutExpo,
    EaseInOutExpo,
    EaseInCirc,
    EaseOutCirc,
    EaseInOutCirc,
    Linear,
    Spring,
    EaseInBounce,
    EaseOutBounce,
    EaseInOutBounce,
    EaseInBack,
    EaseOutBack,
    EaseInOutBack,
    EaseInElastic,
    EaseOutElastic,
    EaseInOutElastic,
}

/// <summary>Easing curves for UI animation. Each starts at 0 and ends at 1; some overshoot in between.</summary>
public static class Easing
{
    private const float Overshoot = 1.70158f; // overshoots by 10%

    /// <summary>
    /// Each Family call fills three slots: in, out, in-out. EaseOutCubic is 4, the second slot of
    /// the second family.
    /// </summary>
    private static readonly Func<float, float>[] Curves =
    [
        .. Family(v => v * v),
        .. Family(v => v * v * v),
        .. Family(v => v * v * v * v),
        .. Family(v => v * v * v * v * v),
        .. Family(v => 1 - MathF.Cos(v * MathF.PI / 2)),
        .. Family(v => v == 0 ? 0 : MathF.Pow(2, 10 * (v - 1))),
        .. Family(v => 1 - MathF.Sqrt(1 - v * v)),
        v => v,
        Spring,
        .. Family(v => 1 - Bounce(1 - v)),
        v => Back(v, Overshoot),
        v => 1 - Back(1 - v, Overshoot),
        v => InOut(part => Back(part, Overshoot * 1.525f), v),
        .. Family(Elastic),
    ];

    /// <summary>Returns the eased value between start and end for a progress from 0 to 1.</summary>
    public static float Apply(EaseType ease, float start, float end, float value) => start + (end - start) * Curves[(int)ease](value);

    // Ease-out is ease-in mirrored; ease-in-out is half of each.
    private static Func<float, float>[] Family(Func<float, float> easeIn) =>
        [easeIn, v => 1 - easeIn(1 - v), v => InOut(easeIn, v)];

    /// <summary>
    /// With the quadratic curve, 0.25 gives 0.5² / 2 = 0.125 and 0.75 gives 1 - 0.125 = 0.875.
    /// </summary>
    private static float InOut(Func<float, float> easeIn, float v) => v < 0.5f ? easeIn(2 * v) / 2 : 1 - easeIn(2 - 2 * v) / 2;

    /// <summary>
    /// Negative until v passes overshoot / (overshoot + 1), about 0.63 for the default, then climbs
    /// to 1.
    /// </summary>
    private static float Back(float v, float overshoot) => v * v * ((overshoot + 1) * v - overshoot);

    /// <summary>
    /// The ends are returned directly because the formula gives about -0.0005 at 0.
    /// </summary>
    private static float Elastic(float v) =>
        v is 0 or 1 ? v : -MathF.Pow(2, 10 * (v - 1)) * MathF.Sin((v - 1.075f) * 2 * MathF.PI / 0.3f);

    /// <summary>
    /// Keep v at most 1: above that, Pow gets a negative base with a fractional exponent and
    /// returns NaN.
    /// </summary>
    private static float Spring(float v) =>
        (MathF.Sin(v * MathF.PI * (0.2f + 2.5f * v * v * v)) * MathF.Pow(1 - v, 2.2f) + v) * (1 + 1.2f * (1 - v));

    // Four parabolic arcs, each ending at 1.
    private static float Bounce(float v) => v switch
    {
        < 1 / 2.75f => 7.5625f * v * v,
        < 2 / 2.75f => 7.5625f * (v - 1.5f / 2.75f) * (v - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (v - 2.25f / 2.75f) * (v - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (v - 2.625f / 2.75f) * (v - 2.625f / 2.75f) + 0.984375f,
    };
}
