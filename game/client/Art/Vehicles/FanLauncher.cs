/*
 * Models a rocket carrier whose rails spread from one hub. Shape builds the tracked hull and calls
 * BuildTurret, which sets a leaning post on the turret and puts rails, rockets and lamp in the gun
 * mesh, so that they tilt together by GunTilt about GunPlace.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A light tracked carrier under a fan of rocket rails, with a dazzling lamp in their middle.</summary>
public sealed class FanLauncher : VehicleBuilder
{
    public override string Name => "fan launcher";

    protected override void Shape()
    {
        Size = new Vector2(2.4f, 3.3f);
        Tracks(0.7f, 0.44f, -1.56f, 1.56f, 0.6f, 4);
        Hull.Loft(
            Outline.Rectangle(-0.72f, -1.46f, 0.72f, 1.6f, 0.1f), Outline.Rectangle(-0.82f, -1.4f, 0.82f, 1.0f, 0.2f), 0.24f, 0.88f,
            Palette.Paint, 0.07f);
        BothSides(Hull, () =>
            Hull.Box(new Vector3(0.68f, 0.56f, -1.46f), new Vector3(1.2f, 0.68f, 1.34f), Palette.SecondPaint, 0.04f, 0.12f));
        Grille(Hull, new Vector3(-0.46f, 0.84f, -1.32f), new Vector3(0.46f, 0.94f, -0.96f), 4);
        Lamps(0.52f, 0.72f, 1.2f, 0.16f);
        TailLamps(0.56f, 0.6f, -1.46f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.88f, -0.2f);
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.6f), (0.24f, 0.54f), (0.46f, 0.3f)], 10, Palette.Paint);
        Turret.Tube(new Vector3(0f, 0.16f, -0.1f), new Vector3(0f, 0.64f, -0.5f), 0.27f, 8, Palette.DarkSteel);
        (GunPlace, GunTilt) = (new Vector3(0f, 0.52f, -0.7f), -12f);
        // Seven rails from -45 to 45 degrees in steps of 15, their muzzles added in the same
        // order.
        for (var i = -3; i <= 3; i++)
        {
            var rotation = Quaternion.Euler(0f, i * 15f, 0f);
            // Uses the rail's own rotation, so muzzle and rail stay aligned. At 15 degrees the
            // point is about (0.52, 0.1, 1.93), just short of the rocket's tip at 2.08.
            Muzzles.Add(rotation * new Vector3(0f, 0.1f, 2f));
            using (Gun.At(Vector3.Zero, rotation))
            {
                Gun.Turned(new Vector3(0f, 0.1f, 0f), Vector3.Forward, [(0.2f, 0.08f), (0.9f, 0.15f), (1.6f, 0.17f)], 6, Palette.Paint);
                Gun.Turned(new Vector3(0f, 0.1f, 0f), Vector3.Forward, [(1.58f, 0.2f), (1.76f, 0.2f), (2.08f, 0f)], 6, Palette.Teal);
            }
        }

        // The drum's radius of 0.44 hides the inner ends of the rails, which start 0.2 from the
        // pivot.
        Gun.Turned(new Vector3(0f, 0f, 0.14f), Vector3.Up, [(-0.1f, 0.44f), (0.3f, 0.44f)], 8, Palette.DarkSteel);
        Gun.Turned(new Vector3(0f, 0f, 0.14f), Vector3.Up, [(0.3f, 0.36f), (0.46f, 0.28f), (0.54f, 0.1f)], 8, Palette.Lamp);
    }
}
