using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Grimtread.Tools.Authoring;

/// <summary>An authoring component that draws itself in a map's preview.</summary>
public interface IGizmo
{
    void Draw(IGizmoCanvas canvas);
}

/// <summary>Draws on the battle plane, seen from above.</summary>
public interface IGizmoCanvas
{
    void Disc(Vector2 center, float radius, Color color);

    void Ring(Vector2 center, float radius, Color color);

    void Box(Vector2 center, Vector2 size, Color color);

    void Line(Vector2 from, Vector2 to, Color color);
}
