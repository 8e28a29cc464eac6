using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Tools.Authoring.Markers;

/// <summary>A polygon whose vertices are the children of its object.</summary>
public class PolygonObject : Component, IGizmo
{
    public Transform[] Shape { get; set; } = [];

    public virtual Color GizmoColor => new(0f, 1f, 0f);

    public void UpdateShape() => Shape = [.. Transform.Children];

    public void InverseVerts()
    {
        Log.Info($"InverseVerts  {Object.Name}/{Transform.Parent?.Object.Name}");
        Array.Reverse(Shape);
    }

    public Vector2[] GetVertsInWorldSpace() => [.. Shape.Select(vertex => vertex.Position.ToVector2())];

    /// <summary>The vertices relative to the object, with its own scale applied.</summary>
    public Vector2[] GetVertsInLocalSpace() =>
    [
        .. Shape.Select(vertex => Transform.InverseTransformPoint(vertex.Position))
            .Select(local => new Vector2(local.x * Transform.LocalScale.x, local.z * Transform.LocalScale.z)),
    ];

    public void Draw(IGizmoCanvas canvas)
    {
        var vertices = GetVertsInWorldSpace();
        for (var i = 0; i < vertices.Length; i++)
            canvas.Line(vertices[i], vertices[(i + 1) % vertices.Length], GizmoColor);
    }
}

/// <summary>The outline of an obstacle.</summary>
public sealed class Obstacle : PolygonObject
{
    public override Color GizmoColor => new(0f, 1f, 1f);
}
