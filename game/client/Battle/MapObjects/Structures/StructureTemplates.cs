/*
 * Assembles containers and radars in code and registers their builders under the keys of the units
 * registry, whose instance must exist by then. Each builder makes a body with a collider and a
 * shadow, adds the models and the behaviour, and then adds the parts that refer to that behaviour.
 * The paint, the pulse and the ring mesh are shared by what is built.
 */
using Grimtread.Client.Art.Props;
using Grimtread.Client.Art.Registries;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Battle.MapObjects.Structures;

internal static class StructureTemplates
{
    private static readonly Material Paint = new("vehicle") { MainTexture = Texture.White };

    /// <summary>
    /// The scale falls from 1.25 at time 0 through 1.125 at 0.5 to 1 at time 1, then jumps back as
    /// the state loops.
    /// </summary>
    private static readonly AnimatorGraph Pulsing = new AnimatorGraph().State(
        "pulsing", 1, static (ring, time) => ring.Transform.LocalScale = Vector3.One * (1.25f - 0.25f * time), isLooping: true);

    /// <summary>
    /// Made on first use and then reused for the marker and the underlays, which differ in scale
    /// and colour.
    /// </summary>
    private static Mesh UnderlayRing => field ??= GroundShapes.Ring(1.85f, 0.5f);

    public static void Register()
    {
        var units = UnitsRegistry.Instance!;
        // Both chests go through one builder and differ only in their mesh.
        ObjectTemplates.Register(units.ChestPoints, static () => BuildContainer(StructureModels.PointsChest));
        ObjectTemplates.Register(units.ChestBooster, static () => BuildContainer(StructureModels.BoosterChest));
        ObjectTemplates.Register(units.Radar, BuildRadar);
    }

    private static SceneObject BuildContainer(Mesh mesh)
    {
        var root = BuildBody("container", width: 2, height: 1.4f);
        // This is the tutorial marker, which ContainerBehaviour hides on creation and shows again
        // in AsTutorial.
        var marker = TemplateParts.Model(root.Transform, UnderlayRing, new Material("layer") { Color = Theme.OwnVehicle }).Object;
        marker.Add(new Animator { Plan = Pulsing });
        // Added before the health and visual parts, because both need a reference to it.
        var behaviour = root.Add(new ContainerBehaviour { ObjectTutorial = marker });
        root.Add(new ContainerHealth { Behaviour = behaviour });
        // Only the chest's own model is listed for the flash; the marker and the underlay stay out
        // of it.
        root.Add(new ContainerVisual
        {
            Behaviour = behaviour, Underlay = AddUnderlay(root, 1), AnimatedObjects = [TemplateParts.Model(root.Transform, mesh, Paint)],
        });
        return root;
    }

    private static SceneObject BuildRadar()
    {
        var root = BuildBody("radar", width: 3, height: 2.2f);
        // The dish is a model of its own so that it can turn while the radar's base stands still;
        // both are listed for the flash.
        var dish = TemplateParts.Model(root.Transform, StructureModels.RadarDish, Paint);
        var behaviour = root.Add(new RadarBehaviour());
        root.Add(new RadarHealth { Behaviour = behaviour });
        root.Add(new RadarDestroyable
        {
            Behaviour = behaviour, RotatingPart = dish.Transform, Underlay = AddUnderlay(root, 1.7f),
            AnimatedObjects = [TemplateParts.Model(root.Transform, StructureModels.RadarBase, Paint), dish],
        });
        return root;
    }

    private static SceneObject BuildBody(string name, float width, float height)
    {
        var root = new SceneObject(name) { Layer = PhysicsLayers.Of("Character") };
        // The width serves for both horizontal sides, while the collider's vertical size is 4 for
        // every structure. The height goes only to the shadow, so a container gets a 2 by 4 by 2
        // box and a shadow height of 1.4.
        root.Add(new BoxCollider { Size = new Vector3(width, 4, width) });
        root.Add(new GroundShadow { Size = new Vector2(width, width), Height = height });
        return root;
    }

    private static MeshRenderer AddUnderlay(SceneObject root, float scale)
    {
        // Each underlay gets a new material, because TintUnderlay changes its colour for one
        // structure alone.
        var underlay =
            TemplateParts.Model(root.Transform, UnderlayRing, new Material("layer") { Color = Theme.TextStrong.WithAlpha(0.35f) });
        underlay.Transform.LocalScale = Vector3.One * scale;
        return underlay;
    }
}
