/*
 * Serves as the do-nothing drawer that DebugDrawer falls back to, so that callers can draw through
 * its Instance without checking for null.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Debugging;

namespace Vek.Simulation.Unplaced;

/// <summary>A debug drawer that draws nothing.</summary>
public sealed class BlankDebugDrawer : IDebugDrawer
{
    public void DrawCircle(Vector2 position, float radius, Color color, float t)
    {
    }

    public void DrawCircle(Vector2 position, float radius, float t)
    {
    }

    public void DrawRect(Rect rect, Color color, float t)
    {
    }

    public void DrawRect(Rect rect, float t)
    {
    }

    /// <summary>
    /// The shape is never read, so even null passes here, which another drawer may not tolerate.
    /// </summary>
    public void DrawShape(IShape shape, Color color, float t)
    {
    }

    public void DrawShape(IShape shape, float t)
    {
    }

    public void DrawLine(Vector2 from, Vector2 to, Color color, float t)
    {
    }

    public void DrawLine(Vector2 from, Vector2 to, float t)
    {
    }

    /// <summary>
    /// The text is dropped, but a caller that formats it still pays for building the string.
    /// </summary>
    public void DrawLabel(Vector2 pos, string text, Color color, float t)
    {
    }

    public void DrawLabel(Vector2 pos, string text, float t)
    {
    }

    public void DrawArrow(Vector2 from, Vector2 to, Color color, float t)
    {
    }

    public void DrawArrow(Vector2 from, Vector2 to, float t)
    {
    }
}
