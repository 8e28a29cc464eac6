/*
 * Builds the rocket carrier in three meshes. Shape makes the truck, with its wheels, chassis, cab
 * and bed, and then BuildTurret adds a pillar to the turret mesh and the launcher box to the gun
 * mesh. Launcher parts and muzzles are relative to GunPlace and so take the tilt in GunTilt. The
 * loop over the tubes creates opening, rocket tip and muzzle together, which keeps them aligned.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The rocket carrier's model: a tall box of launch tubes on a truck.</summary>
public sealed class RocketCarrier : VehicleBuilder
{
    public override string Name => "rocket carrier";

    protected override void Shape()
    {
        Size = new Vector2(2.5f, 3.9f);
        RollOn(0.42f, 0.34f, new Vector3(0.94f, 0.42f, 1.22f), new Vector3(0.94f, 0.42f, -0.42f), new Vector3(0.94f, 0.42f, -1.32f));
        Hull.Box(new Vector3(-0.7f, 0.42f, -1.86f), new Vector3(0.7f, 0.76f, 1.8f), Palette.DarkSteel, 0.05f, 0.08f);
        // The cab's front goes back 0.42 over a height of 0.9, about 65 degrees. The windscreen
        // below is tilted 64 degrees to lie along it, and the side windows follow the steeper cab
        // sides in the same way.
        Hull.Loft(
            Outline.Rectangle(-0.96f, 0.62f, 0.96f, 1.92f, 0.12f), Outline.Rectangle(-0.8f, 0.68f, 0.8f, 1.5f, 0.12f), 0.72f, 1.62f,
            Palette.Paint, 0.09f);
        using (Hull.At(new Vector3(0f, 1.28f, 1.68f), Quaternion.Euler(64f, 0f, 0f)))
            Hull.Box(new Vector3(-0.66f, -0.02f, -0.2f), new Vector3(0.66f, 0.05f, 0.2f), Palette.Glass, 0.02f, 0.03f);

        BothSides(Hull, () =>
        {
            using (Hull.At(new Vector3(0.87f, 1.2f, 1.1f), Quaternion.Euler(0f, 0f, -82f)))
                Hull.Box(new Vector3(-0.18f, 0f, -0.26f), new Vector3(0.2f, 0.05f, 0.22f), Palette.Glass, 0.02f);

            Hull.Box(new Vector3(0.7f, 0.72f, -1.84f), new Vector3(1.1f, 0.88f, 0.3f), Palette.SecondPaint, 0.04f, 0.06f);
            Hull.Tube(new Vector3(0.86f, 0.56f, 0.1f), new Vector3(0.86f, 0.56f, 0.62f), 0.18f, 9, Palette.ThirdPaint);
            Hull.Tube(new Vector3(0.74f, 1.2f, 0.52f), new Vector3(0.74f, 2.0f, 0.52f), 0.07f, 8, Palette.Steel);
        });
        Hull.Box(new Vector3(-0.86f, 0.4f, 1.82f), new Vector3(0.86f, 0.62f, 2.0f), Palette.DarkSteel, 0.05f, 0.05f);
        Hull.Box(new Vector3(-0.7f, 0.74f, -1.84f), new Vector3(0.7f, 0.86f, 0.5f), Palette.Paint, 0.03f);
        Lamps(0.66f, 0.84f, 1.86f, 0.19f);
        TailLamps(0.8f, 0.6f, -1.86f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        // The height 0.86 is the top of the bed plate, so the pillar stands on it.
        TurretPlace = new Vector3(0f, 0.86f, -0.74f);
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.6f), (0.12f, 0.56f), (0.16f, 0.34f), (0.4f, 0.3f)], 12, Palette.Steel);
        (GunPlace, GunTilt) = (new Vector3(0f, 0.74f, 0f), -14f);
        Gun.Box(new Vector3(-0.9f, -0.34f, -0.98f), new Vector3(0.9f, 0.5f, 0.94f), Palette.Paint, 0.07f, 0.05f);
        // The two bands are 0.04 wider than the box on either side, so they stand out as ribs.
        Gun.Box(new Vector3(-0.94f, -0.36f, 0.36f), new Vector3(0.94f, 0.54f, 0.56f), Palette.SecondPaint, 0.04f);
        Gun.Box(new Vector3(-0.94f, -0.36f, -0.7f), new Vector3(0.94f, 0.54f, -0.5f), Palette.SecondPaint, 0.04f);
        // Muzzles are added row by row from the bottom, negative x first, so a tube's index is row
        // * 4 + column. Reordering the loops changes which tube an index means.
        for (var row = 0; row < 2; row++)
        {
            for (var column = 0; column < 4; column++)
            {
                // Columns run from x = -0.63 to 0.63 and rows are at -0.12 and 0.28. The z of 0.9
                // is 0.04 behind the box's front.
                var at = new Vector3(-0.63f + column * 0.42f, -0.12f + row * 0.4f, 0.9f);
                // The added 0.3 is the length at which the rocket's cone closes to a point, so the
                // muzzle is at its tip.
                Muzzles.Add(at + new Vector3(0f, 0f, 0.3f));
                Gun.Turned(at, Vector3.Forward, [(0.03f, 0.19f), (0.1f, 0.16f)], 8, Palette.DarkSteel);
                Gun.Turned(at, Vector3.Forward, [(0.1f, 0.135f), (0.3f, 0f)], 8, Palette.TailLamp);
            }
        }
    }
}
