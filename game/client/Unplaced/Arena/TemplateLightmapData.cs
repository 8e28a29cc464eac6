using System.Numerics;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>The baked lighting of an object from a template. Every placed object adds its lightmaps to the scene.</summary>
public sealed class TemplateLightmapData : Component
{
    public RendererInfo[] Renderers = [];
    public Texture[] Lightmaps = [];

    protected override void OnCreated()
    {
        if (Renderers.Length == 0)
            return;

        var sceneLightmaps = EngineScenes.Active.Lightmaps;
        foreach (var info in Renderers)
        {
            if (!info.Renderer.Exists())
                continue;

            info.Renderer.LightmapIndex = sceneLightmaps.Count + info.LightmapIndex;
            info.Renderer.LightmapScaleOffset = info.LightmapOffsetScale;
        }

        sceneLightmaps.AddRange(Lightmaps);
    }

    /// <summary>A renderer's part of the object's lightmaps.</summary>
    [Copied]
    public sealed class RendererInfo
    {
        public MeshRenderer? Renderer;

        /// <summary>Index into the object's own lightmaps.</summary>
        public int LightmapIndex;

        /// <inheritdoc cref="MeshRenderer.LightmapScaleOffset"/>
        public Vector4 LightmapOffsetScale;
    }
}
