namespace Vek.Core.Geometry;

public static class MathOperations
{
    public static float Clamp01(float value) => value < 0f ? 0f : value > 1f ? 1f : value;

    /// <summary>Interpolates linearly between a and b, with <paramref name="t"/> clamped to 0..1.</summary>
    public static float Lerp(float a, float b, float t) => (b - a) * Clamp01(t) + a;
}
