namespace Vek.Core.Numbers;

public static class VekMath
{
    public const float Deg2Rad = 0.017453292f;

    public static float Clamp(float value, float min, float max) => value < min ? min : value > max ? max : value;

    public static int Clamp(int value, int min, int max) => value < min ? min : value > max ? max : value;

    public static double Clamp(double value, double min, double max) => value < min ? min : value > max ? max : value;

    public static int Limit(int value, int max) => Math.Min(value, max);

    /// <summary>Unclamped inverse lerp: returns 0 at min and 1 at max.</summary>
    public static float PercentsBetween(float cur, float min, float max) => (cur - min) / (max - min);
}
