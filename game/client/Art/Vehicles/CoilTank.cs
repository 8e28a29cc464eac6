/*
 * Models a tank built around stacked copper and spark-coloured coils. Shape makes the tracks, hull
 * and corner coils, then BuildTurret tops a low dome with a larger coil and adds the two prongs of
 * the emitter. The stacks are turned profiles, pairs of distance along the axis and radius, and a
 * piece starts slightly inside the one below it to hide the seam.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A sleek tank with four coils at its corners and a forked emitter in place of a barrel.</summary>
public sealed class CoilTank : VehicleBuilder
{
    public override string Name => "coil tank";

    protected override void Shape()
    {
        Size = new Vector2(2.6f, 3.4f);
        Tracks(0.66f, 0.44f, -1.56f, 1.56f, 0.58f, 4);
        Hull.Loft(
            Outline.Rectangle(-0.7f, -1.56f, 0.7f, 1.7f, 0.3f), Outline.Rectangle(-0.8f, -1.44f, 0.8f, 1.2f, 0.36f), 0.24f, 0.84f,
            Palette.Paint, 0.07f);
        BothSides(Hull, () =>
        {
            Hull.Box(new Vector3(0.66f, 0.54f, -1.4f), new Vector3(1.14f, 0.66f, 1.4f), Palette.ThirdPaint, 0.04f, 0.12f);
            // Two coils along the side, doubled by BothSides, make the four at the corners.
            foreach (var along in (ReadOnlySpan<float>)[-1.2f, 1.0f])
            {
                var foot = new Vector3(1.02f, 0.62f, along);
                Hull.Turned(
                    foot, Vector3.Up, [(0f, 0.34f), (0.12f, 0.34f), (0.16f, 0.18f), (0.26f, 0.28f), (0.34f, 0.12f)], 7, Palette.Copper);
                Hull.Turned(foot, Vector3.Up, [(0.32f, 0.1f), (0.42f, 0.19f), (0.56f, 0.08f)], 6, Palette.Spark);
            }
        });
        Grille(Hull, new Vector3(-0.4f, 0.8f, -1.36f), new Vector3(0.4f, 0.9f, -1f), 3);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.84f, -0.1f);
        // Lies midway between the prongs, at their height and close to their tips, rather than on
        // a barrel.
        Muzzles.Add(new Vector3(0f, 0.34f, 1.8f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.68f), (0.3f, 0.64f), (0.46f, 0.42f)], 10, Palette.Paint);
        // Starts at 0.44 within the dome's top at 0.46; the spark above starts at 0.7 within this
        // coil's 0.72. Changing one height means shifting those above.
        Turret.Turned(Vector3.Zero, Vector3.Up, [(0.44f, 0.22f), (0.56f, 0.5f), (0.66f, 0.5f), (0.72f, 0.2f)], 10, Palette.Copper);
        Turret.Turned(Vector3.Zero, Vector3.Up, [(0.7f, 0.16f), (0.84f, 0.32f), (1.02f, 0.3f), (1.14f, 0.1f)], 8, Palette.Spark);
        BothSides(Turret, () =>
        {
            Turret.Tube(new Vector3(0.22f, 0.32f, 0.4f), new Vector3(0.46f, 0.34f, 1.2f), 0.12f, 6, Palette.DarkSteel);
            // The first tube spreads the prong to x 0.46 and this one brings it back to 0.3,
            // overlapping by 0.06 at the elbow.
            Turret.Tube(new Vector3(0.46f, 0.34f, 1.14f), new Vector3(0.3f, 0.34f, 1.9f), 0.13f, 6, Palette.Copper, 0.06f);
            Turret.Turned(new Vector3(0.3f, 0.34f, 1.84f), Vector3.Forward, [(0f, 0.06f), (0.1f, 0.13f), (0.24f, 0.03f)], 6, Palette.Spark);
        });
    }
}
