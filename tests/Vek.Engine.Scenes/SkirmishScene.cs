/*
 * Sets up the skirmish: session, camera, ground, walls, one movable stone and the observer that
 * draws the battle. Build only places things; the battle itself starts later, when
 * Session.OnStarted collects the obstacles found in the scene. Put turns one ObstacleConfig into a
 * scene object whose behaviour, collider and mesh share the same measures, so that simulation,
 * physics and picture agree on the footprint.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Shown.Skirmish;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Tests.Skirmish;
using Vek.Toolkit.Battle;

namespace Vek.Engine.Shown;

public sealed class SkirmishScene : ShownScene
{
    private static readonly Color Rock = Color.Hex("#7D7468");

    public override string Name => "skirmish";

    public override string Summary => "What a client knows of a battle of ten, with the server in this process: vehicles, ways, shots, items";

    public override float PictureSeconds => 5f;

    public override void Build()
    {
        new SceneObject("session").Add<Session>(); // first: obstacles report to it
        // The camera is about 71 units from the point it looks at, since it stands 68 above and 19
        // behind it, so the ground there lies well between Near and Far.
        var camera = new SceneObject("camera").Add(new Camera { Background = Color.Hex("#3A352D"), Near = 10f, Far = 140f });
        camera.Transform.Position = new Vector3(0f, 68f, -20f);
        camera.Transform.LookAt(new Vector3(0f, 0f, -1f));

        var ground = Arena.Ground;
        var yard = new MeshBuilder();
        yard.Sheet(Outline.Rectangle(ground.minX, ground.minY, ground.maxX, ground.maxY), 0f, Color.Hex("#6E5F49"));
        new SceneObject("yard").Add(new MeshRenderer { Mesh = yard.Build("yard"), SharedMaterial = new Material("solid") });
        // The layer follows IgnoreShooting, the same flag that Put copies to the behaviour, so
        // both have to come from one config.
        foreach (var wall in Arena.Walls)
            Put(wall, new ObstacleBehaviour(), wall.IgnoreShooting ? "IgnoreShootingCollider" : "ObstacleCollider");

        // The dynamic type matters beyond the layer: Session skips it when it registers fixtures,
        // and a body that can be pushed must not count as a fixed one.
        var stone = Put(Arena.Stone, new DynamicObstacleBehaviour(), "DynamicObstacleCollider");
        stone.Add(new RigidBody { Mass = 50f, TurnsWhenPushed = true, Damping = 3f });
        // Add returns the component, so Object leads back to the scene object and the drawer sits
        // beside the observer.
        new SceneObject("observer").Add<Observer>().Object.Add<SceneDebugDrawerBehaviour>();
    }

    private static SceneObject Put(ObstacleConfig config, ObstacleBehaviour obstacle, string layer)
    {
        var isRound = config.ShapeType == ShapeType.Circle;
        obstacle.ObstacleId = config.ObstacleId;
        obstacle.IgnoreShooting = config.IgnoreShooting;
        obstacle.ShapeType = isRound ? ObstacleBehaviour.Shape.Circle : ObstacleBehaviour.Shape.Rectangle;
        obstacle.CircleRadius = config.CircleRadius;
        obstacle.RectSize = config.RectSize;
        obstacle.RectUpDirection = config.RectUpDirection;

        var block = new SceneObject("obstacle " + config.ObstacleId) { Layer = PhysicsLayers.Of(layer) };
        block.Transform.Position = config.CenterPosition.ToVector3();
        // The rectangle's up direction becomes the object's forward, so RectSize.y runs along the
        // local z axis in the collider below.
        block.Transform.Forward = config.RectUpDirection.ToVector3();
        if (isRound)
            block.Add(new SphereCollider { Radius = config.CircleRadius });
        else
            block.Add(new BoxCollider { Size = new Vector3(config.RectSize.x, 4f, config.RectSize.y) });

        var body = new MeshBuilder();
        body.Loft(isRound ? Outline.Circle(config.CircleRadius, 12) : Outline.Rectangle(config.RectSize), 0f, 1f, Rock);
        block.Add(new MeshRenderer { Mesh = body.Build(block.Name), SharedMaterial = new Material("solid") });
        // The behaviour comes last, when its fields, the transform and the collider are already in
        // place for whatever it reads on being added.
        block.Add(obstacle);
        return block;
    }
}
