using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles;

// SHELL(vehicles)
public sealed class VehicleSkin : Component
{
    public void SetSkin(Texture texture)
    {
    }
}
