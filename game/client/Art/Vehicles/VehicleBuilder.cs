using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>
/// The base of the procedural vehicle models. A subclass builds its hull and turret and sets the pivots; ambient occlusion is baked at the
/// end.
/// </summary>
public abstract class VehicleBuilder
{
    private static readonly Vector3 Mirror = new(-1f, 1f, 1f);

    public abstract string Name { get; }

    protected MeshBuilder Hull { get; } = new();

    protected MeshBuilder Turret { get; } = new();

    protected Vector3 TurretPlace { get; set; }

    /// <summary>The mesh of a tilting gun; it stays empty when the gun is part of the turret.</summary>
    protected MeshBuilder Gun { get; } = new();

    protected Vector3 GunPlace { get; set; }

    protected float GunTilt { get; set; }

    protected List<Vector3> Muzzles { get; } = [];

    protected Vector2 Size { get; set; } = new(2.5f, 3.2f);

    private MeshBuilder? Belt { get; set; }

    private MeshBuilder? Wheel { get; set; }

    private List<Vector3> Wheels { get; } = [];

    public VehicleModel Build()
    {
        Shape();
        Shade();
        Hull.SpreadTexture(3f);
        Turret.SpreadTexture(3f);
        Gun.SpreadTexture(3f);
        return new VehicleModel
        {
            Name = Name,
            Hull = Hull.Build(Name + " hull"),
            Turret = Turret.Build(Name + " turret"),
            TurretPlace = TurretPlace,
            Gun = Gun.CornerCount > 0 ? Gun.Build(Name + " gun") : null,
            GunPlace = GunPlace,
            GunTilt = GunTilt,
            Muzzles = Muzzles,
            Belt = Belt?.Build(Name + " track"),
            Wheel = Wheel?.Build(Name + " wheel"),
            Wheels = Wheels,
            Size = Size,
        };
    }

    /// <summary>Builds the hull, the turret and the tracks or wheels, and sets the pivots.</summary>
    protected abstract void Shape();

    /// <summary>Builds a part and its mirror image on the other side.</summary>
    protected static void BothSides(MeshBuilder mesh, Action build)
    {
        build();
        using (mesh.At(Vector3.Zero, null, Mirror))
            build();
    }

    /// <summary>Two tracks: a belt around wheels of two sizes.</summary>
    /// <param name="inner">From the middle of the vehicle to the inner edge.</param>
    protected void Tracks(float inner, float width, float back, float front, float height, int wheels)
    {
        var (low, high) = (height * 0.5f, height);
        var side = new Outline(
            new Vector2(back + 0.42f, 0f), new Vector2(front - 0.42f, 0f), new Vector2(front - 0.1f, low * 0.62f),
            new Vector2(front, low * 1.3f),
            new Vector2(front - 0.16f, high), new Vector2(back + 0.16f, high), new Vector2(back, low * 1.3f),
            new Vector2(back + 0.1f, low * 0.62f));
        Belt = new MeshBuilder();
        AddBelt(Belt, side, inner, width);
        BothSides(Hull, () =>
        {
            Hull.Profile(side.Inset(0.05f), inner + 0.02f, inner + width - 0.02f, Palette.Soot, 0.01f);
            for (var i = 0; i < wheels; i++)
            {
                var along = back + 0.52f + (front - back - 1.04f) * i / (wheels - 1);
                Disc(new Vector3(inner + width - 0.07f, height * 0.4f, along), height * 0.37f);
            }

            foreach (var along in (ReadOnlySpan<float>)[front - 0.27f, back + 0.27f])
                Hull.Turned(
                    new Vector3(inner + width - 0.07f, height * 0.66f, along), Vector3.Right,
                    [(0.02f, height * 0.25f), (0.13f, height * 0.2f)], 7, Palette.Steel);
        });
    }

    /// <summary>Adds turning wheels, given the centres of the right ones.</summary>
    protected void RollOn(float radius, float width, params ReadOnlySpan<Vector3> places)
    {
        Wheels.AddRange(places);
        Wheel = new MeshBuilder();
        var half = width * 0.5f;
        Wheel.Turned(
            new Vector3(-half, 0f, 0f), Vector3.Right,
            [(0f, radius * 0.7f), (width * 0.18f, radius), (width * 0.82f, radius), (width, radius * 0.8f), (width, radius * 0.56f)], 11,
            Palette.Rubber);
        Wheel.Turned(
            new Vector3(half - 0.06f, 0f, 0f), Vector3.Right, [(0f, radius * 0.56f), (0.05f, radius * 0.5f), (0.08f, radius * 0.2f)], 6,
            Palette.Steel);
        for (var i = 0; i < 6; i++) // treads show that it turns
        {
            using (Wheel.At(Vector3.Zero, Quaternion.Euler(i * 60f, 0f, 0f)))
                Wheel.Ridge(
                    new Vector3(-half * 0.8f, radius - 0.02f, 0f), new Vector3(half * 0.8f, radius - 0.02f, 0f), 0.07f, 0.05f,
                    Palette.DarkSteel);
        }
    }

    protected void Lamps(float x, float y, float z, float size = 0.2f) => BothSides(Hull, () =>
    {
        Hull.Turned(new Vector3(x, y, z - 0.08f), Vector3.Forward, [(0f, size * 0.5f), (0.14f, size * 0.62f)], 7, Palette.DarkSteel);
        Hull.Turned(new Vector3(x, y, z), Vector3.Forward, [(0.06f, size * 0.5f), (0.1f, size * 0.36f)], 7, Palette.Lamp);
    });

    protected void TailLamps(float x, float y, float z) => BothSides(Hull, () =>
        Hull.Box(new Vector3(x - 0.09f, y, z - 0.06f), new Vector3(x + 0.09f, y + 0.12f, z + 0.04f), Palette.TailLamp, 0.02f));

    /// <summary>Dark ribs over an engine.</summary>
    protected static void Grille(MeshBuilder mesh, Vector3 min, Vector3 max, int ribs)
    {
        mesh.Box(min, new Vector3(max.x, max.y - 0.03f, max.z), Palette.Soot, 0.02f);
        var step = (max.x - min.x) / ribs;
        for (var i = 0; i < ribs; i++)
        {
            var left = min.x + step * (i + 0.2f);
            var middle = left + step * 0.3f;
            mesh.Ridge(
                new Vector3(middle, max.y - 0.04f, min.z + 0.04f), new Vector3(middle, max.y - 0.04f, max.z - 0.04f), step * 0.6f, 0.06f,
                Palette.DarkSteel);
        }
    }

    protected static void Hatch(MeshBuilder mesh, Vector3 at, float radius)
    {
        mesh.Turned(at, Vector3.Up, [(0f, radius * 1.15f), (0.1f, radius)], 9, Palette.SecondPaint);
        mesh.Turned(at + new Vector3(0f, 0.08f, 0f), Vector3.Up, [(0f, radius * 0.8f), (0.05f, radius * 0.7f)], 7, Palette.Paint);
        mesh.Box(at + new Vector3(-0.05f, 0.1f, -radius), at + new Vector3(0.05f, 0.17f, -radius * 0.5f), Palette.DarkSteel, 0.02f);
    }

    protected static void Antenna(MeshBuilder mesh, Vector3 at, float height)
    {
        mesh.Tube(at, at + new Vector3(0f, 0.14f, 0f), 0.055f, 6, Palette.DarkSteel);
        mesh.Turned(at, new Vector3(0.06f, 1f, -0.16f), [(0.1f, 0.022f), (height, 0.012f)], 4, Palette.Soot);
        mesh.Blob(
            at + new Vector3(0.06f, 1f, -0.16f).Normalized * height, new Vector3(0.05f, 0.05f, 0.05f), 1, Palette.Warning, rows: 3,
            columns: 4);
    }

    protected static void Crate(MeshBuilder mesh, Vector3 min, Vector3 max)
    {
        mesh.Box(min, max, Palette.Wood, 0.03f);
        var middle = (min.z + max.z) * 0.5f;
        mesh.Box(
            new Vector3(min.x - 0.015f, min.y, middle - 0.04f), new Vector3(max.x + 0.015f, max.y + 0.015f, middle + 0.04f),
            Palette.DarkSteel, 0.01f);
    }

    /// <summary>A rolled tarpaulin with two straps.</summary>
    protected static void Roll(MeshBuilder mesh, Vector3 from, Vector3 to, float radius)
    {
        mesh.Tube(from, to, radius, 7, Palette.Cloth);
        foreach (var share in (ReadOnlySpan<float>)[0.25f, 0.75f])
        {
            var at = Vector3.Lerp(from, to, share);
            var along = (to - from).Normalized * 0.04f;
            mesh.Turned(at - along, along, [(0f, radius * 1.08f), (0.08f, radius * 1.08f)], 7, Palette.DarkSteel);
        }
    }

    /// <summary>A gun barrel of several thicknesses, ending in a muzzle brake.</summary>
    protected static void Barrel(MeshBuilder mesh, Vector3 from, Vector3 direction, float length, float radius, bool hasBrake = true)
    {
        var end = length - (hasBrake ? radius * 3.4f : 0f);
        mesh.Turned(
            from, direction, [(0f, radius * 1.5f), (length * 0.16f, radius * 1.42f), (length * 0.2f, radius), (end, radius * 0.86f)], 10,
            Palette.Steel);
        if (!hasBrake)
        {
            mesh.Turned(from, direction, [(end - 0.02f, radius * 0.6f), (end + 0.01f, radius * 0.55f)], 8, Palette.Soot);
            return;
        }

        mesh.Turned(
            from, direction,
            [(end - 0.05f, radius), (end, radius * 1.45f), (end + radius * 1.2f, radius * 1.45f), (end + radius * 1.35f, radius * 1.1f),
             (end + radius * 1.9f, radius * 1.1f), (end + radius * 2.05f, radius * 1.5f), (length, radius * 1.4f)],
            10, Palette.DarkSteel);
        mesh.Turned(from, direction, [(length - 0.02f, radius * 0.8f), (length + 0.012f, radius * 0.75f)], 8, Palette.Soot);
    }

    /// <summary>Adds a track belt around a side profile, with a rim on its outer edge that makes it look thick.</summary>
    private static void AddBelt(MeshBuilder mesh, Outline side, float inner, float width)
    {
        var rim = side.Inset(0.13f);
        var outer = inner + width;
        var along = 0f;
        for (var i = 0; i < side.Count; i++)
        {
            var (from, to) = (side[i], side[i + 1]);
            var end = along + (to - from).Length;
            var (before, here, after) = (side.Outwards(i - 1), side.Outwards(i), side.Outwards(i + 1));
            var (startNormal, endNormal) = ((before + here).Normalized, (here + after).Normalized);
            mesh.Quad(
                Corner(from, inner, startNormal, along), Corner(to, inner, endNormal, end),
                Corner(to, outer, endNormal, end), Corner(from, outer, startNormal, along));
            mesh.Quad(
                Corner(from, outer, startNormal, along), Corner(to, outer, endNormal, end),
                Corner(rim[i + 1], outer, endNormal, end), Corner(rim[i], outer, startNormal, along));
            along = end;
        }

        static Vertex Corner(Vector2 at, float x, Vector2 normal, float along) =>
            new(new Vector3(x, at.y, at.x), new Vector3(0f, normal.y, normal.x), Palette.Rubber, new Vector2(along, x));
    }

    private void Disc(Vector3 at, float radius)
    {
        Hull.Turned(at, Vector3.Right, [(0.02f, radius), (0.13f, radius * 0.9f)], 8, Palette.DarkSteel);
        Hull.Turned(at, Vector3.Right, [(0.12f, radius * 0.62f), (0.18f, radius * 0.42f)], 5, Palette.SecondPaint);
    }

    private void Shade()
    {
        var turret = new MeshBuilder();
        using (turret.At(TurretPlace))
            turret.Add(Turret);

        new ShadeBaker(Hull, turret).Darken(Hull, 0.6f, 0.9f);
        new ShadeBaker(Turret).Darken(Turret, 0.5f, 0.7f);
        if (Gun.CornerCount > 0)
            new ShadeBaker(Gun).Darken(Gun, 0.5f, 0.7f);

        if (Wheel != null)
            return;

        Belt!.Change(
            corner => new Vertex(corner.Position, corner.Normal, Solids.Shade(corner.Color, 0.75f + 0.4f * corner.Position.y), corner.Uv));
    }
}
