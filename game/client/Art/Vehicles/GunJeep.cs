/*
 * Builds the jeep as an open tub on four wheels, with the gun as a separate Turret mesh. Shape
 * lays down the chassis, body, windscreen, seats and stowage in hull coordinates, then calls
 * BuildTurret for the post, shield and gun, which are relative to TurretPlace. Wheels, mudguards,
 * barrel and muzzle are tied together only by repeated numbers.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The jeep's model: open, with a machine gun on a ring behind the seats.</summary>
public sealed class GunJeep : VehicleBuilder
{
    public override string Name => "gun jeep";

    protected override void Shape()
    {
        Size = new Vector2(2.1f, 3.2f);
        // The wheel centres are 0.42 high, equal to the wheel radius, so the tyres just reach the
        // ground at y = 0. Change both together.
        RollOn(0.42f, 0.32f, new Vector3(0.88f, 0.42f, 1.0f), new Vector3(0.88f, 0.42f, -1.02f));
        Hull.Box(new Vector3(-0.62f, 0.36f, -1.5f), new Vector3(0.62f, 0.62f, 1.46f), Palette.DarkSteel, 0.04f, 0.06f);
        Hull.Box(new Vector3(-0.78f, 0.56f, -1.54f), new Vector3(0.78f, 0.74f, 0.5f), Palette.Paint, 0.05f, 0.08f);
        Hull.Loft(
            Outline.Rectangle(-0.74f, 0.36f, 0.74f, 1.52f, 0.12f), Outline.Rectangle(-0.62f, 0.36f, 0.62f, 1.36f, 0.12f), 0.56f, 1.02f,
            Palette.Paint, 0.08f);
        // Inside this block the coordinates are local to the foot of the windscreen and tilted 24
        // degrees about x. Leaving the block ends the tilt, so later parts must stay outside it.
        using (Hull.At(new Vector3(0f, 1.0f, 0.42f), Quaternion.Euler(-24f, 0f, 0f)))
        {
            Hull.Box(new Vector3(-0.66f, 0f, -0.05f), new Vector3(0.66f, 0.46f, 0.03f), Palette.SecondPaint, 0.03f);
            // The glass reaches z = 0.06 and the frame 0.03, so the pane stands out in front
            // instead of being buried in the frame.
            Hull.Box(new Vector3(-0.58f, 0.06f, -0.01f), new Vector3(0.58f, 0.4f, 0.06f), Palette.Glass, 0.02f);
        }

        BothSides(Hull, () =>
        {
            // These are the z positions of the axles given to RollOn; a moved wheel needs its
            // mudguard moved too.
            foreach (var along in (ReadOnlySpan<float>)[1.0f, -1.02f])
                Hull.Loft(
                    Outline.Rectangle(0.68f, along - 0.52f, 1.06f, along + 0.52f, 0.1f),
                    Outline.Rectangle(0.68f, along - 0.34f, 1.02f, along + 0.34f, 0.08f), 0.76f, 0.94f, Palette.SecondPaint, 0.05f);

            Hull.Box(new Vector3(0.64f, 0.7f, -1.5f), new Vector3(0.78f, 0.98f, 0.36f), Palette.Paint, 0.04f);
            Hull.Box(new Vector3(0.12f, 0.72f, -0.14f), new Vector3(0.54f, 0.9f, 0.24f), Palette.Wood, 0.05f, 0.05f);
            Hull.Box(new Vector3(0.12f, 0.84f, -0.2f), new Vector3(0.54f, 1.2f, -0.08f), Palette.Wood, 0.05f, 0.03f);
        });
        // The axis points backwards, so profile distances run towards the tail: 0.24 along it ends
        // at z = -1.8. The disc after it has the same 0.26 radius as the first ring and covers the
        // hole on the near side.
        Hull.Turned(
            new Vector3(0.28f, 0.86f, -1.56f), new Vector3(0f, 0f, -1f), [(0f, 0.26f), (0.04f, 0.36f), (0.2f, 0.36f), (0.24f, 0.22f)], 12,
            Palette.Rubber);
        Hull.Disc(new Vector3(0.28f, 0.86f, -1.56f), Vector3.Forward, 0.26f, 12, Palette.Rubber);
        Hull.Box(new Vector3(-0.62f, 0.72f, -1.72f), new Vector3(-0.14f, 1.04f, -1.5f), Palette.Cloth, 0.05f, 0.04f);
        Hull.Box(new Vector3(-0.86f, 0.36f, 1.46f), new Vector3(0.86f, 0.56f, 1.66f), Palette.DarkSteel, 0.05f, 0.05f);
        // Slats are 0.1 wide at a spacing of 0.18, leaving gaps of 0.08; the last spans x = 0.21
        // to 0.31.
        for (var i = 0; i < 4; i++)
            Hull.Box(new Vector3(-0.33f + i * 0.18f, 0.62f, 1.48f), new Vector3(-0.23f + i * 0.18f, 0.88f, 1.54f), Palette.Soot, 0.02f);

        Lamps(0.54f, 0.78f, 1.46f, 0.19f);
        TailLamps(0.66f, 0.6f, -1.54f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.76f, -0.72f);
        // The barrel starts at z = 0.36 and is 1.0 long, so it ends at 1.36, next to this point. A
        // different barrel length needs a new muzzle.
        Muzzles.Add(new Vector3(0f, 0.86f, 1.35f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(0f, 0.44f), (0.08f, 0.42f), (0.1f, 0.12f), (0.66f, 0.09f)], 12, Palette.Steel);
        // The shield shifts 0.06 forward between its foot and its top and narrows from 1.0 to
        // 0.84, which gives it a lean without a rotation.
        Turret.Loft(
            Outline.Rectangle(-0.5f, 0.1f, 0.5f, 0.2f), Outline.Rectangle(-0.42f, 0.16f, 0.42f, 0.26f), 0.56f, 1.12f, Palette.Paint, 0.04f);
        Turret.Box(new Vector3(-0.13f, 0.7f, -0.44f), new Vector3(0.13f, 0.98f, 0.42f), Palette.DarkSteel, 0.04f, 0.03f);
        Barrel(Turret, new Vector3(0f, 0.86f, 0.36f), Vector3.Forward, 1.0f, 0.075f, hasBrake: false);
        Turret.Tube(new Vector3(0f, 0.86f, 0.5f), new Vector3(0f, 0.86f, 0.92f), 0.11f, 8, Palette.Steel);
        Crate(Turret, new Vector3(0.14f, 0.66f, -0.28f), new Vector3(0.4f, 0.92f, 0.02f));
    }
}
