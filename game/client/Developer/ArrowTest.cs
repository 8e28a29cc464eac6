/*
 * Lays a rectangle between A and B anew in each frame in which both exist: centred on the
 * midpoint, as long as their distance and turned along the line between them.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Developer;

/// <summary>Stretches a rectangle between two elements, to check how an arrow scales with the canvas.</summary>
public sealed class ArrowTest : Component
{
    private const float Thickness = 40f;

    public required RectTransform LineRect { get; init; }

    public required CanvasScaler CanvasScaler { get; init; }

    public Transform? A { get; set; }

    public Transform? B { get; set; }

    public void UpdateLine(Vector3 pointA, Vector3 pointB)
    {
        var delta = new Vector2(pointB.x - pointA.x, pointB.y - pointA.y);
        LineRect.Position = (pointA + pointB) * 0.5f;
        // Positions include the canvas scale and SizeDelta does not, so a distance of 300 at a
        // factor of 1.5 needs a length of 200.
        LineRect.SizeDelta = new Vector2(delta.Length / CanvasScaler.Factor, Thickness);
        // For B straight to the right of A, Atan2(1, 0) gives 90 and the sum is 180: the
        // rectangle's own x axis points from B back to A.
        LineRect.LocalEulerAngles = new Vector3(0f, 0f, float.RadiansToDegrees(MathF.Atan2(delta.x, -delta.y)) + 90f);
    }

    protected override void OnUpdate()
    {
        if (A.Exists() && B.Exists())
            UpdateLine(A.Position, B.Position);
    }
}
