/*
 * Holds the small meshes used for ammunition and deployed objects. The static properties run their
 * shapes through Build once, when the type is initialised, and afterwards return the same mesh, so
 * users share it. Around repeats a part about the vertical axis for legs, crate sides and track
 * rows. An exception in one shape would make the whole class unusable, not just that mesh.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The meshes of shells, rockets, mines and what abilities deploy. Their alpha is 1 where a skin or team colour applies.</summary>
public static class OrdnanceModels
{
    /// <summary>
    /// Must stay above the properties: static initialisers run in textual order, and the crates and
    /// turret head read this colour while being built. Alpha 0 keeps the skin off it.
    /// </summary>
    private static readonly Color Olive = Color.Hex("#6F7A52").WithAlpha(0f);

    /// <summary>A rocket, one unit long, with its nose along z.</summary>
    public static Mesh Rocket { get; } = Build("rocket", static mesh =>
    {
        mesh.Tube(new Vector3(0f, 0f, -0.5f), new Vector3(0f, 0f, 0.2f), 0.14f, 6, Palette.Paint);
        // The nose starts at 0.15, inside the body's end at 0.2, to hide the joint. Its last
        // radius of 0 closes it to a point at z = 0.55.
        mesh.Turned(new Vector3(0f, 0f, 0.15f), Vector3.Forward, [(0f, 0.17f), (0.14f, 0.15f), (0.4f, 0f)], 6, Palette.SecondPaint);
        mesh.Box(new Vector3(-0.3f, -0.02f, -0.52f), new Vector3(0.3f, 0.03f, -0.28f), Palette.DarkSteel, 0.01f);
    });

    /// <summary>An upright canister, centred on the origin.</summary>
    public static Mesh Canister { get; } = Build("canister", static mesh =>
    {
        mesh.Tube(new Vector3(0f, -0.4f, 0f), new Vector3(0f, 0.4f, 0f), 0.28f, 8, Palette.Paint);
        mesh.Tube(new Vector3(0f, -0.1f, 0f), new Vector3(0f, 0.1f, 0f), 0.31f, 8, Palette.DarkSteel);
        mesh.Tube(new Vector3(0f, 0.4f, 0f), new Vector3(0f, 0.52f, 0f), 0.12f, 6, Palette.Steel);
    });

    public static Mesh Mine { get; } = Build("mine", static mesh =>
    {
        mesh.Turned(Vector3.Zero, Vector3.Up, [(0f, 0.66f), (0.16f, 0.66f), (0.26f, 0.5f)], 10, Palette.DarkSteel);
        // The cap begins at 0.24, just under the body's top at 0.26, so no slit appears between
        // them.
        mesh.Turned(Vector3.Zero, Vector3.Up, [(0.24f, 0.38f), (0.38f, 0.3f)], 8, Palette.Paint);
    });

    public static Mesh Crate { get; } = Build("delivery crate", static mesh =>
    {
        mesh.Box(new Vector3(-0.6f, 0f, -0.6f), new Vector3(0.6f, 0.9f, 0.6f), Olive, 0.06f, 0.08f);
        // The band is 0.03 wider than the crate on either side and 0.04 taller, so it shows across
        // the top and down two faces without flickering against them.
        mesh.Box(new Vector3(-0.63f, 0f, -0.12f), new Vector3(0.63f, 0.94f, 0.12f), Palette.Warning, 0.02f);
    });

    /// <summary>The four sides of a delivery crate, folded flat.</summary>
    public static Mesh OpenCrate { get; } = Build("open crate", static mesh => Around(mesh, 4, () =>
        mesh.Box(new Vector3(-0.5f, 0f, 0.6f), new Vector3(0.5f, 0.06f, 1.3f), Olive, 0.02f)));

    public static Mesh TurretBase { get; } = Build("turret base", static mesh =>
    {
        mesh.Turned(Vector3.Zero, Vector3.Up, [(0f, 0.72f), (0.25f, 0.66f), (0.35f, 0.34f), (0.8f, 0.3f)], 10, Palette.DarkSteel);
        // One leg is drawn along z and repeated at 0, 120 and 240 degrees.
        Around(mesh, 3, () => mesh.Box(new Vector3(-0.14f, 0f, 0.4f), new Vector3(0.14f, 0.24f, 1.05f), Palette.Steel, 0.04f));
    });

    public static Mesh TurretHead { get; } = Build("turret head", static mesh =>
    {
        mesh.Box(new Vector3(-0.5f, 0f, -0.55f), new Vector3(0.5f, 0.55f, 0.45f), Palette.Paint, 0.08f, 0.16f);
        // This box is on one side alone, which makes the head lopsided; it overlaps the body by
        // 0.02.
        mesh.Box(new Vector3(0.48f, 0.08f, -0.35f), new Vector3(0.76f, 0.44f, 0.15f), Olive, 0.04f);
        foreach (var x in (ReadOnlySpan<float>)[-0.16f, 0.16f])
            mesh.Tube(new Vector3(x, 0.28f, 0.4f), new Vector3(x, 0.28f, 1.35f), 0.09f, 7, Palette.DarkSteel);
    });

    public static Mesh TrackedMine { get; } = Build("tracked mine", static mesh =>
    {
        // The values are left edges, not centres: the tracks span -0.7 to -0.4 and 0.4 to 0.7,
        // which is symmetrical.
        foreach (var x in (ReadOnlySpan<float>)[-0.7f, 0.4f])
            mesh.Box(new Vector3(x, 0f, -0.88f), new Vector3(x + 0.3f, 0.5f, 0.88f), Palette.Rubber, 0.12f, 0.06f);

        mesh.Box(new Vector3(-0.42f, 0.12f, -0.75f), new Vector3(0.42f, 0.62f, 0.7f), Palette.Paint, 0.08f, 0.12f);
        mesh.Tube(new Vector3(0f, 0.72f, -0.5f), new Vector3(0f, 0.72f, 0.3f), 0.24f, 8, Palette.Warning);
        mesh.Tube(new Vector3(0f, 0.4f, 0.7f), new Vector3(0f, 0.4f, 1.05f), 0.07f, 6, Palette.Steel);
    });

    /// <summary>Two rows of track links, thrown off to the sides of a vehicle.</summary>
    public static Mesh ThrownTracks { get; } = Build("thrown tracks", static mesh => Around(mesh, 2, () =>
    {
        // The square term bends the row outwards: x goes from 1.6 to 1.6 + 0.03 * 36 = 2.68, while
        // the links turn from 0 to 42 degrees. Around rotates the second row by half a turn
        // instead of mirroring it, so the rows splay at opposite ends.
        for (var i = 0; i < 7; i++)
        {
            using (mesh.At(new Vector3(1.6f + 0.03f * i * i, 0f, i * 0.48f - 1.5f), Quaternion.Euler(0f, i * 7f, 0f)))
                mesh.Box(new Vector3(-0.28f, 0f, -0.19f), new Vector3(0.28f, 0.14f, 0.19f), Palette.Rubber, 0.03f);
        }
    }));

    /// <summary>A bent armour plate for wrecks.</summary>
    public static Mesh Scrap { get; } = Build("scrap", static mesh =>
        mesh.Slab(Outline.Rectangle(new Vector2(0.7f, 0.5f), 0.14f), -0.06f, 0.06f, Palette.SecondPaint));

    /// <summary>
    /// Runs build count times, turned by equal steps about y; a count of 4 gives 0, 90, 180 and 270
    /// degrees. The action must draw into the same mesh, since the rotation is applied there. A
    /// count of 0 draws nothing.
    /// </summary>
    private static void Around(MeshBuilder mesh, int count, Action build)
    {
        for (var i = 0; i < count; i++)
        {
            using (mesh.At(Vector3.Zero, Quaternion.Euler(0f, i * 360f / count, 0f)))
                build();
        }
    }

    /// <summary>
    /// Gives each shape a fresh builder, so nothing carries over from one mesh to the next.
    /// </summary>
    private static Mesh Build(string name, Action<MeshBuilder> shape)
    {
        var mesh = new MeshBuilder();
        shape(mesh);
        return mesh.Build(name);
    }
}
