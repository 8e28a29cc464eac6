using Vek.Core.Collections;
using Vek.Core.Time;

namespace Vek.Core.Chance;

/// <summary>
/// Chance for the rules of the game. Who knows the seed knows every draw: secrets come from
/// <see cref="System.Security.Cryptography.RandomNumberGenerator"/>.
/// </summary>
public sealed class Random
{
    /// <summary>The source that the whole process shares; any thread may draw.</summary>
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

    /// <summary>Starts the sequence of this seed, for everybody who draws here.</summary>
    public void Reseed(int seed) => _rnd = new LaggedFibonacci(seed);

    /// <summary>From min up to, but not including, max; min when there is nothing between them.</summary>
    public int Range(int min, int max)
    {
        if (max <= min)
            return min;

        var span = unchecked(max - min); // negative when the two lie more than an int apart; still a fine divisor
        return unchecked(min + Math.Abs(_rnd.NextInteger() % span));
    }

    /// <summary>From min to max, both included.</summary>
    public float Range(float min, float max) => min >= max ? min : min + MathF.Abs((max - min) * _rnd.NextFloat());

    public int Range(Range<int> r) => Range(r.Min, r.Max);

    public float Range(Range<float> r) => Range(r.Min, r.Max);

    /// <summary>Letters and digits, for names. Not for tokens.</summary>
    public string String(int lenght) => lenght <= 0
        ? string.Empty
        : string.Create(lenght, this, static (text, random) =>
        {
            for (var i = 0; i < text.Length; i++)
                text[i] = Symbols[random.Range(0, Symbols.Length)];
        });

    /// <summary>
    /// Numbers of at least 1 that add up to the sum and differ as little as the ceiling of their mean allows; empty when there are none.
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
