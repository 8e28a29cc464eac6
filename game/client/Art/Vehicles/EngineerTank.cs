/*
 * Models a light tank with working gear at both ends. Shape builds the tracks and hull, mirrors
 * the blade and its arms, then adds the crate and crane singly, since they sit on opposite sides
 * of the rear deck. BuildTurret finishes with a small gun turret placed from TurretPlace.
 */
using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A light tank with a wide dozer blade, and a crane that holds the next turret in its crate.</summary>
public sealed class EngineerTank : VehicleBuilder
{
    public override string Name => "engineer tank";

    protected override void Shape()
    {
        Size = new Vector2(2.5f, 3.3f);
        Tracks(0.62f, 0.44f, -1.44f, 1.2f, 0.6f, 3);
        Hull.Loft(
            Outline.Rectangle(-0.64f, -1.36f, 0.64f, 1.24f, 0.1f), Outline.Rectangle(-0.76f, -1.3f, 0.76f, 0.9f, 0.14f), 0.24f, 0.88f,
            Palette.Paint, 0.07f);
        BothSides(Hull, () =>
        {
            Hull.Box(new Vector3(0.6f, 0.56f, -1.36f), new Vector3(1.1f, 0.68f, 1f), Palette.SecondPaint, 0.04f, 0.06f);
            Hull.Tube(new Vector3(0.5f, 0.56f, 1f), new Vector3(0.5f, 0.44f, 1.54f), 0.08f, 6, Palette.Steel);
            // Half of the blade, starting at the centre line so that it meets its mirror image.
            // The 10 degree turn sweeps the outer end back by about 0.23, giving the blade a
            // shallow V, and the stripes turn with it.
            using (Hull.At(new Vector3(0f, 0f, 1.66f), Quaternion.Euler(0f, 10f, 0f)))
            {
                Hull.Profile(
                    new Outline(new Vector2(-0.16f, 0.1f), new Vector2(0.2f, 0.08f), new Vector2(0f, 0.78f), new Vector2(-0.22f, 0.78f)),
                    0f, 1.34f, Palette.Warning, 0.03f);
                // Stripes start at 0.14, 0.56 and 0.98 and are 0.2 wide, so the last ends at 1.18,
                // within the half blade's 1.34.
                for (var i = 0; i < 3; i++)
                    Hull.Box(
                        new Vector3(0.14f + i * 0.42f, 0.76f, -0.23f), new Vector3(0.34f + i * 0.42f, 0.8f, 0.01f), Palette.Soot, 0.01f);
            }
        });
        Crate(Hull, new Vector3(-0.66f, 0.86f, -1.36f), new Vector3(0.16f, 1.3f, -0.66f));
        Hull.Tube(new Vector3(0.56f, 0.86f, -0.9f), new Vector3(0.56f, 1.7f, -0.9f), 0.13f, 6, Palette.DarkSteel);
        // The jib starts a little below the mast's top and rises across to the other side, where
        // the cable hangs from its end.
        Hull.Tube(new Vector3(0.56f, 1.62f, -0.8f), new Vector3(-0.2f, 2f, -1.66f), 0.1f, 4, Palette.Warning);
        Hull.Tube(new Vector3(-0.18f, 1.96f, -1.62f), new Vector3(-0.18f, 1.4f, -1.62f), 0.04f, 4, Palette.Soot);
        TailLamps(0.5f, 0.6f, -1.36f);
        BuildTurret();
    }

    private void BuildTurret()
    {
        TurretPlace = new Vector3(0f, 0.88f, 0.2f);
        // Barrel start 0.4 plus length 1.2, at the barrel's height of 0.28.
        Muzzles.Add(new Vector3(0f, 0.28f, 1.6f));
        Turret.Loft(
            Outline.Rectangle(-0.52f, -0.52f, 0.52f, 0.52f, 0.12f), Outline.Rectangle(-0.42f, -0.46f, 0.42f, 0.34f, 0.1f), 0f, 0.5f,
            Palette.Paint, 0.06f);
        Barrel(Turret, new Vector3(0f, 0.28f, 0.4f), Vector3.Forward, 1.2f, 0.085f);
        Hatch(Turret, new Vector3(0.1f, 0.48f, -0.08f), 0.2f);
        Turret.Tube(new Vector3(-0.28f, 0.48f, -0.28f), new Vector3(-0.28f, 0.7f, -0.28f), 0.09f, 6, Palette.Hot);
    }
}
