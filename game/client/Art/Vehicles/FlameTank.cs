/*
 * Builds the flame tank from simple solids, with x across, y up and z forward. Shape sets the
 * footprint, adds tracks and hull parts, and ends by calling BuildTurret, which fills the separate
 * Turret mesh in coordinates relative to TurretPlace. The parts meet by matching numbers rather
 * than by any check, so a change to one height or length must be carried to its neighbours.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The flame tank's model: squat, with two big fuel tanks and a wide nozzle.</summary>
public sealed class FlameTank : VehicleBuilder
{
    public override string Name => "flame tank";

    protected override void Shape()
    {
        Size = new Vector2(2.7f, 3.2f);
        Tracks(0.8f, 0.52f, -1.54f, 1.56f, 0.68f, 4);
        Hull.Loft(
            Outline.Rectangle(-0.82f, -1.46f, 0.82f, 1.52f, 0.1f), Outline.Rectangle(-0.94f, -1.4f, 0.94f, 1.06f, 0.3f), 0.28f, 0.92f,
            Palette.Paint, 0.1f);
        BothSides(Hull, () =>
        {
            Hull.Box(new Vector3(0.78f, 0.64f, -1.44f), new Vector3(1.36f, 0.78f, 1.34f), Palette.Paint, 0.05f, 0.14f);
            Hull.Tube(new Vector3(0.5f, 1.14f, -1.72f), new Vector3(0.5f, 1.14f, -0.5f), 0.34f, 12, Palette.TailLamp);
            foreach (var along in (ReadOnlySpan<float>)[-1.44f, -0.76f])
                Strap(Hull, new Vector3(0.5f, 1.14f, along), Vector3.Forward, 0.13f, 0.35f, 12, Palette.Warning);

            Hull.Box(new Vector3(1.0f, 0.76f, 0.3f), new Vector3(1.28f, 0.94f, 0.9f), Palette.DarkSteel, 0.04f, 0.04f);
        });
        // Five blocks 0.3 wide run edge to edge from x = -0.75 to 0.75; even indices take the
        // warning colour, so both ends match.
        for (var i = 0; i < 5; i++) // a ram with warning stripes
            Hull.Box(
                new Vector3(-0.75f + i * 0.3f, 0.3f, 1.5f), new Vector3(-0.45f + i * 0.3f, 0.56f, 1.68f),
                i % 2 == 0 ? Palette.Warning : Palette.Soot, 0.03f);

        Lamps(0.66f, 0.84f, 1.14f, 0.17f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        // The height 0.92 is the top of the hull loft. The turret profile starts at -0.03,
        // slightly sunk, so no gap shows.
        TurretPlace = new Vector3(0f, 0.92f, 0.3f);
        Muzzles.Add(new Vector3(0f, 0.34f, 1.65f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.7f), (0.1f, 0.74f), (0.36f, 0.66f), (0.5f, 0.42f)], 10, Palette.Paint);
        Turret.Tube(new Vector3(0f, 0.34f, 0.4f), new Vector3(0f, 0.34f, 0.98f), 0.26f, 10, Palette.SecondPaint);
        // Pairs are distance along the axis, then radius. The last two step back from 0.74 to 0.5,
        // which hollows the nozzle; its lip is at 0.9 + 0.74 = 1.64, just behind the muzzle at
        // 1.65.
        Turret.Turned(
            new Vector3(0f, 0.34f, 0.9f), Vector3.Forward,
            [(0f, 0.16f), (0.3f, 0.16f), (0.36f, 0.22f), (0.68f, 0.3f), (0.74f, 0.29f), (0.74f, 0.22f), (0.5f, 0.12f)], 12,
            Palette.DarkSteel);
        Turret.Turned(new Vector3(0f, 0.34f, 1.36f), Vector3.Forward, [(0f, 0.14f), (0.1f, 0.1f)], 8, Palette.Hot);
        BothSides(Turret, () => Turret.Tube(new Vector3(0.28f, 0.2f, -0.3f), new Vector3(0.2f, 0.3f, 0.7f), 0.07f, 8, Palette.Brass));
        Hatch(Turret, new Vector3(0f, 0.46f, -0.16f), 0.22f);
    }
}
