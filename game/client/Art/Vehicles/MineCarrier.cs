/*
 * Builds the mine carrier: an arrow-shaped hull, a tail ramp with its mine, and a turret with gun
 * and dish. Shape makes everything in the hull mesh, then BuildTurret fills the turret mesh
 * relative to TurretPlace. The ramp and its load share one tilted frame, so they move as a unit.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A small, arrow-shaped tank with a tracking dish, and a crawling mine on its tail ramp.</summary>
public sealed class MineCarrier : VehicleBuilder
{
    public override string Name => "mine carrier";

    protected override void Shape()
    {
        Size = new Vector2(2.1f, 3.2f);
        Tracks(0.6f, 0.4f, -1.3f, 0.9f, 0.54f, 3);
        // The second coordinate of these points is z. Both outlines have six corners in the same
        // order, left rear round the nose to right rear, so the loft's corners correspond; keep
        // count and order equal when editing.
        var lower = new Outline(
            new Vector2(-1.08f, -1f), new Vector2(-0.96f, 0.3f), new Vector2(-0.14f, 1.76f), new Vector2(0.14f, 1.76f),
            new Vector2(0.96f, 0.3f), new Vector2(1.08f, -1f));
        var upper = new Outline(
            new Vector2(-0.74f, -0.9f), new Vector2(-0.66f, 0.2f), new Vector2(-0.08f, 1.1f), new Vector2(0.08f, 1.1f),
            new Vector2(0.66f, 0.2f), new Vector2(0.74f, -0.9f));
        Hull.Loft(lower, upper, 0.46f, 0.84f, Palette.Paint, 0.06f);
        Hull.Box(new Vector3(-0.6f, 0.22f, -1.2f), new Vector3(0.6f, 0.5f, 0.9f), Palette.ThirdPaint, 0.04f);
        // Everything in this block is measured from the ramp, tilted 14 degrees. The frame sits at
        // x = 0, so BothSides inside it still puts the mine's tracks evenly about the centre line.
        using (Hull.At(new Vector3(0f, 0.62f, -1.3f), Quaternion.Euler(-14f, 0f, 0f)))
        {
            Hull.Box(new Vector3(-0.56f, -0.06f, -0.5f), new Vector3(0.56f, 0.02f, 0.4f), Palette.DarkSteel, 0.02f);
            BothSides(Hull, () => Hull.Box(new Vector3(0.3f, 0.02f, -0.42f), new Vector3(0.5f, 0.24f, 0.34f), Palette.Rubber, 0.05f));
            Hull.Turned(new Vector3(0f, 0.06f, -0.04f), Vector3.Up, [(0f, 0.36f), (0.26f, 0.36f), (0.36f, 0.2f)], 8, Palette.Warning);
            Hull.Tube(new Vector3(0f, 0.4f, -0.04f), new Vector3(0f, 0.5f, -0.04f), 0.09f, 6, Palette.TailLamp);
        }

        Lamps(0.3f, 0.62f, 1.14f, 0.14f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.84f, -0.06f);
        Muzzles.Add(new Vector3(0f, 0.22f, 1.75f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.52f), (0.16f, 0.52f), (0.38f, 0.32f)], 6, Palette.SecondPaint);
        Barrel(Turret, new Vector3(0f, 0.22f, 0.34f), Vector3.Forward, 1.4f, 0.075f);
        Turret.Tube(new Vector3(-0.26f, 0.3f, -0.2f), new Vector3(-0.4f, 0.7f, -0.3f), 0.05f, 5, Palette.DarkSteel);
        // The dish starts just below the mast's tip at 0.7 and faces up and forward, about 31
        // degrees from vertical. Its profile widens to 0.38, then returns to a small radius at
        // 0.08, forming a bowl.
        Turret.Turned(
            new Vector3(-0.4f, 0.68f, -0.3f), new Vector3(0f, 1f, 0.6f), [(0f, 0.08f), (0.16f, 0.38f), (0.18f, 0.34f), (0.08f, 0.05f)], 8,
            Palette.Ivory);
    }
}
