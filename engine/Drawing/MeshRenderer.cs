using Vek.Engine.Meshes;

namespace Vek.Engine.Drawing;

/// <summary>Draws a mesh where its object stands. Objects with the same mesh and the same shared material go out together.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds => Mesh == null ? new Bounds(Transform.Position, default) : WorldMatrix.Of(Transform).Apply(Mesh.Bounds);

    internal override void Collect(DrawList list)
    {
        if (Mesh is { IsDestroyed: false, VertexCount: > 0 } && DrawnMaterial is { IsDestroyed: false } material)
            list.Add(Mesh, material, WorldMatrix.Of(Transform), SortingOrder);
    }
}
