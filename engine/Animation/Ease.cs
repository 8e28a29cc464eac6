namespace Vek.Engine.Animation;

/// <summary>Maps linear progress, 0 to 1, to eased progress, which starts at 0, ends at 1 and may overshoot in between.</summary>
public delegate float EaseFunction(float progress);

/// <summary>Standard easing functions. <see cref="Curve.Evaluate"/> can also be used as one.</summary>
public static class Ease
{
    private const float Overshoot = 1.70158f;

    public static float Linear(float t) => t;

    public static float OutQuad(float t) => t * (2f - t);

    public static float InSine(float t) => 1f - MathF.Cos(t * MathF.PI / 2f);

    public static float OutSine(float t) => MathF.Sin(t * MathF.PI / 2f);

    public static float InOutSine(float t) => (1f - MathF.Cos(t * MathF.PI)) / 2f;

    public static float InCubic(float t) => t * t * t;

    public static float OutCubic(float t) => 1f - InCubic(1f - t);

    public static float InOutCubic(float t) => t < 0.5f ? 4f * t * t * t : 1f - 4f * InCubic(1f - t);

    public static float InQuint(float t) => t * t * t * t * t;

    public static float OutQuint(float t) => 1f - InQuint(1f - t);

    public static float InBack(float t) => t * t * ((Overshoot + 1f) * t - Overshoot);

    public static float OutBack(float t) => 1f - InBack(1f - t);

    public static float InOutBack(float t)
    {
        const float wider = Overshoot * 1.525f;
        return t < 0.5f ? Swing(2f * t) : 1f - Swing(2f - 2f * t);

        static float Swing(float t) => t * t * ((wider + 1f) * t - wider) / 2f;
    }

    public static float OutBounce(float t)
    {
        const float strength = 7.5625f;
        const float part = 2.75f;
        return t switch
        {
            < 1f / part => strength * t * t,
            < 2f / part => Bounce(t - 1.5f / part, 0.75f),
            < 2.5f / part => Bounce(t - 2.25f / part, 0.9375f),
            _ => Bounce(t - 2.625f / part, 0.984375f),
        };

        static float Bounce(float t, float height) => strength * t * t + height;
    }
}
