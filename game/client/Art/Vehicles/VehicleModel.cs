using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The parts of one kind of vehicle, nose along +z, standing on the ground. Vehicles of a kind share them.</summary>
public sealed record VehicleModel
{
    public required string Name { get; init; }

    public required Mesh Hull { get; init; }

    /// <summary>Turns about the height axis through <see cref="TurretPlace"/>.</summary>
    public required Mesh Turret { get; init; }

    public required Vector3 TurretPlace { get; init; }

    /// <summary>The part of the turret that tilts about <see cref="GunPlace"/>, or null.</summary>
    public Mesh? Gun { get; init; }

    /// <summary>Measured from the turret's place.</summary>
    public Vector3 GunPlace { get; init; }

    /// <summary>The gun's pitch at rest, in degrees; negative is up.</summary>
    public float GunTilt { get; init; }

    /// <summary>Where shots leave, in the frame of the gun, or of the turret when there is no separate gun.</summary>
    public required IReadOnlyList<Vector3> Muzzles { get; init; }

    /// <summary>The right track, whose links run with the ground; null for vehicles on wheels.</summary>
    public Mesh? Belt { get; init; }

    /// <summary>The right wheel, standing in its own middle; null for vehicles on tracks.</summary>
    public Mesh? Wheel { get; init; }

    /// <summary>The middles of the right wheels; the left ones mirror them.</summary>
    public IReadOnlyList<Vector3> Wheels { get; init; } = [];

    /// <summary>Width and length on the ground.</summary>
    public required Vector2 Size { get; init; }
}
