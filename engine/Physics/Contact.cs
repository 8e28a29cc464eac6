using Vek.Core.Geometry;

namespace Vek.Engine.Physics;

/// <summary>A contact between two solid colliders, from the viewpoint of <see cref="Own"/>.</summary>
public sealed class Contact
{
    public Collider Own { get; internal set; } = null!;

    public Collider Other { get; internal set; } = null!;

    /// <summary>The contact point in world space.</summary>
    public Vector3 Point { get; internal set; }

    /// <summary>The contact normal, pointing towards <see cref="Own"/>.</summary>
    public Vector3 Normal { get; internal set; }

    /// <summary>The other body's velocity minus the own one's, before the collision was resolved.</summary>
    public Vector3 RelativeVelocity { get; internal set; }
}
