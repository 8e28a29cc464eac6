using Vek.Engine.Meshes;

namespace Vek.Engine.Drawing;

/// <summary>
/// Renders a mesh at its object's transform. Renderers with the same mesh and shared material are instanced in one draw call.
/// </summary>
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
