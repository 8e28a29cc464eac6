/*
 * Models a self-propelled gun from three meshes that move apart: the hull, a turret with side
 * plates, and a gun with its own pivot and tilt. Shape builds the carriage, cab and spades, then
 * calls BuildTurret. The gun is modelled level along z and raised only by GunTilt, so its parts
 * and the muzzle are given in the untilted frame.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The artillery's model: a long carriage, a long raised barrel and recoil spades.</summary>
public sealed class Artillery : VehicleBuilder
{
    public override string Name => "artillery";

    protected override void Shape()
    {
        Size = new Vector2(2.4f, 3.9f);
        Tracks(0.7f, 0.42f, -1.86f, 1.86f, 0.58f, 5);
        Hull.Loft(
            Outline.Rectangle(-0.72f, -1.76f, 0.72f, 1.86f, 0.1f), Outline.Rectangle(-0.82f, -1.7f, 0.82f, 1.3f, 0.14f), 0.24f, 0.82f,
            Palette.Paint, 0.07f);
        Hull.Loft(
            Outline.Rectangle(-0.7f, 0.66f, 0.02f, 1.4f, 0.12f), Outline.Rectangle(-0.62f, 0.7f, -0.06f, 1.06f, 0.1f), 0.8f, 1.16f,
            Palette.SecondPaint, 0.05f);
        // Lies on the cab's sloping front, centred between its sides at -0.7 and 0.02; reshaping
        // the cab means moving it.
        using (Hull.At(new Vector3(-0.34f, 0.98f, 1.24f), Quaternion.Euler(52f, 0f, 0f)))
            Hull.Box(new Vector3(-0.22f, 0f, -0.08f), new Vector3(0.22f, 0.04f, 0.08f), Palette.Glass, 0.01f);

        BothSides(Hull, () =>
        {
            Hull.Box(new Vector3(0.68f, 0.54f, -1.74f), new Vector3(1.18f, 0.66f, 1.6f), Palette.Paint, 0.04f, 0.08f);
            // The negative pitch lowers the rear end, which brings the blade's bottom edge down to
            // about ground level.
            using (Hull.At(new Vector3(0.62f, 0.5f, -1.8f), Quaternion.Euler(-32f, 0f, 0f))) // recoil spades
            {
                Hull.Box(new Vector3(-0.09f, -0.1f, -0.5f), new Vector3(0.09f, 0.06f, 0.1f), Palette.DarkSteel, 0.03f);
                Hull.Box(new Vector3(-0.26f, -0.24f, -0.6f), new Vector3(0.26f, 0.12f, -0.48f), Palette.Steel, 0.03f);
            }

            for (var i = 0; i < 3; i++)
                Hull.Turned(
                    new Vector3(0.94f, 0.66f, -0.2f + i * 0.24f), Vector3.Up, [(0f, 0.09f), (0.26f, 0.085f), (0.44f, 0f)], 8,
                    Palette.Brass);
        });
        Grille(Hull, new Vector3(0.14f, 0.8f, 0.74f), new Vector3(0.64f, 0.9f, 1.24f), 3);
        Lamps(0.56f, 0.62f, 1.66f, 0.16f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.82f, -0.62f);
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.74f), (0.1f, 0.7f)], 14, Palette.ThirdPaint);
        BothSides(Turret, () =>
        {
            // The outline is drawn in side view and extruded from x 0.36 to 0.62. This leaves 0.12
            // on either side of the gun's cradle, which is 0.24 wide from its middle.
            Turret.Profile(
                new Outline(
                    new Vector2(-0.9f, 0.06f), new Vector2(0.56f, 0.06f), new Vector2(0.5f, 0.66f), new Vector2(0.1f, 1.0f),
                    new Vector2(-0.8f, 0.62f)),
                0.36f, 0.62f, Palette.Paint, 0.05f);
            // The trunnions share height 0.62 and z 0.1 with GunPlace, so the gun appears to pivot
            // on them.
            Turret.Tube(new Vector3(0.3f, 0.62f, 0.1f), new Vector3(0.7f, 0.62f, 0.1f), 0.17f, 10, Palette.Steel);
        });
        (GunPlace, GunTilt) = (new Vector3(0f, 0.62f, 0.1f), -27f);
        // The barrel starts at 0.4 and is 2.6 long, so it ends at 3.
        Muzzles.Add(new Vector3(0f, 0f, 3f));
        Gun.Box(new Vector3(-0.24f, -0.26f, -0.7f), new Vector3(0.24f, 0.26f, 0.46f), Palette.SecondPaint, 0.06f, 0.06f);
        Barrel(Gun, new Vector3(0f, 0f, 0.4f), Vector3.Forward, 2.6f, 0.13f);
        Gun.Tube(new Vector3(0f, 0.22f, 0.2f), new Vector3(0f, 0.22f, 1.3f), 0.075f, 8, Palette.DarkSteel);

        // Belongs to the turret, so it turns with it but stays level when the gun is tilted.
        Crate(Turret, new Vector3(-0.34f, 0.06f, -1.1f), new Vector3(0.34f, 0.32f, -0.78f));
    }
}
