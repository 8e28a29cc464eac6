/*
 * Builds the live scene of one map under a single "level" root. Build runs once per builder, since
 * the root and the culling list are made with it: it sets the light, adds obstacles, forests, mud
 * and hummocks, then the markings, props and baked look. Static obstacles get colliders here, and
 * water also a surface; movable ones carry their own model. Scenery renderers go through
 * AddScenery, which lists them in the culling manager that Build attaches to the root at the end.
 */
using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Battle.Visibility;
using Grimtread.Client.Hud.Culling;
using Grimtread.Client.Vehicles.Movement;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Creates the objects of a map's scene: colliders, forests, mud, hummocks and the baked look.</summary>
internal sealed class MapSceneBuilder(MapLayout map)
{
    /// <summary>Aim lines are tested with a ray that rises toward its end, so colliders are far taller than their models.</summary>
    private const float ColliderHeight = 30f;

    private const float MovableMass = 60f;

    private readonly Transform _root = new SceneObject("level").Transform;
    private readonly CullingManager _culling = new();

    /// <summary>
    /// Forests must hold one mesh per outline in the order of the scenery's list, because Zip pairs
    /// them by position and silently drops whatever has no partner. A null look leaves out the
    /// baked meshes; colliders and components are still created.
    /// </summary>
    public void Build(Mesh[] forests, MapLook? look)
    {
        _root.Object.Add(new LevelParent());
        // The light is a static setting rather than a child of the root, so each build replaces
        // the previous map's.
        SceneLight.Current = map.Theme.CreateLight();
        foreach (var obstacle in map.Obstacles)
            AddObstacle(obstacle);

        foreach (var obstacle in map.MovableObstacles)
            AddMovableObstacle(obstacle);

        foreach (var (outline, trees) in map.Scenery.Forests.Zip(forests))
            AddForest(outline, trees);

        foreach (var puddle in map.Scenery.Mud)
            AddMud(puddle);

        foreach (var bump in map.Scenery.Hummocks)
            AddHummock(bump);

        SectorMarkings.Add(_root, map.Config);
        BreakableProps.Add(_root, map);
        if (look != null)
            Show(look);

        _root.Object.Add(_culling);
    }

    private static Collider CreateCollider(MapObstacle obstacle) => obstacle.IsRound
        ? new CapsuleCollider { Radius = obstacle.Config.CircleRadius, Height = ColliderHeight, Axis = 1 }
        : new BoxCollider { Size = new Vector3(obstacle.Size.x, ColliderHeight, obstacle.Size.y) };

    private SceneObject AddChild(string name, string layer, Vector3 position, Quaternion rotation)
    {
        var child = new SceneObject(name, _root) { Layer = PhysicsLayers.Of(layer) };
        child.Transform.SetPositionAndRotation(position, rotation);
        return child;
    }

    /// <summary>Adds a renderer that never moves and is only drawn near the camera.</summary>
    private MeshRenderer AddScenery(SceneObject holder, Mesh mesh, Material material)
    {
        var renderer = holder.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material });
        _culling.Renderers.Add(renderer);
        return renderer;
    }

    private void AddObstacle(MapObstacle obstacle)
    {
        // Water is tested first, so a pond whose config also ignores shooting still gets the
        // precipice layer.
        var layer = obstacle.Look == ObstacleLook.Water ? "PrecipiceObstacle"
            : obstacle.Config.IgnoreShooting ? "IgnoreShootingCollider"
            : "ObstacleCollider";
        var solid = AddChild($"obstacle {obstacle.Config.ObstacleId}", layer, obstacle.Position, obstacle.Rotation);
        solid.Add(CreateCollider(obstacle));
        // An object has one layer, so the same shape is repeated on a second object at the same
        // pose.
        AddChild("impassable", "Impassable", obstacle.Position, obstacle.Rotation).Add(CreateCollider(obstacle));
        if (obstacle.Look == ObstacleLook.Water)
            AddGlints(solid, obstacle);
    }

    private void AddGlints(SceneObject water, MapObstacle obstacle)
    {
        // The sheet is in the obstacle's local space and takes its pose from the holder. It ends
        // 0.25 units inside the edge: a 4 by 6 pool gets a 3.5 by 5.5 surface.
        var mesh = new MeshBuilder();
        var outline = obstacle.IsRound ? Outline.Circle(obstacle.Config.CircleRadius, 16) : Outline.Rectangle(obstacle.Size);
        mesh.Sheet(outline.Inset(0.25f), 0f, Color.White);
        AddScenery(water, mesh.Build("water"), new Material("water"));
    }

    private void AddMovableObstacle(MapObstacle obstacle)
    {
        var (config, mesh) = (obstacle.Config, new MeshBuilder());
        ObstacleModels.Add(mesh, obstacle, map.Theme);
        var container = AddChild($"container {config.ObstacleId}", "DynamicObstacleCollider", obstacle.Position, obstacle.Rotation);
        // The renderer skips AddScenery, which is meant for things that never move; this one
        // travels with the rigid body.
        container.Add(new MeshRenderer { Mesh = mesh.Build(container.Name), SharedMaterial = new Material("solid") });
        container.Add(CreateCollider(obstacle));
        container.Add(new RigidBody { Mass = MovableMass, TurnsWhenPushed = true, Damping = 4f });
        container.Add(new DynamicObstacleBehaviour
        {
            ObstacleId = config.ObstacleId,
            RectSize = config.RectSize,
            RectUpDirection = config.RectUpDirection,
            IgnoreShooting = config.IgnoreShooting,
        });
    }

    private void AddForest(Vector2[] outline, Mesh trees)
    {
        var forest = new SceneObject("forest", _root);
        // The outline is passed on as empty children, one per corner in outline order.
        var corners = new SceneObject("corners", forest.Transform).Transform;
        foreach (var corner in outline)
            new SceneObject("corner", corners).Transform.Position = corner.ToVector3();

        var leaves = new Material("foliage");
        var look = new SceneObject("trees", forest.Transform);
        AddScenery(look, trees, leaves);
        forest.Add(new HidingArea { HidingAreaType = HidingArea.Type.Forest, ShapeParent = corners, RenderersParent = look.Transform });
    }

    private void AddMud(MapScenery.Puddle puddle)
    {
        var mud = AddChild("mud", "MoveZone", puddle.Center.ToVector3(), Quaternion.Identity);
        mud.Add(new SphereCollider { Radius = puddle.Radius, IsTrigger = true });
        mud.Add(new MoveZone());
    }

    private void AddHummock(MapScenery.Bump bump)
    {
        var hummock = AddChild("hummock", "Hummock", bump.Center.ToVector3(), Quaternion.Euler(0f, -bump.Angle, 0f));
        // The unit box is centred on the ground, so half of it is buried: a height of 0.3 gives a
        // box 0.6 tall that rises 0.3.
        hummock.Transform.LocalScale = new Vector3(bump.Size.x, bump.Height * 2f, bump.Size.y);
        hummock.Add(new BoxCollider { Size = Vector3.One, IsTrigger = true });
        hummock.Add(new Hummock());
    }

    private void Show(MapLook look)
    {
        // Read once, because the bake may finish on another thread at any moment and this value
        // decides both which parts are shown and whether a replacer is needed. A failed or
        // cancelled bake counts as not final, so the draft is shown.
        var isFinal = look.Final.IsCompletedSuccessfully;
        var scenery = new Material("baked");
        // Follows the order of the parts, which draft and final share, so renderer i belongs to
        // part i of either.
        var renderers = new List<MeshRenderer>();
        foreach (var (mesh, ground) in (isFinal ? look.Final.Result : look.Draft).Parts)
        {
            var material = ground == null ? scenery : new Material("ground") { MainTexture = ground };
            renderers.Add(AddScenery(new SceneObject(mesh.Name, _root), mesh, material));
        }

        if (!isFinal)
            _root.Object.Add(new DraftReplacer(renderers, look.Final));
    }
}
