/*
 * Builds the mortar carrier in three meshes: hull, turret and gun. Shape makes the wheels, body,
 * cab, pit and drums, then BuildTurret adds the turning base and the tilted mortar. Turret parts
 * are relative to TurretPlace, gun parts and the muzzle to GunPlace.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>An eight-wheeler with a short, fat mortar in a round pit and drums of napalm behind the cab.</summary>
public sealed class MortarCarrier : VehicleBuilder
{
    public override string Name => "mortar carrier";

    protected override void Shape()
    {
        Size = new Vector2(2.4f, 3.6f);
        RollOn(
            0.36f, 0.3f, new Vector3(0.92f, 0.36f, 1.2f), new Vector3(0.92f, 0.36f, 0.42f), new Vector3(0.92f, 0.36f, -0.5f),
            new Vector3(0.92f, 0.36f, -1.26f));
        // The top outline is wider than the bottom one, 0.9 against 0.7, so the sides flare
        // outwards over the wheels.
        Hull.Loft(
            Outline.Rectangle(-0.7f, -1.66f, 0.7f, 1.6f, 0.14f), Outline.Rectangle(-0.9f, -1.7f, 0.9f, 1.76f, 0.3f), 0.3f, 0.8f,
            Palette.Paint, 0.06f);
        Hull.Loft(
            Outline.Rectangle(-0.74f, 0.8f, 0.74f, 1.7f, 0.24f), Outline.Rectangle(-0.56f, 0.84f, 0.56f, 1.3f, 0.14f), 0.78f, 1.22f,
            Palette.Paint, 0.06f);
        using (Hull.At(new Vector3(0f, 1.02f, 1.5f), Quaternion.Euler(48f, 0f, 0f)))
            Hull.Box(new Vector3(-0.42f, 0f, -0.12f), new Vector3(0.42f, 0.04f, 0.12f), Palette.Glass, 0.01f);

        // The profile climbs the outer wall to 0.34, then drops inside to 0.08, leaving an open
        // pit. Its centre shares x and z with TurretPlace, and 0.76 + 0.08 gives the turret's
        // height of 0.84. The turret base, radius 0.8, clears the inner wall at 0.94.
        Hull.Turned(
            new Vector3(0f, 0.76f, -0.66f), Vector3.Up, [(0f, 1.0f), (0.3f, 1.16f), (0.34f, 1.04f), (0.08f, 0.94f)], 12,
            Palette.SecondPaint);
        BothSides(Hull, () =>
        {
            Hull.Tube(new Vector3(0.86f, 0.76f, 0.56f), new Vector3(0.86f, 1.3f, 0.56f), 0.25f, 8, Palette.Hot);
            Hull.Tube(new Vector3(0.86f, 1f, 0.56f), new Vector3(0.86f, 1.08f, 0.56f), 0.27f, 8, Palette.Soot);
        });
        Lamps(0.5f, 0.68f, 1.72f, 0.16f);
        TailLamps(0.5f, 0.56f, -1.68f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.84f, -0.66f);
        Turret.Turned(Vector3.Zero, Vector3.Up, [(0f, 0.8f), (0.08f, 0.76f)], 10, Palette.DarkSteel);
        BothSides(Turret, () => Turret.Box(new Vector3(0.42f, 0.06f, -0.5f), new Vector3(0.58f, 0.6f, 0.1f), Palette.Paint, 0.04f));
        (GunPlace, GunTilt) = (new Vector3(0f, 0.42f, -0.24f), -42f);
        // This lies on the gun's own axis, so it has no height: the tilt of -42 degrees comes from
        // GunTilt. The tube ends at 1.44.
        Muzzles.Add(new Vector3(0f, 0f, 1.45f));
        Gun.Turned(
            Vector3.Zero, Vector3.Forward, [(-0.34f, 0.22f), (-0.2f, 0.42f), (0.4f, 0.42f), (0.46f, 0.35f), (1.1f, 0.35f)], 10,
            Palette.Steel);
        Gun.Turned(Vector3.Zero, Vector3.Forward, [(1.08f, 0.37f), (1.14f, 0.46f), (1.42f, 0.46f)], 10, Palette.Hot);
        // A dark cap, slightly ahead of the collar's end at 1.42, stands in for a bore; the barrel
        // is not hollow.
        Gun.Turned(Vector3.Zero, Vector3.Forward, [(1.41f, 0.34f), (1.44f, 0.32f)], 10, Palette.Soot);
    }
}
