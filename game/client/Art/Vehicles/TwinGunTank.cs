/*
 * Builds a wide tracked tank with two guns fixed in one turret mesh, so they turn together and
 * don't tilt separately. Shape makes the hull and hands over to BuildTurret, and paired parts are
 * described once, for the right side, and mirrored by BothSides. The base class then shades the
 * meshes and packs them into the model.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A heavy tank with a wide, flat turret that carries a gun on each cheek.</summary>
public sealed class TwinGunTank : VehicleBuilder
{
    public override string Name => "twin gun tank";

    protected override void Shape()
    {
        Size = new Vector2(2.9f, 3.6f);
        Tracks(0.8f, 0.6f, -1.72f, 1.72f, 0.7f, 4);
        Hull.Loft(
            Outline.Rectangle(-0.82f, -1.6f, 0.82f, 1.7f, 0.1f), Outline.Rectangle(-0.96f, -1.54f, 0.96f, 1.1f, 0.2f), 0.28f, 1.0f,
            Palette.Paint, 0.08f);
        BothSides(Hull, () =>
        {
            // The front and rear guards leave the track uncovered between z -0.5 and 0.5. Their
            // undersides at 0.64 are below the belt's top at 0.7, so no gap shows between belt and
            // guard.
            Hull.Loft(
                Outline.Rectangle(0.78f, 0.5f, 1.48f, 1.66f, 0.16f), Outline.Rectangle(0.8f, 0.56f, 1.38f, 1.36f, 0.12f), 0.64f, 0.9f,
                Palette.SecondPaint, 0.05f);
            Hull.Loft(
                Outline.Rectangle(0.78f, -1.7f, 1.48f, -0.5f, 0.16f), Outline.Rectangle(0.8f, -1.54f, 1.38f, -0.56f, 0.12f), 0.64f, 0.9f,
                Palette.SecondPaint, 0.05f);
            Hull.Tube(new Vector3(0.56f, 0.8f, -1.66f), new Vector3(0.56f, 1.36f, -1.56f), 0.12f, 7, Palette.Soot);
        });
        Grille(Hull, new Vector3(-0.38f, 0.96f, -1.46f), new Vector3(0.38f, 1.08f, -1.02f), 4);
        Lamps(0.5f, 0.8f, 1.34f);
        TailLamps(1.1f, 0.72f, -1.68f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 1f, -0.05f);
        // One muzzle for each barrel, at x -0.62 and 0.62. They can't be added inside BothSides,
        // which would add the same unmirrored point twice. The z is the barrel's start plus its
        // length: 0.8 + 1.75 = 2.55.
        Muzzles.AddRange(new Vector3(-0.62f, 0.38f, 2.55f), new Vector3(0.62f, 0.38f, 2.55f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.8f), (0.1f, 0.78f)], 12, Palette.ThirdPaint);
        Turret.Loft(
            Outline.Rectangle(-1.08f, -0.8f, 1.08f, 0.56f, 0.36f), Outline.Rectangle(-0.88f, -0.7f, 0.88f, 0.3f, 0.3f), 0.08f, 0.68f,
            Palette.Paint, 0.08f);
        BothSides(Turret, () =>
        {
            Turret.Box(new Vector3(0.36f, 0.14f, 0.1f), new Vector3(0.88f, 0.62f, 0.95f), Palette.SecondPaint, 0.07f, 0.08f);
            Barrel(Turret, new Vector3(0.62f, 0.38f, 0.8f), Vector3.Forward, 1.75f, 0.125f);
            // The strip starts exactly on top of the gun housing, at 0.62, so the two heights have
            // to change together.
            Turret.Box(new Vector3(0.52f, 0.62f, 0.2f), new Vector3(0.72f, 0.66f, 0.86f), Palette.Ivory, 0.01f);
        });
        Hatch(Turret, new Vector3(0f, 0.66f, -0.22f), 0.26f);
        Antenna(Turret, new Vector3(-0.66f, 0.64f, -0.5f), 1.1f);
    }
}
