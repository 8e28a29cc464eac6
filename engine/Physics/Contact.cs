using Vek.Core.Geometry;

namespace Vek.Engine.Physics;

/// <summary>Two solid colliders that touch, as one of them sees it.</summary>
public sealed class Contact
{
    public Collider Own { get; internal set; } = null!;

    public Collider Other { get; internal set; } = null!;

    /// <summary>Where they touch, in the world.</summary>
    public Vector3 Point { get; internal set; }

    /// <summary>Points at the receiver.</summary>
    public Vector3 Normal { get; internal set; }

    /// <summary>The other's velocity minus the receiver's, from before the physics pushed them apart.</summary>
    public Vector3 RelativeVelocity { get; internal set; }
}
