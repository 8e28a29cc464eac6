using System.Buffers.Binary;

namespace Vek.Core.Chance;

/// <summary>Lagged Fibonacci random number generator. Deterministic for a given seed, and thread-safe.</summary>
public sealed class LaggedFibonacci
{
    public const int K = 10;
    public const int J = 7;
    public const int M = int.MaxValue;
    public const int WarmingUp = 1000;

    private const float ToUnit = 1f / (1u << 31);

    private readonly Lock _lock = new();

    // Ring buffer of the last K + 1 values; _oldest is the next index to overwrite.
    private readonly int[] _history = new int[K + 1];
    private int _oldest;

    public LaggedFibonacci(int seed)
    {
        Array.Fill(_history, seed);
        if (seed % 2 == 0)
            _history[0] = K + 1; // an all-even state would only produce even values

        for (var i = 0; i < WarmingUp; i++)
            NextFloat();
    }

    /// <summary>Returns the bytes of the next <see cref="NextFloat"/> in little-endian order.</summary>
    public byte[] Next4Bytes()
    {
        var bytes = new byte[sizeof(float)];
        BinaryPrimitives.WriteSingleLittleEndian(bytes, NextFloat());
        return bytes;
    }

    /// <summary>Returns the bit pattern of the next <see cref="NextFloat"/>. The result is not uniformly distributed.</summary>
    public int NextInteger() => BitConverter.SingleToInt32Bits(NextFloat());

    /// <summary>Returns a random value from -1 to 1.</summary>
    public float NextFloat()
    {
        lock (_lock)
        {
            var next = unchecked(_history[_oldest] % M + _history[(_oldest + K - J) % _history.Length] % M) % M;
            _history[_oldest] = next;
            _oldest = (_oldest + 1) % _history.Length;
            return next * ToUnit;
        }
    }
}
