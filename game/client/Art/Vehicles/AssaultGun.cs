/*
 * Models a heavy vehicle whose turret mesh is only a gun mount set in the casemate's front. Shape
 * builds the tracks, the lower hull, the casemate and its fittings, then BuildTurret adds the ball
 * mount and barrel about TurretPlace. As the mount swivels there, the point has to stay close to
 * the front plate.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The assault gun's model: it has no turret, and its huge gun swivels in the front plate of a casemate.</summary>
public sealed class AssaultGun : VehicleBuilder
{
    public override string Name => "assault gun";

    protected override void Shape()
    {
        Size = new Vector2(3.1f, 3.9f);
        Tracks(0.84f, 0.66f, -1.9f, 1.9f, 0.76f, 5);
        Hull.Loft(
            Outline.Rectangle(-0.86f, -1.8f, 0.86f, 1.9f, 0.1f), Outline.Rectangle(-1f, -1.8f, 1f, 1.4f, 0.14f), 0.28f, 0.96f,
            Palette.Paint, 0.08f);
        Hull.Loft(
            Outline.Rectangle(-1.46f, -1.86f, 1.46f, 0.86f, 0.3f), Outline.Rectangle(-1.1f, -1.66f, 1.1f, 0.3f, 0.26f), 0.76f, 1.76f,
            Palette.Paint, 0.1f);
        BothSides(Hull, () =>
        {
            Hull.Box(new Vector3(0.82f, 0.72f, 0.6f), new Vector3(1.56f, 0.88f, 1.74f), Palette.SecondPaint, 0.05f, 0.1f);
            Hull.Box(new Vector3(1.5f, 0.34f, -1.76f), new Vector3(1.6f, 0.82f, 1.5f), Palette.ThirdPaint, 0.03f);
            Hull.Tube(new Vector3(1.1f, 0.9f, 1.2f), new Vector3(1.26f, 0.96f, 2f), 0.2f, 6, Palette.Ivory, 0.14f); // ramming tusks
            // Begins slightly before the first piece ends and at the same thickness, 0.14, so the
            // two read as one tusk bending upwards to a point.
            Hull.Tube(new Vector3(1.26f, 0.96f, 1.96f), new Vector3(1.12f, 1.26f, 2.5f), 0.14f, 6, Palette.Ivory, 0.03f);
            Hatch(Hull, new Vector3(0.56f, 1.74f, -0.3f), 0.26f);
        });
        Grille(Hull, new Vector3(-0.7f, 1.72f, -1.5f), new Vector3(0.7f, 1.84f, -0.9f), 5);
        TailLamps(0.9f, 0.86f, -1.86f);
        Antenna(Hull, new Vector3(-0.92f, 1.72f, -1.3f), 0.9f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        // At height 1.26 the sloping front plate lies at z 0.58, so the pivot sits just behind it
        // and the ball bulges out.
        TurretPlace = new Vector3(0f, 1.26f, 0.5f);
        // Barrel start 0.4 plus length 2.1.
        Muzzles.Add(new Vector3(0f, 0f, 2.5f));
        Turret.Turned(Vector3.Zero, Vector3.Forward, [(-0.3f, 0.4f), (0f, 0.54f), (0.34f, 0.5f), (0.7f, 0.32f)], 10, Palette.SecondPaint);
        Barrel(Turret, new Vector3(0f, 0f, 0.4f), Vector3.Forward, 2.1f, 0.22f);
    }
}
