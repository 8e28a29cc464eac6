using Vek.Core.Collections;
using Vek.Core.Time;

namespace Vek.Core.Chance;

/// <summary>
/// Seedable random number generator for gameplay. It is predictable, so generate secrets with
/// <see cref="System.Security.Cryptography.RandomNumberGenerator"/> instead.
/// </summary>
public sealed class Random
{
    /// <summary>The shared, thread-safe generator.</summary>
    public static readonly Random Instance = new();

    private const int SeedLimit = 1 << 20;
    private const string Symbols = "QWERTYUIOPASDFGHJKLZXCVBNMqwertyuiopasdfghjklzxcvbnm0123456789";

    private volatile LaggedFibonacci _rnd;

    public Random()
        : this((int)(TimeInfo.GlobalTimestamp % SeedLimit))
    {
    }

    public Random(int seed) => _rnd = new LaggedFibonacci(seed);

    public static void Swap(ref int item1, ref int item2) => (item1, item2) = (item2, item1);

    /// <summary>Restarts the sequence from a seed. Affects all users of this instance.</summary>
    public void Reseed(int seed) => _rnd = new LaggedFibonacci(seed);

    /// <summary>Returns a random integer from min (inclusive) to max (exclusive), or min if the range is empty.</summary>
    public int Range(int min, int max)
    {
        if (max <= min)
            return min;

        var span = unchecked(max - min); // may overflow to negative, which still works as a divisor
        return unchecked(min + Math.Abs(_rnd.NextInteger() % span));
    }

    /// <summary>Returns a random float from min to max, both inclusive.</summary>
    public float Range(float min, float max) => min >= max ? min : min + MathF.Abs((max - min) * _rnd.NextFloat());

    public int Range(Range<int> r) => Range(r.Min, r.Max);

    public float Range(Range<float> r) => Range(r.Min, r.Max);

    /// <summary>Returns a random alphanumeric string. Not suitable for security tokens.</summary>
    public string String(int lenght) => lenght <= 0
        ? string.Empty
        : string.Create(lenght, this, static (text, random) =>
        {
            for (var i = 0; i < text.Length; i++)
                text[i] = Symbols[random.Range(0, Symbols.Length)];
        });

    /// <summary>
    /// Splits <paramref name="sum"/> into <paramref name="size"/> random positive integers, each at most the mean rounded up. Returns an
    /// empty array if that is impossible.
    /// </summary>
    public int[] Field(int size, int sum)
    {
        var max = (int)MathF.Ceiling((float)sum / size);
        if ((long)size * max < sum || sum < size || max < 1)
            return [];

        var field = new int[size];
        var total = 0;
        for (var i = 0; i < size; i++)
        {
            var lowest = Math.Max(1, sum - max * (size - 1 - i) - total);
            var highest = Math.Min(max, sum - size + 1 + i - total);
            field[i] = Instance.Range(lowest, highest + 1);
            total += field[i];
        }

        for (var exchanges = Instance.Range(size * 5, size * 10); exchanges > 0; exchanges--)
            Swap(ref field[Instance.Range(0, size)], ref field[Instance.Range(0, size)]);

        return field;
    }
}
