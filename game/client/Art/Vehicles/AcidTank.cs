/*
 * Models a tank whose rear deck carries a vat of acid. Shape builds the tracks and hull, sets the
 * vat and side flasks on them, and ends with BuildTurret, which adds a small dome and lance in
 * front of the vat. Hull parts are placed from the vehicle's origin with z forwards, turret parts
 * from TurretPlace.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A squat, round tank with a bulging vat of acid on its back and a thin spray lance.</summary>
public sealed class AcidTank : VehicleBuilder
{
    public override string Name => "acid tank";

    protected override void Shape()
    {
        Size = new Vector2(2.8f, 3.3f);
        Tracks(0.76f, 0.5f, -1.4f, 1.46f, 0.62f, 3);
        Hull.Loft(
            Outline.Rectangle(-1.4f, -1.56f, 1.4f, 1.5f, 0.8f), Outline.Rectangle(-1.1f, -1.4f, 1.1f, 1.16f, 0.66f), 0.5f, 0.94f,
            Palette.Paint, 0.09f);
        Hull.Box(new Vector3(-0.76f, 0.24f, -1.3f), new Vector3(0.76f, 0.54f, 1.36f), Palette.ThirdPaint, 0.04f);
        Hull.Turned(new Vector3(0f, 0.9f, -0.82f), Vector3.Up, [(0f, 0.84f), (0.16f, 0.88f), (0.22f, 0.8f)], 10, Palette.DarkSteel);
        // Starts at 0.2, just under the steel ring's top at 0.22, so no gap shows; the cap below
        // likewise starts at 1.66, inside the vat's top at 1.7.
        Hull.Turned(
            new Vector3(0f, 0.9f, -0.82f), Vector3.Up, [(0.2f, 0.76f), (0.46f, 0.72f), (0.7f, 0.5f), (0.8f, 0.2f)], 10, Palette.Acid);
        Hull.Tube(new Vector3(0f, 1.66f, -0.82f), new Vector3(0f, 1.8f, -0.82f), 0.18f, 6, Palette.DarkSteel);
        BothSides(Hull, () =>
        {
            // Two flasks a side, leaning outwards by about 27 degrees.
            foreach (var along in (ReadOnlySpan<float>)[-0.14f, 0.4f])
                Hull.Turned(
                    new Vector3(1.04f, 0.72f, along), new Vector3(0.5f, 1f, 0f), [(0f, 0.25f), (0.24f, 0.22f), (0.36f, 0.1f)], 6,
                    Palette.Acid);
        });
        Lamps(0.5f, 0.8f, 1.3f, 0.22f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.94f, 0.52f);
        // Matches the lance's tip: its base at z 0.3 plus 1.5 of nozzle. Move them together.
        Muzzles.Add(new Vector3(0f, 0.28f, 1.8f));
        Turret.Turned(Vector3.Zero, Vector3.Up, [(-0.03f, 0.54f), (0.22f, 0.54f), (0.44f, 0.34f)], 10, Palette.SecondPaint);
        Turret.Turned(
            new Vector3(0f, 0.28f, 0.3f), Vector3.Forward, [(0f, 0.17f), (0.4f, 0.15f), (0.44f, 0.08f), (1.3f, 0.07f)], 7, Palette.Steel);
        Turret.Turned(new Vector3(0f, 0.28f, 0.3f), Vector3.Forward, [(1.2f, 0.1f), (1.3f, 0.17f), (1.5f, 0.07f)], 7, Palette.Acid);
        BothSides(Turret, () => Turret.Tube(new Vector3(0.26f, 0.44f, 0.1f), new Vector3(0.26f, 0.44f, 0.32f), 0.13f, 7, Palette.Lamp));
    }
}
