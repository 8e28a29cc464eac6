/*
 * Builds the scout from a low hull, a second wedge on top of it, and a small turret with two guns.
 * Shape does the hull and running gear, then calls BuildTurret, whose parts are relative to
 * TurretPlace. Left and right parts are described once at positive x through BothSides, but
 * muzzles are plain points and are listed for both sides.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The scout's model: a low wedge on six wheels with twin guns.</summary>
public sealed class Scout : VehicleBuilder
{
    public override string Name => "scout";

    protected override void Shape()
    {
        Size = new Vector2(2.2f, 3.1f);
        RollOn(0.36f, 0.3f, new Vector3(0.92f, 0.36f, 1.05f), new Vector3(0.92f, 0.36f, 0f), new Vector3(0.92f, 0.36f, -1.02f));
        Hull.Loft(
            Outline.Rectangle(-0.66f, -1.5f, 0.66f, 1.66f, 0.2f), Outline.Rectangle(-0.78f, -1.4f, 0.78f, 0.9f, 0.26f), 0.28f, 0.74f,
            Palette.Paint, 0.07f);
        // Starts at 0.7, below the lower hull's top at 0.74, so the two wedges join without a gap.
        // Its own top, 0.94, is the turret's height.
        Hull.Loft(
            Outline.Rectangle(-0.72f, -1.36f, 0.72f, 0.84f, 0.2f), Outline.Rectangle(-0.5f, -1.2f, 0.5f, 0.3f, 0.16f), 0.7f, 0.94f,
            Palette.Paint, 0.05f);
        BothSides(Hull, () =>
        {
            // Same z values as the axles in RollOn; keep them equal or the guards no longer sit
            // over the wheels.
            foreach (var along in (ReadOnlySpan<float>)[1.05f, 0f, -1.02f]) // mudguards
                Hull.Loft(
                    Outline.Rectangle(0.66f, along - 0.42f, 1.08f, along + 0.42f, 0.1f),
                    Outline.Rectangle(0.66f, along - 0.3f, 1.04f, along + 0.3f, 0.08f), 0.7f, 0.8f, Palette.SecondPaint, 0.04f);

            Hull.Box(new Vector3(0.34f, 0.62f, -1.66f), new Vector3(0.6f, 0.84f, -1.4f), Palette.Cloth, 0.04f);
        });
        // The upper wedge's front goes back 0.54 over a rise of 0.24, about 24 degrees, so the
        // vision slit lies along that slope.
        using (Hull.At(new Vector3(0f, 0.78f, 0.64f), Quaternion.Euler(24f, 0f, 0f)))
            Hull.Box(new Vector3(-0.36f, 0f, -0.12f), new Vector3(0.36f, 0.08f, 0.12f), Palette.Glass, 0.03f, 0.03f);

        Hull.Box(new Vector3(-0.5f, 0.3f, 1.56f), new Vector3(0.5f, 0.44f, 1.74f), Palette.DarkSteel, 0.04f, 0.04f);
        Grille(Hull, new Vector3(-0.36f, 0.9f, -1.16f), new Vector3(0.36f, 0.99f, -0.78f), 4);
        Lamps(0.5f, 0.62f, 1.42f, 0.16f);
        TailLamps(0.5f, 0.5f, -1.5f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.94f, -0.28f);
        // The x values match the barrels at 0.49 and its mirror image; 0.34 + 1.1 = 1.44 puts the
        // barrel tips just behind z = 1.45. The negative side comes first.
        Muzzles.AddRange(new Vector3(-0.49f, 0.24f, 1.45f), new Vector3(0.49f, 0.24f, 1.45f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.5f), (0.05f, 0.48f)], 12, Palette.ThirdPaint);
        Turret.Loft(
            Outline.Rectangle(-0.5f, -0.5f, 0.5f, 0.5f, 0.2f), Outline.Rectangle(-0.34f, -0.44f, 0.34f, 0.24f, 0.14f), 0.04f, 0.4f,
            Palette.Paint, 0.06f);
        BothSides(Turret, () =>
        {
            // The housing spans x = 0.38 to 0.6, centred on the barrel's 0.49, and hides its root.
            Turret.Box(new Vector3(0.38f, 0.1f, -0.2f), new Vector3(0.6f, 0.36f, 0.4f), Palette.SecondPaint, 0.04f, 0.05f);
            Barrel(Turret, new Vector3(0.49f, 0.24f, 0.34f), Vector3.Forward, 1.1f, 0.065f, hasBrake: false);
        });
        Hatch(Turret, new Vector3(0f, 0.38f, -0.12f), 0.17f);
        Antenna(Turret, new Vector3(-0.3f, 0.3f, -0.4f), 1.2f);
    }
}
