/*
 * Builds a low tracked vehicle with a long gun, as hull and turret meshes that the base class
 * shades and packs after Shape returns. Shape makes the parts that stay with the hull, and
 * BuildTurret makes those that turn, in coordinates relative to TurretPlace. That pivot is at the
 * height of the hull's top, 0.78, so a change to the hull's height has to be repeated there.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The sniper's model: a flat body under camouflage nets, with the longest gun of all.</summary>
public sealed class Sniper : VehicleBuilder
{
    public override string Name => "sniper";

    protected override void Shape()
    {
        Size = new Vector2(2.4f, 3.6f);
        Tracks(0.72f, 0.42f, -1.7f, 1.66f, 0.56f, 5);
        Hull.Loft(
            Outline.Rectangle(-0.74f, -1.6f, 0.74f, 1.72f, 0.1f), Outline.Rectangle(-0.84f, -1.52f, 0.84f, 0.9f, 0.2f), 0.24f, 0.78f,
            Palette.Paint, 0.07f);
        BothSides(Hull, () =>
        {
            Hull.Loft(
                Outline.Rectangle(0.7f, -1.58f, 1.2f, 1.42f, 0.1f), Outline.Rectangle(0.7f, -1.5f, 1.08f, 1.3f, 0.08f), 0.52f, 0.72f,
                Palette.SecondPaint, 0.05f);
            // With its centre at 0.8 and a radius of 0.13, the roll reaches down to 0.67 and so
            // sinks 0.05 into the side box below it, whose top is at 0.72.
            Roll(Hull, new Vector3(0.98f, 0.8f, -1.2f), new Vector3(0.98f, 0.8f, -0.3f), 0.13f);
        });
        Grille(Hull, new Vector3(-0.5f, 0.76f, -1.42f), new Vector3(0.5f, 0.86f, -1.02f), 4);
        Lamps(0.58f, 0.68f, 1.2f, 0.15f);
        TailLamps(0.6f, 0.56f, -1.6f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.78f, -0.3f);
        Muzzles.Add(new Vector3(0f, 0.3f, 3.2f));
        // The ring starts 0.03 below the pivot, inside the hull, so that no gap shows under the
        // turret.
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.66f), (0.06f, 0.64f)], 12, Palette.ThirdPaint);
        Turret.Loft(
            Outline.Rectangle(-0.7f, -0.86f, 0.7f, 0.86f, 0.36f), Outline.Rectangle(-0.44f, -0.78f, 0.44f, 0.3f, 0.2f), 0.05f, 0.52f,
            Palette.Paint, 0.07f);
        Turret.Box(new Vector3(-0.2f, 0.14f, 0.5f), new Vector3(0.2f, 0.46f, 1.1f), Palette.SecondPaint, 0.06f, 0.07f);
        Barrel(Turret, new Vector3(0f, 0.3f, 0.9f), Vector3.Forward, 2.35f, 0.085f);
        // The cloth has to start in front of the barrel's thick root. That root ends at z 0.9 +
        // 0.2 * 2.35 = 1.37, and from there the barrel's radius is at most 0.085, which fits
        // inside 0.12.
        Turret.Tube(new Vector3(0f, 0.3f, 1.5f), new Vector3(0f, 0.3f, 2.2f), 0.12f, 8, Palette.Cloth);
        Turret.Tube(new Vector3(-0.3f, 0.64f, -0.1f), new Vector3(-0.3f, 0.64f, 0.36f), 0.12f, 10, Palette.DarkSteel, 0.15f); // the scope
        // The glass ends 0.03 in front of the scope's tube, so the tube's end face doesn't hide
        // it.
        Turret.Tube(new Vector3(-0.3f, 0.64f, 0.34f), new Vector3(-0.3f, 0.64f, 0.39f), 0.11f, 10, Palette.Glass);
        Turret.Box(new Vector3(-0.34f, 0.46f, 0f), new Vector3(-0.26f, 0.58f, 0.2f), Palette.DarkSteel, 0.02f);
        Hatch(Turret, new Vector3(0.18f, 0.5f, -0.36f), 0.2f);
        Antenna(Turret, new Vector3(0.4f, 0.4f, -0.7f), 1.35f);
        Turret.Blob(new Vector3(-0.2f, 0.4f, -0.78f), new Vector3(0.42f, 0.2f, 0.26f), 7, Palette.Cloth, isSoft: true, rows: 4, columns: 7);
    }
}
