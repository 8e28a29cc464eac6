using System.Buffers.Binary;

namespace Vek.Core.Chance;

/// <summary>Each number is the sum of two earlier ones. The same seed gives the same sequence; any thread may draw.</summary>
public sealed class LaggedFibonacci
{
    public const int K = 10;
    public const int J = 7;
    public const int M = int.MaxValue;
    public const int WarmingUp = 1000;

    private const float ToUnit = 1f / (1u << 31);

    private readonly Lock _lock = new();

    // A ring of the last K + 1 numbers; _oldest is where the next one goes.
    private readonly int[] _history = new int[K + 1];
    private int _oldest;

    public LaggedFibonacci(int seed)
    {
        Array.Fill(_history, seed);
        if (seed % 2 == 0)
            _history[0] = K + 1; // only even numbers would give nothing but even ones

        for (var i = 0; i < WarmingUp; i++)
            NextFloat();
    }

    /// <summary>The bytes of the next <see cref="NextFloat"/>, lowest first.</summary>
    public byte[] Next4Bytes()
    {
        var bytes = new byte[sizeof(float)];
        BinaryPrimitives.WriteSingleLittleEndian(bytes, NextFloat());
        return bytes;
    }

    /// <summary>The bit pattern of the next <see cref="NextFloat"/>: not spread evenly over the integers.</summary>
    public int NextInteger() => BitConverter.SingleToInt32Bits(NextFloat());

    /// <summary>A number from -1 to 1.</summary>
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
