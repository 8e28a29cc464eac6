using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>
/// The meshes and pivots of one kind of vehicle, facing +z and standing on the ground. All vehicles of that kind share them.
/// </summary>
public sealed record VehicleModel
{
    private static readonly Vector3[] Sides = [Vector3.One, new(-1f, 1f, 1f)];

    public required string Name { get; init; }

    public required Mesh Hull { get; init; }

    /// <summary>The turret, which turns about the vertical axis through <see cref="TurretPlace"/>.</summary>
    public required Mesh Turret { get; init; }

    public required Vector3 TurretPlace { get; init; }

    /// <summary>The part of the turret that tilts about <see cref="GunPlace"/>, or null.</summary>
    public Mesh? Gun { get; init; }

    /// <summary>The gun's pivot, relative to the turret's.</summary>
    public Vector3 GunPlace { get; init; }

    /// <summary>The gun's pitch at rest, in degrees; negative is up.</summary>
    public float GunTilt { get; init; }

    /// <summary>The muzzle positions, in the local space of the gun, or of the turret when there is no separate gun.</summary>
    public required IReadOnlyList<Vector3> Muzzles { get; init; }

    /// <summary>The right track, whose texture scrolls as the vehicle moves; null for vehicles on wheels.</summary>
    public Mesh? Belt { get; init; }

    /// <summary>The right wheel, centred on the origin; null for vehicles on tracks.</summary>
    public Mesh? Wheel { get; init; }

    /// <summary>The centres of the right wheels; the left ones mirror them.</summary>
    public IReadOnlyList<Vector3> Wheels { get; init; } = [];

    /// <summary>Width and length on the ground.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Adds hull, turret, gun and wheels in their rest pose.</summary>
    public void AddBody(MeshBuilder mesh)
    {
        mesh.Add(Hull);
        using (mesh.At(TurretPlace))
            mesh.Add(Turret);
        if (Gun != null)
        {
            using (mesh.At(TurretPlace + GunPlace, Quaternion.Euler(GunTilt, 0f, 0f)))
                mesh.Add(Gun);
        }

        foreach (var position in Wheels)
            AddOnBothSides(mesh, Wheel!, position);
    }

    public void AddTracks(MeshBuilder mesh)
    {
        if (Belt != null)
            AddOnBothSides(mesh, Belt, Vector3.Zero);
    }

    private static void AddOnBothSides(MeshBuilder mesh, Mesh part, Vector3 position)
    {
        foreach (var side in Sides)
        {
            using (mesh.At(position * side, scale: side))
                mesh.Add(part);
        }
    }
}
