/*
 * Builds a tracked tank by filling the hull and turret meshes of its base class, which calls Shape
 * and then shades and packs the result. Shape sets the footprint, lays the tracks and body and
 * ends with BuildTurret, which sets the turret's pivot and muzzle and shapes the turret around its
 * own origin. The smoke mortars belong to the hull mesh, so they stay put when the turret turns.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A medium tank with a pale stripe down its back and a fan of smoke mortars for a tail.</summary>
public sealed class SmokeTank : VehicleBuilder
{
    public override string Name => "smoke tank";

    protected override void Shape()
    {
        Size = new Vector2(2.5f, 3.4f);
        Tracks(0.72f, 0.46f, -1.56f, 1.56f, 0.62f, 4);
        Hull.Loft(
            Outline.Rectangle(-0.74f, -1.46f, 0.74f, 1.7f, 0.4f), Outline.Rectangle(-0.88f, -1.4f, 0.88f, 1.0f, 0.44f), 0.26f, 0.9f,
            Palette.Paint, 0.08f);
        BothSides(Hull, () =>
            Hull.Loft(
                Outline.Rectangle(0.7f, -1.46f, 1.24f, 1.2f, 0.22f), Outline.Rectangle(0.7f, -1.36f, 1.12f, 1.0f, 0.18f), 0.58f, 0.76f,
                Palette.ThirdPaint, 0.05f));
        // The nose climbs from z 1.7 at height 0.26 to z 1.0 at height 0.9, a slope of about 42
        // degrees, so the frame is tilted by that much to lay the flat strip along it.
        using (Hull.At(new Vector3(0f, 0.6f, 1.36f), Quaternion.Euler(42f, 0f, 0f)))
            Hull.Box(new Vector3(-0.17f, -0.02f, -0.46f), new Vector3(0.17f, 0.03f, 0.36f), Palette.Ivory, 0.01f);

        Hull.Box(new Vector3(-0.5f, 0.86f, -1.4f), new Vector3(0.5f, 1.04f, -0.8f), Palette.DarkSteel, 0.04f, 0.08f);
        for (var i = -2; i <= 2; i++)
        {
            // The mouths spread wider than the feet, which opens the fan: for i = 2 the foot is at
            // x 0.36 and the mouth at 0.92, while for i = 0 both are at 0.
            var (foot, mouth) = (new Vector3(i * 0.18f, 1f, -0.95f), new Vector3(i * 0.46f, 1.5f, -1.75f));
            Hull.Tube(foot, mouth, 0.14f, 6, Palette.Ivory, 0.19f);
            Hull.Turned(mouth, mouth - foot, [(0f, 0.14f), (0.02f, 0.12f)], 6, Palette.Soot);
        }

        Lamps(0.52f, 0.76f, 1.12f, 0.16f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.9f, 0.2f);
        // Keep this at the barrel's end: the barrel below starts at z 0.6 and is 1.45 long, which
        // gives 2.05.
        Muzzles.Add(new Vector3(0f, 0.3f, 2.05f));
        Turret.Loft(
            Outline.Rectangle(-0.66f, -0.76f, 0.66f, 0.84f, 0.44f), Outline.Rectangle(-0.46f, -0.62f, 0.46f, 0.5f, 0.3f), 0f, 0.52f,
            Palette.Paint, 0.07f);
        Turret.Box(new Vector3(-0.17f, 0.5f, -0.58f), new Vector3(0.17f, 0.55f, 0.46f), Palette.Ivory, 0.01f);
        Barrel(Turret, new Vector3(0f, 0.3f, 0.6f), Vector3.Forward, 1.45f, 0.1f, hasBrake: false);
        Turret.Tube(new Vector3(0f, 0.3f, 1.3f), new Vector3(0f, 0.3f, 1.62f), 0.16f, 8, Palette.DarkSteel);
        BothSides(Turret, () =>
            Turret.Tube(new Vector3(0.5f, 0.3f, -0.1f), new Vector3(0.82f, 0.3f, -0.1f), 0.27f, 8, Palette.DarkSteel)); // magazine drums
    }
}
