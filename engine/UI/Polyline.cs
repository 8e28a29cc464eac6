using Vek.Core.Geometry;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Draws a line through points in its rectangle's local space, for graphs, tracks and links.</summary>
public sealed class Polyline : Graphic
{
    public Polyline() => CatchesPointer = false;

    /// <summary>The points, which may be changed freely: they are read every frame.</summary>
    public List<Vector2> Points { get; set; } = [];

    /// <summary>Line width in canvas units.</summary>
    public float Thickness { get; set; } = 4f;

    internal override void Paint(Painter painter)
    {
        for (var i = 1; i < Points.Count; i++)
        {
            var (from, to) = (Points[i - 1], Points[i]);
            var side = (to - from).Normalized.PerpendicularCounterClockwise() * (Thickness * 0.5f);
            painter.Fill(from + side, to + side, to - side, from - side, Color);
            if (i > 1)
                Join(painter, Points[i - 2], from, side);
        }
    }

    /// <summary>Closes the gap on the outer side of a bend.</summary>
    private void Join(Painter painter, Vector2 before, Vector2 corner, Vector2 side)
    {
        var previousSide = (corner - before).Normalized.PerpendicularCounterClockwise() * (Thickness * 0.5f);
        painter.Fill(corner, corner + previousSide, corner + side, corner, Color);
        painter.Fill(corner, corner - previousSide, corner - side, corner, Color);
    }
}
