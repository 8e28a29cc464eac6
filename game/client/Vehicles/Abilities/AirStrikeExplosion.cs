using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Abilities;

// SHELL(vehicles)
public sealed class AirStrikeExplosion : Component
{
    public void Launch(Vector3 position)
    {
    }
}
