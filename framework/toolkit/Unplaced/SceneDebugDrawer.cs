/*
 * Turns the simulation's 2D debug shapes into DebugDraw calls, lifting each position with
 * ToVector3 and translating each color with Convert. Overloads without a color delegate to the
 * colored ones with white. Rectangles and polygons share DrawPolygon, which outlines them line by
 * line. The class holds no state, so each call stands alone. SceneDebugDrawerBehaviour registers
 * an instance while it is enabled and also switches DebugDraw on.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Simulation.Unplaced;
using Vek.Toolkit.Battle;
using Color = Vek.Simulation.Debugging.Color;

namespace Vek.Toolkit.Unplaced;

/// <summary>Draws debug shapes on the ground plane. The parameter <c>t</c> is the duration in seconds; 0 means one frame.</summary>
public sealed class SceneDebugDrawer : IDebugDrawer
{
    public void DrawCircle(Vector2 position, float radius, Color color, float t) =>
        DebugDraw.Circle(position.ToVector3(), radius, Convert(color), t);

    public void DrawCircle(Vector2 position, float radius, float t) => DrawCircle(position, radius, Color.White, t);

    /// <summary>
    /// The corners must go around the perimeter, because DrawPolygon joins neighbors; swapping two
    /// adjacent ones would draw the diagonals instead of two sides.
    /// </summary>
    public void DrawRect(Rect rect, Color color, float t) =>
        DrawPolygon([rect.min, new Vector2(rect.maxX, rect.minY), rect.max, new Vector2(rect.minX, rect.maxY)], color, t);

    public void DrawRect(Rect rect, float t) => DrawRect(rect, Color.White, t);

    public void DrawShape(IShape shape, Color color, float t)
    {
        // A shape of a type without a case here is skipped silently, so a new IShape needs its own
        // case to become visible.
        switch (shape)
        {
            case Circle circle:
                DrawCircle(circle.CenterPosition, circle.Radius, color, t);
                break;

            case Rectangle rectangle:
                DrawPolygon(rectangle.Polygon, color, t);
                break;

            case Polygon polygon:
                DrawPolygon(polygon.Vertices, color, t);
                break;

            case Line line:
                DrawLine(line.StartPoint, line.EndPoint, color, t);
                break;
        }
    }

    public void DrawShape(IShape shape, float t) => DrawShape(shape, Color.White, t);

    public void DrawLine(Vector2 from, Vector2 to, Color color, float t) =>
        DebugDraw.Line(from.ToVector3(), to.ToVector3(), Convert(color), t);

    public void DrawLine(Vector2 from, Vector2 to, float t) => DrawLine(from, to, Color.White, t);

    public void DrawLabel(Vector2 pos, string text, Color color, float t) => DebugDraw.Label(pos.ToVector3(), text, Convert(color), t);

    public void DrawLabel(Vector2 pos, string text, float t) => DrawLabel(pos, text, Color.White, t);

    public void DrawArrow(Vector2 from, Vector2 to, Color color, float t) =>
        DebugDraw.Arrow(from.ToVector3(), to.ToVector3(), Convert(color), t);

    public void DrawArrow(Vector2 from, Vector2 to, float t) => DrawArrow(from, to, Color.White, t);

    private static void DrawPolygon(ReadOnlySpan<Vector2> corners, Color color, float t)
    {
        // The modulo closes the outline: with 4 corners, i = 3 joins corner 3 to corner 0. An
        // empty span draws nothing.
        for (var i = 0; i < corners.Length; i++)
            DebugDraw.Line(corners[i].ToVector3(), corners[(i + 1) % corners.Length].ToVector3(), Convert(color), t);
    }

    /// <summary>
    /// The simulation and the engine each have their own Color type, so the channels are copied one
    /// by one, unscaled.
    /// </summary>
    private static Engine.Drawing.Color Convert(Color color) => new(color.r, color.g, color.b, color.a);
}
