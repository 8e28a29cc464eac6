using System.Diagnostics.CodeAnalysis;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Tools.Authoring.Markers;

/// <summary>The outline of a sector; its vertices are the children of its object.</summary>
public sealed class SectorGizmo : Component, IGizmo
{
    private const float TestRadius = 3f;
    private const float VertexRadius = 0.5f;

    private static readonly Color Inside = new(0f, 1f, 0f);
    private static readonly Color Outside = new(1f, 0f, 0f);
    private static readonly Color OutlineColor = new(1f, 0f, 1f);

    public int SectorId { get; set; } = -1;

    /// <summary>An optional object that is drawn green inside the outline and red outside it.</summary>
    public Transform? Test { get; set; }

    [AllowNull]
    public Vector2[] Vertices
    {
        get => [.. Transform.Children.Select(vertex => vertex.Position.ToVector2())];
        set
        {
            Clear();
            foreach (var point in value ?? [])
                new SceneObject("vertex", Transform).Transform.Position = point.ToVector3();
        }
    }

    public void Clear() => this.ClearContainer();

    public MapConfig.Sector ToSector() => new() { SectorId = SectorId, Vertices = Vertices };

    public void Draw(IGizmoCanvas canvas)
    {
        var vertices = Vertices;
        if (Test?.Position.ToVector2() is { } test)
            canvas.Disc(test, TestRadius, Geometry2d.IsPointInsidePolygon(test, vertices) ? Inside : Outside);

        for (var i = 0; vertices.Length > 1 && i < vertices.Length; i++)
        {
            canvas.Line(vertices[i], vertices[(i + 1) % vertices.Length], OutlineColor);
            canvas.Disc(vertices[i], VertexRadius, OutlineColor);
        }
    }
}
