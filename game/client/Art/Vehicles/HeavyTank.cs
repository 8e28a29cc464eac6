/*
 * Builds the heavy tank as a hull mesh and a turret mesh. Shape adds the tracks and the sloped
 * hull, hands Side to BothSides for the fenders and skirts, places the fittings, and finishes with
 * BuildTurret. Hull parts use vehicle coordinates, while turret parts and the muzzle are measured
 * from TurretPlace. Several tilts and offsets are worked out from the hull loft, so reshaping it
 * means revisiting them.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The heavy tank's model: broad, with side skirts and a thick gun.</summary>
public sealed class HeavyTank : VehicleBuilder
{
    public override string Name => "heavy tank";

    protected override void Shape()
    {
        Size = new Vector2(2.9f, 3.6f);
        Tracks(0.82f, 0.56f, -1.72f, 1.76f, 0.72f, 4);
        // The front edge moves back from z = 1.72 to 0.92 while the height rises from 0.28 to
        // 1.08: 0.8 against 0.8, a 45 degree nose. The spare links use that same angle.
        Hull.Loft(
            Outline.Rectangle(-0.84f, -1.62f, 0.84f, 1.72f, 0.1f), Outline.Rectangle(-1.0f, -1.6f, 1.0f, 0.92f, 0.16f), 0.28f, 1.08f,
            Palette.Paint, 0.08f);
        BothSides(Hull, Side);
        Grille(Hull, new Vector3(-0.62f, 1.04f, -1.5f), new Vector3(0.62f, 1.16f, -0.92f), 5);
        for (var i = -1; i <= 1; i++) // spare links on the sloped nose
        {
            // With no braces, the tilted frame covers just the one box and ends before the next
            // link. The links are 0.34 wide at a spacing of 0.4, so 0.06 of armour shows between
            // them.
            using (Hull.At(new Vector3(i * 0.4f, 0.78f, 1.28f), Quaternion.Euler(45f, 0f, 0f)))
                Hull.Box(new Vector3(-0.17f, 0f, -0.1f), new Vector3(0.17f, 0.1f, 0.1f), Palette.DarkSteel, 0.03f);
        }

        Lamps(0.72f, 0.92f, 1.16f);
        // towing eyes
        BothSides(
            Hull, () => Hull.Turned(new Vector3(0.5f, 0.36f, 1.62f), Vector3.Forward, [(0f, 0.09f), (0.16f, 0.07f)], 5, Palette.Steel));
        TailLamps(0.78f, 0.8f, -1.62f);
        BuildTurret();
    }

    /// <summary>
    /// Describes one flank, at positive x, and leaves the other to BothSides. Calling it directly
    /// would furnish a single side.
    /// </summary>
    private void Side()
    {
        Hull.Box(new Vector3(0.78f, 0.68f, -1.66f), new Vector3(1.44f, 0.86f, 1.5f), Palette.Paint, 0.05f);
        using (Hull.At(new Vector3(1.1f, 0.66f, 1.46f), Quaternion.Euler(38f, 0f, 0f)))
            Hull.Box(new Vector3(-0.32f, 0f, 0f), new Vector3(0.32f, 0.07f, 0.4f), Palette.SecondPaint, 0.03f);

        for (var i = 0; i < 4; i++) // skirts
        {
            // Plates are 0.7 long at a spacing of 0.76, leaving 0.06 gaps; the last runs from z =
            // 0.72 to 1.42. The second from the back gets the other paint so the row is not
            // uniform.
            var back = -1.56f + i * 0.76f;
            Hull.Box(
                new Vector3(1.4f, 0.36f, back), new Vector3(1.5f, 0.84f, back + 0.7f), i == 1 ? Palette.SecondPaint : Palette.Paint, 0.03f);
        }

        Crate(Hull, new Vector3(1.02f, 0.84f, -0.66f), new Vector3(1.36f, 1.1f, 0.04f));
        Hull.Tube(new Vector3(1.2f, 0.98f, -1.5f), new Vector3(1.2f, 0.98f, -0.84f), 0.15f, 6, Palette.ThirdPaint);
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 1.08f, -0.1f);
        // Barrel start 0.8 plus length 1.95 gives 2.75, the tip of the gun.
        Muzzles.Add(new Vector3(0f, 0.4f, 2.75f));
        Turret.Loft(
            Outline.Rectangle(-0.86f, -1.0f, 0.86f, 0.78f, 0.34f), Outline.Rectangle(-0.64f, -0.92f, 0.64f, 0.4f, 0.28f), 0.02f, 0.74f,
            Palette.Paint, 0.09f);
        Turret.Box(new Vector3(-0.4f, 0.14f, 0.42f), new Vector3(0.4f, 0.62f, 0.98f), Palette.SecondPaint, 0.09f, 0.12f);
        Barrel(Turret, new Vector3(0f, 0.4f, 0.8f), Vector3.Forward, 1.95f, 0.15f);
        Strap(Turret, new Vector3(0f, 0.4f, 1.7f), Vector3.Forward, 0.16f, 0.15f, 14, Palette.Warning);
        // smoke mortars
        BothSides(
            Turret, () => Turret.Box(new Vector3(0.66f, 0.24f, -0.62f), new Vector3(0.92f, 0.4f, 0.12f), Palette.DarkSteel, 0.04f));
        Hatch(Turret, new Vector3(0.24f, 0.72f, -0.3f), 0.24f);
        Turret.Box(new Vector3(-0.42f, 0.72f, -0.16f), new Vector3(-0.18f, 0.86f, 0.12f), Palette.DarkSteel, 0.03f);
        // The lens ends at z = 0.14, 0.02 beyond its housing, so it stays visible.
        Turret.Box(new Vector3(-0.38f, 0.76f, 0.1f), new Vector3(-0.22f, 0.84f, 0.14f), Palette.Glass, 0f);
        Turret.Box(new Vector3(-0.56f, 0.2f, -1.26f), new Vector3(0.56f, 0.56f, -0.92f), Palette.ThirdPaint, 0f);
        // The roll's underside is at 0.62 - 0.14 = 0.48, below the bin's top at 0.56, so it looks
        // settled on the bin.
        Roll(Turret, new Vector3(-0.46f, 0.62f, -1.1f), new Vector3(0.46f, 0.62f, -1.1f), 0.14f);
        Antenna(Turret, new Vector3(-0.46f, 0.7f, -0.7f), 1.15f);
    }
}
