using Vek.Engine.Drawing;
using Vek.Engine.Objects;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Replaces the meshes and textures of a map's draft with those of the final bake, as soon as that is done.</summary>
internal sealed class DraftReplacer(IReadOnlyList<MeshRenderer> renderers, Task<BakedMap> final) : Component
{
    protected override void OnUpdate()
    {
        if (!final.IsCompletedSuccessfully)
            return;

        foreach (var (renderer, (mesh, ground)) in renderers.Zip(final.Result.Parts))
        {
            renderer.Mesh = mesh;
            if (ground != null)
                renderer.SharedMaterial!.MainTexture = ground;
        }

        IsEnabled = false;
    }
}
