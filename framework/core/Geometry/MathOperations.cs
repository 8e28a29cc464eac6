namespace Vek.Core.Geometry;

public static class MathOperations
{
    public static float Clamp01(float value) => value < 0f ? 0f : value > 1f ? 1f : value;

    /// <summary>Interpolates linearly between a and b, with <paramref name="t"/> clamped to 0..1.</summary>
    public static float Lerp(float a, float b, float t) => (b - a) * Clamp01(t) + a;

    /// <summary>Returns where the value lies between the bounds, 0 to 1; 0 when the bounds are equal.</summary>
    public static float InverseLerp(float from, float to, float value) => from == to ? 0f : Clamp01((value - from) / (to - from));
}
