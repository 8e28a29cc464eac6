namespace Vek.Engine.Meshes;

/// <summary>
/// Chance for shapes: the same seed gives the same shape on every machine and in every run. Not for the game's own dice.
/// </summary>
public sealed class SeededRandom(int seed)
{
    private uint _state = (uint)seed * 2654435761u + 1u;

    /// <summary>Evenly spread from 0 up to 1.</summary>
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
