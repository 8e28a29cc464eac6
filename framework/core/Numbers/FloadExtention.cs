namespace Vek.Core.Numbers;

public static class FloadExtention
{
    public const float Epsilon = 0.0001f;

    public static bool IsZero(this float target) => MathF.Abs(target) <= Epsilon;

    public static bool IsApproximatelyEqual(this float me, float target) => MathF.Abs(target - me) <= Epsilon;

    public static bool IsInaccurateEqual(this float me, float target) => MathF.Abs(target - me) <= 0.01f;
}
