using System.Numerics;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Scenes;

namespace Vek.Engine.Drawing;

/// <summary>
/// Renders a mesh at its object's transform. Renderers with the same mesh and shared material are instanced in one draw call.
/// </summary>
public sealed class MeshRenderer : Renderer
{
    private static readonly ValueName Lightmap = "_Lightmap";
    private static readonly ValueName LightmapPart = "_LightmapPart";

    public Mesh? Mesh { get; set; }

    /// <summary>
    /// Index of the baked lighting in the active scene's <see cref="Scene.Lightmaps"/>, or -1. It shows with the shader "lightmapped".
    /// </summary>
    public int LightmapIndex { get; set; } = -1;

    /// <summary>The part of the lightmap that the mesh's second texture coordinates cover: scale (x, y) and offset (z, w).</summary>
    public Vector4 LightmapScaleOffset { get; set; } = new(1f, 1f, 0f, 0f);

    public override Bounds Bounds => Mesh == null ? new Bounds(Transform.Position, default) : WorldMatrix.Of(Transform).Apply(Mesh.Bounds);

    internal override void Collect(DrawList list)
    {
        if (LightmapIndex >= 0)
            ApplyLightmap();

        if (Mesh is { IsDestroyed: false, VertexCount: > 0 } && DrawnMaterial is { IsDestroyed: false } material)
            list.Add(Mesh, material, WorldMatrix.Of(Transform), SortingOrder);
    }

    private void ApplyLightmap()
    {
        Material?.SetTexture(Lightmap, EngineScenes.Active.Lightmaps.ElementAtOrDefault(LightmapIndex));
        Material?.SetVector(LightmapPart, LightmapScaleOffset);
    }
}
