/*
 * Sets up a battle between two teams that runs by itself once the scene is built. Build lays out
 * the landscape with its colliders, creates the Battle with its stock of shots, and enlists one
 * fighter per entry in Names, each with a name tag. Barrages and the cameras come last, because
 * the chase camera follows the first fighter and needs it in the Battle's list.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Grimtread.Gallery.Battlefield;
using Grimtread.Client.Art.Vehicles;

namespace Grimtread.Gallery;

public sealed class BattlefieldScene : GalleryScene
{
    private const int MaxShots = 60;

    private static readonly string[] Names =
    [
        "YOU", "Viktor", "Marta", "Rook", "Otto", "Sable", "Lena", "Pike", "Ilya", "Brandt", "Juno", "Fox",
    ];

    private static readonly Mesh SideRing = GroundShapes.Ring(2.25f, 0.2f);

    public override string Name => "battlefield";

    public override string Summary => "Twelve vehicles fight over a map of 60 x 100 units";

    public override float ScreenshotSeconds => 7f;

    /// <summary>There once the scene is built.</summary>
    public Battle Battle { get; private set; } = null!;

    public override void Build()
    {
        var landscape = new Landscape();
        landscape.Build();
        foreach (var obstacle in landscape.Obstacles)
            Block(obstacle);

        Battle = new Battle();
        Battle.LoadShots(MaxShots);
        var canvas = Canvas.Create("canvas_ui").Rect;
        for (var i = 0; i < Names.Length; i++)
        {
            // This parity must agree with Team in Enlist, which is number % 2. Fighter 0 has its
            // own colour but belongs to the even team, so twelve names make six against six.
            var color = i == 0 ? Theme.OwnVehicle : i % 2 == 0 ? Theme.Ally : Theme.Enemy;
            NameTag.Create(canvas, Enlist(Battle, i, color));
        }

        // The three barrages start staggered, with delays of 0.6, 1.3 and 2.0.
        for (var i = 0; i < 3; i++)
            new SceneObject("barrage").Add(new Barrage { Battle = Battle, Delay = 0.6f + i * 0.7f });

        var camera = new SceneObject("camera").Add(
            new Camera { Background = Color.Hex("#C9B08A"), FieldOfView = 40f, Near = 4f, Far = 90f });
        camera.Object.Add(new ChaseCamera { Target = Battle.Fighters[0].Transform });
    }

    private static void Block(Obstacle obstacle)
    {
        var block = new SceneObject("obstacle");
        // Obstacles are described on a flat map, so the y of Center and Size becomes z in the
        // world.
        block.Transform.Position = new Vector3(obstacle.Center.x, 0f, obstacle.Center.y);
        if (obstacle.IsRound)
            block.Add(new SphereCollider { Radius = obstacle.Size.x * 0.5f });
        else
            block.Add(new BoxCollider { Size = new Vector3(obstacle.Size.x, 2f, obstacle.Size.y) });
    }

    /// <summary>
    /// Builds a vehicle with its shadow, team ring and Fighter, and appends it to the Battle's
    /// list. Calling it in ascending order keeps a fighter's index equal to its number, which makes
    /// Fighters[0] the player's.
    /// </summary>
    private static Fighter Enlist(Battle battle, int number, Color color)
    {
        var view = VehicleView.Create(VehicleModels.Get(VehicleModels.Identifiers[number % VehicleModels.Identifiers.Count]), Skins[number % Skins.Length]);
        // Places the fighters on a widening spiral so that they don't start on top of each other:
        // 2.4 radians further round and 1.15 units further out each time. Number 0 stands at z =
        // 2, and number 11 has a reach of 14.65.
        var (turn, reach) = (number * 2.4f, 2f + number * 1.15f);
        view.Transform.Position = new Vector3(MathF.Sin(turn) * reach * 1.2f, 0f, MathF.Cos(turn) * reach);
        view.Transform.Rotation = Quaternion.Euler(0f, turn * 77f, 0f);
        view.Object.Add(new GroundShadow { Size = view.Model.Size, Height = 1.3f });
        new SceneObject("side", view.Transform).Add(
            new MeshRenderer { Mesh = SideRing, SharedMaterial = new Material("layer") { Color = color.WithAlpha(0.75f) } });
        var fighter = view.Object.Add(new Fighter
        {
            Battle = battle, View = view, Team = number % 2, ShotsAtOnce = 1 + number % 3, Name = Names[number], Color = color,
            ShotLight = new Material("trail") { Color = Color.Lerp(color, Color.White, 0.35f) },
        });
        battle.Fighters.Add(fighter);
        return fighter;
    }

    private static readonly Texture[] Skins =
    [
        Skin.Camouflage("olive", Color.Hex("#8E9C62"), Color.Hex("#7A8952"), Color.Hex("#A5A874"), 1),
        Skin.Camouflage("sand", Color.Hex("#D8A860"), Color.Hex("#C08D4A"), Color.Hex("#E6C183"), 2),
        Skin.Camouflage("slate", Color.Hex("#7D93A8"), Color.Hex("#687D92"), Color.Hex("#9BB0BF"), 3),
        Skin.Camouflage("rust", Color.Hex("#C06A4E"), Color.Hex("#A5563E"), Color.Hex("#D98B68"), 4),
        Skin.Camouflage("pine", Color.Hex("#6F9077"), Color.Hex("#5B7B66"), Color.Hex("#8DAA8A"), 5),
    ];
}
