namespace Vek.Core.Geometry;

public static class MathOperations
{
    public static float Clamp01(float value) => value < 0f ? 0f : value > 1f ? 1f : value;

    /// <summary>The value at <paramref name="t"/> between a (0) and b (1); t is clamped.</summary>
    public static float Lerp(float a, float b, float t) => (b - a) * Clamp01(t) + a;
}
