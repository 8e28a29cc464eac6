/*
 * Answers where an ability's shot starts with the object's own position, whatever the velocity or
 * ammo index.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles;

// SHELL(vehicles)
public sealed class VehicleVisual : Component
{
    public Vector3 GetAbilityShootPosition(Vector2 smoothVelocity, int ammoIndex) => Transform.Position;
}
