using Vek.Core.Geometry;

namespace Vek.Engine.Physics;

/// <summary>The result of a ray cast.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
