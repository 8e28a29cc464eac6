namespace Vek.Engine.Meshes;

/// <summary>Deterministic random numbers for procedural shapes: a seed gives the same values on every machine. Not for gameplay.</summary>
public sealed class SeededRandom(int seed)
{
    private uint _state = (uint)seed * 2654435761u + 1u;

    /// <summary>Returns a uniform value in [0, 1).</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state & 0xFF_FFFF) / (float)0x100_0000;
    }

    public float Next(float min, float max) => min + (max - min) * Next();

    public int Next(int count) => (int)(Next() * count);

    public T Pick<T>(params ReadOnlySpan<T> choices) => choices[Next(choices.Length)];
}
