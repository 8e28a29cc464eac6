using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles;

/// <summary>Applies a skin texture to a vehicle's painted renderers.</summary>
public sealed class VehicleSkin : Component
{
    public Renderer[] Renderers = [];

    public void SetSkin(Texture texture)
    {
        foreach (var renderer in Renderers)
            renderer.Material!.MainTexture = texture;
    }
}
