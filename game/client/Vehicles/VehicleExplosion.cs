/*
 * Gives a scene object a component whose Setup takes a velocity.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles;

// SHELL(vehicles)
public sealed class VehicleExplosion : Component
{
    public void Setup(Vector3 velocity)
    {
    }
}
