/*
 * Builds the medium tank in two meshes, with Shape making the hull and then calling BuildTurret
 * for the rest. Hull parts are in vehicle coordinates; the turret, its fittings and the muzzle are
 * relative to TurretPlace, which rests on the hull's top. Parts are sunk slightly into one another
 * to hide seams.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The medium tank's model: a sloped hull under a round cast turret.</summary>
public sealed class MediumTank : VehicleBuilder
{
    public override string Name => "medium tank";

    protected override void Shape()
    {
        Size = new Vector2(2.6f, 3.4f);
        Tracks(0.76f, 0.48f, -1.62f, 1.62f, 0.66f, 4);
        // The nose goes back 1.0 while it rises 0.7, a slope of about 35 degrees. The bar across
        // the nose is tilted to match, so keep the two in step.
        Hull.Loft(
            Outline.Rectangle(-0.78f, -1.5f, 0.78f, 1.62f, 0.1f), Outline.Rectangle(-0.9f, -1.36f, 0.9f, 0.62f, 0.22f), 0.26f, 0.96f,
            Palette.Paint, 0.08f);
        BothSides(Hull, () =>
        {
            Hull.Box(new Vector3(0.74f, 0.62f, -1.5f), new Vector3(1.3f, 0.74f, 1.36f), Palette.Paint, 0.05f, 0.1f);
            // The drum's underside is at 0.88 - 0.17 = 0.71, a little below the fender's top at
            // 0.74, so it does not float.
            Hull.Tube(new Vector3(1.02f, 0.88f, -1.4f), new Vector3(1.02f, 0.88f, -0.66f), 0.17f, 9, Palette.SecondPaint);
            Crate(Hull, new Vector3(0.94f, 0.73f, -0.4f), new Vector3(1.24f, 0.92f, 0.22f));
            Hull.Tube(new Vector3(0.5f, 0.78f, -1.62f), new Vector3(0.5f, 0.86f, -1.3f), 0.1f, 8, Palette.Soot);
        });
        Grille(Hull, new Vector3(-0.5f, 0.92f, -1.24f), new Vector3(0.5f, 1.02f, -0.78f), 4);
        using (Hull.At(new Vector3(0f, 0.74f, 1.14f), Quaternion.Euler(35f, 0f, 0f)))
            Hull.Box(new Vector3(-0.6f, 0f, -0.06f), new Vector3(0.6f, 0.1f, 0.06f), Palette.SecondPaint, 0.03f);

        Lamps(0.6f, 0.82f, 1.0f, 0.17f);
        TailLamps(0.72f, 0.66f, -1.5f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.96f, 0.02f);
        // The barrel ends at 0.78 + 1.58 = 2.36, so this point lies just inside its tip.
        Muzzles.Add(new Vector3(0f, 0.32f, 2.35f));
        // The radius swells to 0.84 at height 0.1 before closing in, which gives the cast turret
        // its rounded belly.
        Turret.Turned(
            Vector3.Zero, Vector3.Up, [(-0.03f, 0.78f), (0.1f, 0.84f), (0.34f, 0.74f), (0.54f, 0.5f), (0.62f, 0.26f)], 14, Palette.Paint);
        Turret.Box(new Vector3(-0.5f, 0.06f, -1.02f), new Vector3(0.5f, 0.42f, -0.4f), Palette.SecondPaint, 0.08f, 0.12f);
        Turret.Box(new Vector3(-0.3f, 0.12f, 0.46f), new Vector3(0.3f, 0.5f, 0.92f), Palette.SecondPaint, 0.09f, 0.1f);
        Barrel(Turret, new Vector3(0f, 0.32f, 0.78f), Vector3.Forward, 1.58f, 0.115f);
        Hatch(Turret, new Vector3(0.2f, 0.56f, -0.14f), 0.22f);
        Turret.Tube(new Vector3(-0.3f, 0.5f, 0.06f), new Vector3(-0.3f, 0.72f, 0.06f), 0.09f, 8, Palette.DarkSteel);
        Roll(Turret, new Vector3(-0.42f, 0.48f, -0.8f), new Vector3(0.42f, 0.48f, -0.8f), 0.12f);
        Antenna(Turret, new Vector3(-0.4f, 0.42f, -0.6f), 1.1f);
    }
}
