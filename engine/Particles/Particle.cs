/*
 * State of one particle, copied by value as ParticleSystem ages, moves and compacts its array.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Particles;

internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public Color Color;
    public float Size;
    public float Age;
    public float Lifetime;
    public float FreeDistance;
    /// <summary>
    /// Radians, as Spin is per second.
    /// </summary>
    public float Angle;
    public float Spin;
}
