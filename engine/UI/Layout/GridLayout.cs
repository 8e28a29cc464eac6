/*
 * Sizes and places children in a grid, ignoring their own layout sizes. The width pass collects
 * the children and reports a width; the height pass derives the rows from the width the rectangle
 * was given, so it must run after widths are set. Both set passes go through SetCells, once per
 * axis.
 */
using Vek.Core.Geometry;

namespace Vek.Engine.UI.Layout;

/// <summary>Puts the children into cells of one size, row by row from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 _cellSize = new(100f, 100f);
    private Vector2 _spacing;
    private int _columns;

    public Vector2 CellSize
    {
        get => _cellSize;
        set => Change(ref _cellSize, value);
    }

    public Vector2 Spacing
    {
        get => _spacing;
        set => Change(ref _spacing, value);
    }

    /// <summary>Cells per row; 0 for as many as fit the width.</summary>
    public int Columns
    {
        get => _columns;
        set => Change(ref _columns, value);
    }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        // Without fixed columns, a roughly square grid is preferred: 7 children give ceil(2.65) =
        // 3 columns. The minimum is then one column.
        var preferredColumns = _columns > 0 ? _columns : (int)MathF.Ceiling(MathF.Sqrt(Children.Count));
        SetTotalSizes(0, WidthOf(_columns > 0 ? _columns : 1), WidthOf(preferredColumns), -1f);
    }

    public override void CalculateLayoutInputVertical()
    {
        // Rounds up: 7 children in 3 columns give (7 + 2) / 3 = 3 rows.
        var rows = (Children.Count + ColumnCount - 1) / ColumnCount;
        var height = Padding.Vertical + Math.Max(0f, rows * (_cellSize.y + _spacing.y) - _spacing.y);
        SetTotalSizes(1, height, height, -1f);
    }

    public override void SetLayoutHorizontal() => SetCells(0);

    public override void SetLayoutVertical() => SetCells(1);

    /// <summary>
    /// One spacing is added because the last cell has none after it: width 320, cells 100 and
    /// spacing 10 give 330 / 110 = 3. The 0.001 keeps rounding errors from losing a column.
    /// </summary>
    private int ColumnCount =>
        _columns > 0 ? _columns : Math.Max(1, (int)((Rect.Width - Padding.Horizontal + _spacing.x + 0.001f) / (_cellSize.x + _spacing.x)));

    private float WidthOf(int columns) => Padding.Horizontal + columns * (_cellSize.x + _spacing.x) - _spacing.x;

    private void SetCells(int axis)
    {
        if (Children.Count == 0)
            return;

        // Columns that would stay empty are dropped, so alignment applies to the occupied cells
        // only.
        var columns = Math.Min(ColumnCount, Children.Count);
        var rows = (Children.Count + columns - 1) / columns;
        var (cell, gap, count) = axis == 0 ? (_cellSize.x, _spacing.x, columns) : (_cellSize.y, _spacing.y, rows);
        var start = GetStartOffset(axis, count * (cell + gap) - gap);
        for (var i = 0; i < Children.Count; i++)
        {
            var place = axis == 0 ? i % columns : i / columns;
            SetChildSizeAlongAxis(Children[i], axis, start + place * (cell + gap), cell);
        }
    }
}
