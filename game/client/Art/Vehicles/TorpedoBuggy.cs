/*
 * Builds a wheeled buggy whose torpedoes are part of the turret mesh and therefore turn with it.
 * Shape calls RollOn instead of Tracks, so the finished model has a wheel mesh and wheel centres
 * but no belt. The axles are part of the hull and are placed by hand to meet those centres.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A narrow, finned buggy that carries a torpedo as long as itself on each side.</summary>
public sealed class TorpedoBuggy : VehicleBuilder
{
    public override string Name => "torpedo buggy";

    protected override void Shape()
    {
        Size = new Vector2(2.2f, 3.2f);
        // The centres are as high as the radius, 0.44, so the wheels just touch the ground.
        RollOn(0.44f, 0.36f, new Vector3(0.9f, 0.44f, 1.02f), new Vector3(0.9f, 0.44f, -1.0f));
        Hull.Loft(
            Outline.Rectangle(-0.42f, -1.44f, 0.42f, 1.7f, 0.3f), Outline.Rectangle(-0.52f, -1.36f, 0.52f, 1.2f, 0.36f), 0.3f, 0.8f,
            Palette.Paint, 0.07f);
        Hull.Blob(new Vector3(0f, 0.8f, 0.62f), new Vector3(0.32f, 0.26f, 0.5f), 3, Palette.Glass, isSoft: true, rows: 4, columns: 7);
        // These must be the z positions passed to RollOn. The axle ends at x 0.8 lie inside the
        // wheels, whose inner faces are at 0.9 - 0.18 = 0.72.
        foreach (var along in (ReadOnlySpan<float>)[1.02f, -1.0f])
            Hull.Tube(new Vector3(-0.8f, 0.44f, along), new Vector3(0.8f, 0.44f, along), 0.09f, 6, Palette.DarkSteel);

        Hull.Profile(
            new Outline(new Vector2(-1.66f, 0.76f), new Vector2(-1f, 0.76f), new Vector2(-1.5f, 1.2f), new Vector2(-1.72f, 1.2f)), -0.05f,
            0.05f, Palette.SecondPaint, 0.02f);
        Lamps(0.22f, 0.56f, 1.46f, 0.15f);
        TailLamps(0.24f, 0.56f, -1.42f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.8f, -0.3f);
        // BothSides mirrors meshes only, so both muzzles are written out. They lie just ahead of
        // the torpedo tips at z 1.56.
        Muzzles.AddRange(new Vector3(-0.56f, 0.5f, 1.6f), new Vector3(0.56f, 0.5f, 1.6f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.4f), (0.1f, 0.36f), (0.4f, 0.2f)], 8, Palette.DarkSteel);
        Turret.Box(new Vector3(-0.56f, 0.34f, -0.3f), new Vector3(0.56f, 0.5f, 0.3f), Palette.Paint, 0.04f);
        BothSides(Turret, () =>
        {
            // The torpedo's three turned pieces share this axis, and the flat tail fin is centred
            // on it: x 0.2 to 0.92 and y 0.49 to 0.55. The crossbeam ends at the same x, inside
            // the torpedo.
            var axis = new Vector3(0.56f, 0.52f, 0f);
            Turret.Turned(axis, Vector3.Forward, [(-1.2f, 0.08f), (-0.7f, 0.25f), (0.95f, 0.25f)], 8, Palette.Ivory);
            Turret.Turned(axis, Vector3.Forward, [(0.95f, 0.26f), (1.3f, 0.22f), (1.56f, 0.06f)], 8, Palette.Warning);
            Turret.Turned(axis, Vector3.Forward, [(-0.24f, 0.28f), (0.24f, 0.28f)], 8, Palette.SecondPaint);
            Turret.Loft(Outline.Rectangle(0.2f, -1.24f, 0.92f, -0.84f, 0.1f), 0.49f, 0.55f, Palette.Warning, 0.01f);
        });
    }
}
