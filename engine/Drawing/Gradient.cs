namespace Vek.Engine.Drawing;

/// <summary>A colour gradient over the range 0 to 1. Outside its keys it holds the first or last colour.</summary>
public sealed class Gradient
{
    public static readonly Gradient White = new((0f, Color.White));

    private readonly (float At, Color Color)[] _keys;

    /// <param name="keys">The colour keys, in ascending order.</param>
    public Gradient(params ReadOnlySpan<(float At, Color Color)> keys)
    {
        if (keys.IsEmpty)
            throw new ArgumentException("a gradient needs at least one colour", nameof(keys));

        _keys = keys.ToArray();
    }

    public Color At(float place)
    {
        for (var i = 1; i < _keys.Length; i++)
        {
            if (place < _keys[i].At)
                return Color.Lerp(_keys[i - 1].Color, _keys[i].Color, (place - _keys[i - 1].At) / (_keys[i].At - _keys[i - 1].At));
        }

        return _keys[^1].Color;
    }
}
