/*
 * Turns a subclass's description of a vehicle into finished meshes and pivots. Build calls Shape,
 * which fills the shared mesh builders, lists and pivots through the helpers here, then darkens
 * the meshes, spreads the paint texture and packs it all into a VehicleModel. Shape has to call
 * either Tracks or RollOn, because the shading step expects a belt when there is no wheel. The
 * builders and lists are never cleared, so an instance is good for one Build.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>
/// The base of the procedural vehicle models. A subclass builds its hull and turret and sets the pivots; ambient occlusion is baked at the
/// end.
/// </summary>
public abstract class VehicleBuilder
{
    /// <summary>
    /// Used as a scale, it flips x and so turns a right-hand part into a left-hand one.
    /// </summary>
    private static readonly Vector3 Mirror = new(-1f, 1f, 1f);

    public abstract string Name { get; }

    protected MeshBuilder Hull { get; } = new();

    protected MeshBuilder Turret { get; } = new();

    /// <summary>
    /// The turret's pivot in the hull's space. Geometry in Turret is relative to it, so its origin
    /// is the point that the turret turns about.
    /// </summary>
    protected Vector3 TurretPlace { get; set; }

    /// <summary>The mesh of a tilting gun; it stays empty when the gun is part of the turret.</summary>
    protected MeshBuilder Gun { get; } = new();

    protected Vector3 GunPlace { get; set; }

    protected float GunTilt { get; set; }

    /// <summary>
    /// Relative to the turret, or to the gun if it has a mesh of its own. The model receives this
    /// very list, not a copy.
    /// </summary>
    protected List<Vector3> Muzzles { get; } = [];

    protected Vector2 Size { get; set; } = new(2.5f, 3.2f);

    /// <summary>
    /// The right track only; the model's users mirror it. It is apart from the hull so that its
    /// texture can scroll.
    /// </summary>
    private MeshBuilder? Belt { get; set; }

    private MeshBuilder? Wheel { get; set; }

    private List<Vector3> Wheels { get; } = [];

    public VehicleModel Build()
    {
        // The order matters: shading needs the geometry and TurretPlace from Shape, and the meshes
        // must be darkened before they are built.
        Shape();
        Shade();
        // The belt is left out because AddBelt gives it texture coordinates that measure the
        // distance along the track.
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
        // The action runs twice, so it should do nothing but add geometry to this same mesh.
        // Anything else, such as adding to a list, would happen twice and without mirroring.
        build();
        using (mesh.At(Vector3.Zero, null, Mirror))
            build();
    }

    /// <summary>Two tracks: a belt around wheels of two sizes.</summary>
    /// <param name="inner">From the middle of the vehicle to the inner edge.</param>
    protected void Tracks(float inner, float width, float back, float front, float height, int wheels)
    {
        // The profile holds z in x and height in y, and runs forward along the ground, up the
        // front and back along the top. It must stay convex, since TrackWalls fills it with a fan
        // of triangles.
        var (low, high) = (height * 0.5f, height);
        var side = new Outline(
            new Vector2(back + 0.42f, 0f), new Vector2(front - 0.42f, 0f), new Vector2(front - 0.1f, low * 0.62f),
            new Vector2(front, low * 1.3f),
            new Vector2(front - 0.16f, high), new Vector2(back + 0.16f, high), new Vector2(back, low * 1.3f),
            new Vector2(back + 0.1f, low * 0.62f));
        Belt = new MeshBuilder();
        AddBelt(Belt, side, inner, width);
        // Walls and wheels go into the hull, which has both sides, while the belt is made once.
        // The walls lie 0.02 inside the belt's outer edge, and the wheels start behind the walls
        // and stick out through them.
        BothSides(Hull, () =>
        {
            TrackWalls(side, inner, inner + width - 0.02f);
            for (var i = 0; i < wheels; i++)
            {
                // Spreads the wheels evenly, 0.52 in from each end. For back -1.56, front 1.56 and
                // 4 wheels they are at -1.04, -0.35, 0.35 and 1.04. There must be at least two
                // wheels, as the gaps number one less.
                var along = back + 0.52f + (front - back - 1.04f) * i / (wheels - 1);
                RoadWheel(new Vector3(inner + width - 0.07f, height * 0.4f, along), height * 0.37f);
            }

            foreach (var along in (ReadOnlySpan<float>)[front - 0.27f, back + 0.27f])
                Hull.Turned(
                    new Vector3(inner + width - 0.07f, height * 0.66f, along), Vector3.Right,
                    [(0.02f, height * 0.25f), (0.13f, height * 0.2f)], 6, Palette.Steel);
        });
    }

    /// <summary>Adds turning wheels, given the centres of the right ones.</summary>
    protected void RollOn(float radius, float width, params ReadOnlySpan<Vector3> places)
    {
        Wheels.AddRange(places);
        Wheel = new MeshBuilder();
        const int sides = 12;
        // The wheel is centred on the origin with +x pointing outwards. For a width of 0.36 the
        // tread runs from -0.18 to 0.108, and the outer shoulder then narrows to 80% of the radius
        // at 0.18. The number of sides is even so that the two tread shades still alternate where
        // the ring closes.
        var (inner, shoulder) = (width * -0.5f, width * 0.3f);
        var rim = Outline.Circle(radius, sides);
        for (var i = 0; i < sides; i++) // tread blocks of two shades show that it turns
        {
            Wheel.Quad(
                OnRim(i, shoulder), OnRim(i, inner), OnRim(i + 1, inner), OnRim(i + 1, shoulder),
                i % 2 == 0 ? Palette.Rubber : Palette.DarkSteel);
        }

        Wheel.Disc(Vector3.Right * inner, -Vector3.Right, radius, sides, Palette.Rubber);
        Wheel.Turned(Vector3.Zero, Vector3.Right, [(shoulder, radius), (-inner, radius * 0.8f)], sides, Palette.Rubber);
        Wheel.Turned(Vector3.Right * -inner, Vector3.Right, [(0f, radius * 0.48f), (0.04f, radius * 0.24f)], 6, Palette.Steel);

        Vector3 OnRim(int corner, float x) => new(x, rim[corner].y, rim[corner].x);
    }

    protected void Lamps(float x, float y, float z, float size = 0.2f) => BothSides(Hull, () =>
    {
        // The housing ends at z + 0.06, and the bright disc stands 0.01 in front of that so that
        // it isn't covered.
        Hull.Turned(new Vector3(x, y, z - 0.08f), Vector3.Forward, [(0f, size * 0.5f), (0.14f, size * 0.62f)], 7, Palette.DarkSteel);
        Hull.Disc(new Vector3(x, y, z + 0.07f), Vector3.Forward, size * 0.5f, 7, Solids.Shade(Palette.Lamp, 1.25f));
    });

    /// <summary>
    /// Here y is the lower edge of the lamp, whereas in Lamps it is the centre.
    /// </summary>
    protected void TailLamps(float x, float y, float z) => BothSides(Hull, () =>
        Hull.Box(new Vector3(x - 0.09f, y, z - 0.06f), new Vector3(x + 0.09f, y + 0.12f, z + 0.04f), Palette.TailLamp, 0f));

    /// <summary>Dark ribs over an engine.</summary>
    protected static void Grille(MeshBuilder mesh, Vector3 min, Vector3 max, int ribs)
    {
        mesh.Box(min, new Vector3(max.x, max.y - 0.03f, max.z), Palette.Soot, 0f);
        // Each rib takes the middle 60% of its step. With min.x -0.5, max.x 0.5 and 4 ribs the
        // step is 0.25, and the first rib is centred at -0.375.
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
        // The lid starts 0.02 below the top of its ring, so no slit shows between them. The hinge
        // goes at the back, towards -z.
        mesh.Turned(at + new Vector3(0f, 0.08f, 0f), Vector3.Up, [(0f, radius * 0.8f), (0.05f, radius * 0.7f)], 7, Palette.Paint);
        mesh.Box(at + new Vector3(-0.05f, 0.1f, -radius), at + new Vector3(0.05f, 0.17f, -radius * 0.5f), Palette.DarkSteel, 0f);
    }

    protected static void Antenna(MeshBuilder mesh, Vector3 at, float height)
    {
        mesh.Turned(at, Vector3.Up, [(0f, 0.06f), (0.14f, 0.045f)], 5, Palette.DarkSteel);
        mesh.Sleeve(at, new Vector3(0.06f, 1f, -0.16f), [(0.1f, 0.03f), (height, 0.022f)], 4, Palette.DarkSteel);
        // The direction is normalized because the mast's height is measured along its axis. The
        // raw vector is slightly longer than 1, so the ball would otherwise miss the tip.
        mesh.Blob(
            at + new Vector3(0.06f, 1f, -0.16f).Normalized * height, new Vector3(0.05f, 0.05f, 0.05f), 1, Palette.Warning, rows: 3,
            columns: 4);
    }

    protected static void Crate(MeshBuilder mesh, Vector3 min, Vector3 max)
    {
        mesh.Box(min, max, Palette.Wood, 0.03f);
        var middle = (min.z + max.z) * 0.5f;
        // The band stands out by 0.015 at the sides and the top, so its faces don't coincide with
        // the crate's.
        mesh.Box(
            new Vector3(min.x - 0.015f, min.y, middle - 0.04f), new Vector3(max.x + 0.015f, max.y + 0.015f, middle + 0.04f),
            Palette.DarkSteel, 0f);
    }

    /// <summary>A rolled tarpaulin with two straps.</summary>
    protected static void Roll(MeshBuilder mesh, Vector3 from, Vector3 to, float radius)
    {
        mesh.Tube(from, to, radius, 7, Palette.Cloth);
        // The straps have as many sides as the roll, so their flats line up and 6% of extra radius
        // is enough to keep them outside it.
        foreach (var share in (ReadOnlySpan<float>)[0.25f, 0.75f])
            Strap(mesh, Vector3.Lerp(from, to, share), to - from, 0.08f, radius * 1.06f, 7, Palette.DarkSteel);
    }

    /// <summary>A band around a tube. It has no end faces, so its radius should be only a little above the tube's.</summary>
    protected static void Strap(MeshBuilder mesh, Vector3 center, Vector3 axis, float width, float radius, int sides, Color color) =>
        mesh.Sleeve(center, axis, [(width * -0.5f, radius), (width * 0.5f, radius)], sides, color);

    /// <summary>A gun barrel of several thicknesses, ending in a muzzle brake.</summary>
    protected static void Barrel(MeshBuilder mesh, Vector3 from, Vector3 direction, float length, float radius, bool hasBrake = true)
    {
        const int sides = 14;
        // The brake takes up the last 3.4 radii: a length of 2.35 and a radius of 0.085 leave
        // 2.061 for the tube. The direction must have length 1, or the muzzle disc would miss the
        // barrel's end.
        var end = length - (hasBrake ? radius * 3.4f : 0f);
        var muzzle = from + direction * (length + 0.01f);
        ReadOnlySpan<(float, float)> tube =
            [(0f, radius * 1.5f), (length * 0.16f, radius * 1.42f), (length * 0.2f, radius), (end, radius * 0.86f)];
        if (!hasBrake)
        {
            mesh.Turned(from, direction, tube, sides, Palette.Steel);
            mesh.Disc(muzzle, direction, radius * 0.55f, sides, Palette.Soot);
            return;
        }

        // A sleeve has no end faces, and needs none here: the brake starts 0.05 before the tube's
        // end and encloses it.
        mesh.Sleeve(from, direction, tube, sides, Palette.Steel);
        mesh.Turned(
            from, direction,
            [(end - 0.05f, radius), (end, radius * 1.5f), (end + radius * 1.7f, radius * 1.15f), (end + radius * 1.95f, radius * 1.5f),
             (length, radius * 1.42f)],
            sides, Palette.DarkSteel);
        mesh.Disc(muzzle, direction, radius * 0.75f, sides, Palette.Soot);
    }

    /// <summary>Adds a track belt around a side profile, with a rim on its outer edge that makes it look thick.</summary>
    private static void AddBelt(MeshBuilder mesh, Outline side, float inner, float width)
    {
        // The rim is read with the same indices as the profile, so both need the same number of
        // corners.
        var rim = side.Inset(0.13f);
        var outer = inner + width;
        var along = 0f;
        for (var i = 0; i < side.Count; i++)
        {
            var (from, to) = (side[i], side[i + 1]);
            var end = along + (to - from).Length;
            // Each corner's normal is the average of its two edges' normals, so light runs
            // smoothly around the belt. Indices -1 and Count occur here and must wrap around the
            // outline.
            var (before, here, after) = (side.Outwards(i - 1), side.Outwards(i), side.Outwards(i + 1));
            var (startNormal, endNormal) = ((before + here).Normalized, (here + after).Normalized);
            mesh.Quad(
                Corner(from, inner, startNormal, along), Corner(to, inner, endNormal, end),
                Corner(to, outer, endNormal, end), Corner(from, outer, startNormal, along));
            // The rim reuses the belt's normals and distances, so shading and track links continue
            // over the edge.
            mesh.Quad(
                Corner(from, outer, startNormal, along), Corner(to, outer, endNormal, end),
                Corner(rim[i + 1], outer, endNormal, end), Corner(rim[i], outer, startNormal, along));
            along = end;
        }

        static Vertex Corner(Vector2 at, float x, Vector2 normal, float along) =>
            new(new Vector3(x, at.y, at.x), new Vector3(0f, normal.y, normal.x), Palette.Rubber, new Vector2(along, x));
    }

    /// <summary>Closes both sides of a track, so that the ground doesn't show through the belt.</summary>
    private void TrackWalls(Outline side, float inner, float outer)
    {
        // A fan from corner 0, giving 6 triangles a side for 8 corners. The two walls list their
        // corners in opposite order so that they face opposite ways.
        for (var i = 1; i < side.Count - 1; i++)
        {
            Hull.Triangle(Corner(0, inner), Corner(i + 1, inner), Corner(i, inner), Palette.Soot);
            Hull.Triangle(Corner(0, outer), Corner(i, outer), Corner(i + 1, outer), Palette.Soot);
        }

        Vector3 Corner(int index, float x) => new(x, side[index].y, side[index].x);
    }

    private void RoadWheel(Vector3 at, float radius)
    {
        Hull.Turned(at, Vector3.Right, [(0.02f, radius), (0.13f, radius * 0.9f)], 8, Palette.DarkSteel);
        Hull.Disc(at + Vector3.Right * 0.135f, Vector3.Right, radius * 0.55f, 8, Palette.Paint);
    }

    private void Shade()
    {
        // A copy of the turret is moved to its pivot so that it casts shade on the hull. The
        // turret and the gun are each baked alone, so they carry no shade that would be wrong once
        // they move.
        var turret = new MeshBuilder();
        using (turret.At(TurretPlace))
            turret.Add(Turret);

        new ShadeBaker(Hull, turret).Darken(Hull, 0.6f, 0.9f);
        new ShadeBaker(Turret).Darken(Turret, 0.5f, 0.7f);
        if (Gun.CornerCount > 0)
            new ShadeBaker(Gun).Darken(Gun, 0.5f, 0.7f);

        if (Wheel != null)
            return;

        // Darkens the belt towards the ground: the factor is 0.75 at height 0 and about 1 at 0.62.
        // Wheels skip this, since they turn and a dark underside would turn with them.
        Belt!.Change(
            corner => new Vertex(corner.Position, corner.Normal, Solids.Shade(corner.Color, 0.75f + 0.4f * corner.Position.y), corner.Uv));
    }
}
