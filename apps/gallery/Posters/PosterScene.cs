/*
 * Composes posters from models, props and effects, chosen by name from a table. Open picks the
 * poster, and Build hands it to a PosterSet, whose Show calls the poster's stage method and then
 * lights the result. Each stage method only places things: x runs across the picture, z into the
 * distance, and a yaw of 180 faces the camera. The effects are timed so that they look right at
 * Moment, when the screenshot is taken.
 */
using Grimtread.Client.Art;
using Grimtread.Client.Art.Hangar;
using Grimtread.Client.Art.Props;
using Grimtread.Client.Art.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using static Vek.Engine.Drawing.Color;
using static Grimtread.Model.Vehicles.VehicleConfig.Identifier;

namespace Grimtread.Gallery.Posters;

/// <summary>
/// Stages the key art in content/art: the title screen's and each mode's. Mode cards show only the middle half of its width.
/// </summary>
public sealed class PosterScene : GalleryScene
{
    /// <summary>The time of the screenshot in seconds, when shots and explosions look best.</summary>
    internal const float Moment = 0.9f;

    private static readonly Texture Hero = Skins.All[0].Texture;
    private static readonly Texture Ally = Skin.Camouflage("ally", Hex("#4F93C8"), Hex("#4280B4"), Hex("#6BA8D6"), 4);
    private static readonly Texture Enemy = Skin.Camouflage("enemy", Hex("#C8504A"), Hex("#B0423F"), Hex("#D66A5C"), 5);

    /// <summary>
    /// The keys are the names accepted as arguments. Each entry holds the sky, the colours of light
    /// and ground, and the method that places the actors, which runs only when the set is shown.
    /// </summary>
    private static readonly Dictionary<string, Poster> Posters = new()
    {
        ["title"] = new(Skyline.Sunset, Hex("#FFCB8C"), Hex("#6F6C94"), SceneryColors.Sand, SceneryColors.Earth, StageTitle),
        ["mode-back-battle_io"] = new(
            new Skyline(Hex("#3A1C38"), Hex("#B8403C"), Hex("#FF9E52"), Hex("#6E3038"), new Vector2(2f, 11f), Seed: 8),
            Hex("#FFC48E"), Hex("#786890"), SceneryColors.Road, SceneryColors.Joint, StageWaves),
        ["mode-back-team_deathmatch"] = new(
            new Skyline(Hex("#24589E"), Hex("#6FB0DC"), Hex("#F6E2BA"), Hex("#B47C5C"), new Vector2(-36f, 24f), Seed: 5),
            Hex("#E8CE9C"), Hex("#7888AC"), SceneryColors.Sand, SceneryColors.Grass, StageClash),
        ["mode-back-control_sectors"] = new(
            new Skyline(Hex("#1F6684"), Hex("#78C0C4"), Hex("#F4EFC4"), Hex("#5E8878"), new Vector2(-30f, 19f), Seed: 12),
            Hex("#E4D2A0"), Hex("#7490A8"), Hex("#A5A266"), Hex("#869A55"), StageSectors),
        ["mode-back-battle_royal"] = new(
            new Skyline(Hex("#15142E"), Hex("#4C2A62"), Hex("#E8623C"), Hex("#3A2444"), new Vector2(16f, 21f), Seed: 21),
            Hex("#E8A878"), Hex("#5A568A"), SceneryColors.Road, SceneryColors.Joint, StageRoyal),
    };

    /// <summary>
    /// Set by Open and read by Build, so it is null until Open has run.
    /// </summary>
    private Poster _poster = null!;

    public override string Name => "poster";

    public override string Summary => "key art: poster " + string.Join(" | ", Posters.Keys);

    public override float ScreenshotSeconds => Moment;

    public override void Open(IReadOnlyList<string> arguments)
    {
        // Takes the first argument that names a poster and skips the others, so an unknown name
        // gives the title instead of an error. The choice is made before the base call because
        // Build needs it.
        _poster = Posters[arguments.FirstOrDefault(Posters.ContainsKey) ?? "title"];
        base.Open(arguments);
    }

    public override void Build()
    {
        new PosterSet(_poster).Show();
        // The background has the horizon's colour, so places the backdrop does not cover blend in
        // with it.
        var camera = new SceneObject("camera").Add(
            new Camera { FieldOfView = 28f, Near = 2f, Far = 200f, Background = _poster.Sky.Horizon });
        camera.Transform.Position = new Vector3(0f, 2.3f, -14f);
        camera.Transform.LookAt(new Vector3(0f, 1.9f, 0f));
    }

    private static void StageTitle(PosterSet set)
    {
        // The turret's yaw is added to the hull's, so this gun points at 228 + 22 = 250 degrees.
        PosterSet.Fire(set.Vehicle(TankHeavy01, Hero, 2.3f, 0.2f, 228f, 22f));
        set.Vehicle(JeepMachineGun, Skins.All[1].Texture, -4.4f, 5f, 222f, 20f);
        set.Vehicle(Arty01, Skins.All[2].Texture, 9f, 10f, 236f, 14f);
        set.Vehicle(AntiAircraft, Hero, -13.5f, 19f, 226f);
        set.Prop(-5.9f, -2f, -24f, mesh => PropModels.Sandbags(mesh, new Vector2(3f, 0.8f), 2));
        set.Prop(14f, 22f, 20f, mesh => Masonry.Ruin(mesh, new Vector2(5f, 4f), SceneryColors.Plaster, SceneryColors.Brick, 3));
    }

    /// <summary>
    /// One tank in front, turned far off its hull's line at 150 + 95 = 245 degrees, against six
    /// enemies spread from z = 10 to 26.
    /// </summary>
    private static void StageWaves(PosterSet set)
    {
        PosterSet.Fire(set.Vehicle(TankHeavy01, Hero, 0.2f, 2f, 150f, 95f));
        set.Vehicle(JeepMachineGun, Enemy, -7f, 10f, 140f);
        set.Vehicle(TankMedium01, Enemy, 7f, 11f, 222f);
        set.Vehicle(TankHeavy02, Enemy, -4.6f, 22f, 165f);
        set.Vehicle(AntiAircraft, Enemy, 5.6f, 25f, 195f);
        set.Vehicle(TankFire, Enemy, 13.5f, 19f, 225f);
        set.Vehicle(Arty01, Enemy, -15f, 26f, 140f);
        set.Blast(-11.4f, 18f, 2.8f);
        set.Prop(-4f, 0f, 24f, mesh => PropModels.Sandbags(mesh, new Vector2(3.4f, 0.8f), 2));
        set.Prop(4.4f, 0.4f, -30f, mesh => PropModels.Sandbags(mesh, new Vector2(3.4f, 0.8f), 5));
    }

    private static void StageClash(PosterSet set)
    {
        // The two leading tanks aim almost at each other: this gun points at 118 - 26 = 92 degrees
        // and the enemy's at 238 + 22 = 260.
        PosterSet.Fire(set.Vehicle(TankMedium01, Ally, -2.8f, 4f, 118f, -26f));
        set.Vehicle(TankHeavy01, Enemy, 3.1f, 5f, 238f, 22f);
        set.Vehicle(AntiAircraft, Ally, -9.5f, 12f, 110f);
        set.Vehicle(JeepMachineGun, Enemy, 9.6f, 12f, 245f);
        set.Blast(0.3f, 19f, 3.8f);
        set.Prop(-14f, 26f, 20f, mesh => Masonry.Ruin(mesh, new Vector2(5f, 4f), SceneryColors.Plaster, SceneryColors.Brick, 3));
        set.Prop(6.4f, -1f, 0f, mesh => PropModels.Barrels(mesh, 2));
    }

    private static void StageSectors(PosterSet set)
    {
        set.Vehicle(TankHeavy02, Ally, -1.2f, 3f, 140f, -24f);
        set.Vehicle(JeepJumper, Ally, -8f, 9f, 120f);
        // Here the distant enemy fires while the allies in front do not.
        PosterSet.Fire(set.Vehicle(TankMedium02, Enemy, 9f, 13f, 240f));
        set.Prop(1.5f, 5.4f, 0f, mesh => AddFlag(mesh, Theme.Ally));
        set.Prop(13f, 30f, 0f, mesh => AddFlag(mesh, Theme.Enemy));
        set.Prop(5.6f, 0f, -30f, mesh => PropModels.Sandbags(mesh, new Vector2(3.4f, 0.8f), 5));
        // The index varies the trees as well as counting them. Kinds 2 and 6 are pines, at x = -12
        // and 6; depth cycles through 24, 27 and 30, and each tree is turned 50 degrees further
        // than the one before.
        foreach (var (kind, x) in ((float[])[-17f, -14.5f, -12f, -9f, -5.5f, 6f, 17f, 19.5f]).Index())
        {
            // The tree is built before Prop is called, so the callback only has to add the
            // finished mesh at the chosen place.
            var tree = Trees.Build(kind % 4 == 2 ? TreeShape.Pine : TreeShape.Broad, SceneryColors.Leaf, kind);
            set.Prop(x, 24f + kind % 3 * 3f, kind * 50f, mesh => mesh.Add(tree));
        }
    }

    private static void StageRoyal(PosterSet set)
    {
        PosterSet.Fire(set.Vehicle(TankHeavy04, Skins.All[1].Texture, 0.4f, 3f, 215f));
        set.Vehicle(JeepRocket, Enemy, -8f, 10f, 130f);
        set.Vehicle(TankLight03, Enemy, 9f, 13f, 250f);
        set.Prop(5.4f, 1f, 25f, mesh => PropModels.Barrels(mesh, 4));
        set.Prop(-5.4f, 0f, 20f, mesh => PropModels.Hedgehog(mesh, 1));
        // A wall of 18 fires from x = -20 to 19.1. The square term bends it towards the camera at
        // the sides: z is about 27 in the middle and 19 at x = -20. The sine varies the size
        // between 1.4 and 2.4.
        for (var x = -20f; x < 21f; x += 2.3f)
            set.Flames(x, 27f - x * x * 0.02f, 1.9f + 0.5f * MathF.Sin(x * 5f));
    }

    /// <summary>
    /// Adds a pole on a round foot with a waving cloth, in the coordinates that Prop has set up.
    /// </summary>
    private static void AddFlag(MeshBuilder mesh, Color color)
    {
        const float height = 5f;
        // Each pair is a height and a radius: the foot narrows from 0.6 to 0.5, drops to the
        // pole's 0.08 at 0.34, and the pole ends at height 5.
        mesh.Turned(Vector3.Zero, Vector3.Up, [(0f, 0.6f), (0.3f, 0.5f), (0.34f, 0.08f), (height, 0.06f)], 10, SceneryColors.Concrete);
        // Strips of 0.1 make up a cloth about 2 wide. Neighbouring strips compute their shared
        // edge from nearly the same x, so the wave runs on smoothly.
        for (var x = 0f; x < 2f; x += 0.1f)
            mesh.Quad(Cloth(x, 1.4f), Cloth(x, 0.1f), Cloth(x + 0.1f, 0.1f), Cloth(x + 0.1f, 1.4f));

        // Gives a point of the cloth, with drop measured down from the pole's top. Drops of 0.1
        // and 1.4 put the edges around heights 4.9 and 3.6.
        Vertex Cloth(float x, float drop)
        {
            // The slope is the derivative of the wave. It tilts the normal to match the ripple in
            // depth; at x = 0 the slope is 4 and the normal points along (-0.48, 0, -1), towards
            // the camera.
            var (wave, slope) = (MathF.Sin(x * 4f), 4f * MathF.Cos(x * 4f));
            return new Vertex(
                new Vector3(x, height - drop + 0.1f * wave, -0.12f * wave), new Vector3(-0.12f * slope, 0f, -1f).Normalized, color);
        }
    }
}
