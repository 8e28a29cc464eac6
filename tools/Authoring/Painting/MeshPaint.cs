using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Tools.Authoring.Painting;

/// <summary>The settings for painting the vertex colours of a group of objects.</summary>
public sealed class MeshPaint : Component
{
    public string SaveFolderPath { get; set; } = "Assets/Temp/";

    public Transform? ObjectsToPaintParent { get; set; }

    public List<SceneObject> ObjectsToPaint { get; set; } = [];

    public List<MeshPaintModifier> Modifiers { get; set; } = [];

    public bool IsSolidX { get; set; } = true;

    public bool IsSolidY { get; set; } = true;

    public bool IsSolidZ { get; set; } = true;

    public Vector3 ColorPositionModifier { get; set; } = Vector3.One;

    public Transform? PivotMesh { get; set; }
}
