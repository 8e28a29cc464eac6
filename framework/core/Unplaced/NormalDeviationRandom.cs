using Vek.Core.Chance;

namespace Vek.Core.Unplaced;

/// <summary>Cycles through a precomputed table of normally distributed values between -1 and 1. Not thread-safe.</summary>
public sealed class NormalDeviationRandom
{
    // The seed, the deviation and the limits give a table from -0.946 to 0.991 with a mean of 0.006.
    private const int Seed = 7120;
    private const float Deviation = 1f / 3f;
    private const float Lowest = -0.9465f;
    private const float Highest = 0.9915f;

    private static readonly float[] ValuesMinusOneToOne = MakeTable(2000);

    private readonly int _amount = ValuesMinusOneToOne.Length;
    private int _index;

    public float MinusOneToOne()
    {
        _index = (_index + 1) % _amount;
        return ValuesMinusOneToOne[_index];
    }

    public float Range(float center, float amplitude) => MinusOneToOne() * amplitude + center;

    private static float[] MakeTable(int size)
    {
        var random = new LaggedFibonacci(Seed);
        var values = new List<float>(size) { 0.2926f, -0.2158f, 0.2333f, 0.6947f };
        while (values.Count < size)
        {
            // Marsaglia polar method.
            var x = random.NextFloat();
            var y = random.NextFloat();
            var square = x * x + y * y;
            var value = x * MathF.Sqrt(-2f * MathF.Log(square) / square) * Deviation;
            if (square is > 0 and < 1 && value is >= Lowest and <= Highest)
                values.Add(MathF.Round(value, 4));
        }

        return [.. values];
    }
}
