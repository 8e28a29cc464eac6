using Vek.Core.Geometry;
using Vek.Simulation.Debugging;

namespace Vek.Simulation.Unplaced;

/// <summary>
/// Draws debug shapes on the battle plane. The implementation defines the default color and the meaning of <c>t</c>, typically a duration
/// in seconds.
/// </summary>
public interface IDebugDrawer
{
    void DrawCircle(Vector2 position, float radius, Color color, float t);

    void DrawCircle(Vector2 position, float radius, float t);

    void DrawRect(Rect rect, Color color, float t);

    void DrawRect(Rect rect, float t);

    void DrawShape(IShape shape, Color color, float t);

    void DrawShape(IShape shape, float t);

    void DrawLine(Vector2 from, Vector2 to, Color color, float t);

    void DrawLine(Vector2 from, Vector2 to, float t);

    void DrawLabel(Vector2 pos, string text, Color color, float t);

    void DrawLabel(Vector2 pos, string text, float t);

    void DrawArrow(Vector2 from, Vector2 to, Color color, float t);

    void DrawArrow(Vector2 from, Vector2 to, float t);
}
