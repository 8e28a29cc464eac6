using Vek.Core.Geometry;

namespace Vek.Engine.UI;

/// <summary>A position within a larger rectangle.</summary>
public enum Alignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight
}

internal static class AlignmentShares
{
    /// <summary>Returns the alignment as fractions, 0 to 1: x from the left, y from the bottom.</summary>
    public static Vector2 Shares(this Alignment alignment) => new((int)alignment % 3 * 0.5f, 1f - (int)alignment / 3 * 0.5f);
}
