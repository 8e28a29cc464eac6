using Vek.Core.Geometry;

namespace Vek.Engine.Meshes;

/// <summary>An expensive function of the ground, sampled once on a grid and read back with bilinear interpolation.</summary>
public sealed class ScalarField
{
    private readonly Rect _area;
    private readonly int _columns;
    private readonly int _rows;
    private readonly float[] _values;

    /// <param name="area">The sampled part of the ground; points outside it read as its edge.</param>
    /// <param name="step">The largest distance between two samples.</param>
    /// <param name="sample">Called from several threads.</param>
    /// <param name="options">Limits the threads and cancels the sampling; null for no limit.</param>
    public ScalarField(Rect area, float step, Func<Vector2, float> sample, ParallelOptions? options = null)
    {
        _area = area;
        (_columns, _rows) = ((int)MathF.Ceiling(area.width / step) + 1, (int)MathF.Ceiling(area.height / step) + 1);
        _values = new float[_columns * _rows];
        Parallel.For(0, _rows, options ?? new ParallelOptions(), row =>
        {
            for (var column = 0; column < _columns; column++)
            {
                var (u, v) = (column / (_columns - 1f), row / (_rows - 1f));
                _values[row * _columns + column] = sample(new Vector2(area.x + u * area.width, area.y + v * area.height));
            }
        });
    }

    public float At(Vector2 point)
    {
        var x = MathOperations.Clamp01((point.x - _area.x) / _area.width) * (_columns - 1);
        var y = MathOperations.Clamp01((point.y - _area.y) / _area.height) * (_rows - 1);
        var (column, row) = (Math.Min((int)x, _columns - 2), Math.Min((int)y, _rows - 2));
        var index = row * _columns + column;
        var low = float.Lerp(_values[index], _values[index + 1], x - column);
        var high = float.Lerp(_values[index + _columns], _values[index + _columns + 1], x - column);
        return float.Lerp(low, high, y - row);
    }
}
