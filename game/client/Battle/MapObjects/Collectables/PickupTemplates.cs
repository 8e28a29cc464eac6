/*
 * Builds the scene objects of pick-ups, modifier items and resource points in code, and registers
 * the builders under the keys held by UnitsRegistry. Both kinds of pick-up get their body from
 * AddToken: a shadowed, glowing item and a hidden collection effect beside it. The builders then
 * add the behaviour and an animator graph, whose changes in the collectable and resource point
 * graphs are driven by parameters and triggers named by the behaviours.
 */
using Grimtread.Client.Art.Props;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.MapObjects.Modifiers;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Templates;

namespace Grimtread.Client.Battle.MapObjects.Collectables;

/// <summary>The templates of collectables, modifier items and resource points.</summary>
internal static class PickupTemplates
{
    private const float HoverHeight = 0.45f;
    /// <summary>
    /// Enlarges the model of modifier items only; collectables keep the size of their mesh.
    /// </summary>
    private const float ItemScale = 1.3f;

    private static readonly ValueName FillRatio = "_FillRatio";
    private static readonly Material Paint = new("solid");

    // The animator sits on the progress ring, which fills in the time that the pick-up takes.
    private static readonly AnimatorGraph Collecting = new AnimatorGraph()
        .State("idle", 0, static (ring, _) => ring.Get<Renderer>()!.IsEnabled = false)
        .State("collecting", 1, ShowProgress)
        .Change("idle", "collecting", CollectableBehavior.EnabledParameter)
        .Change("collecting", "idle", CollectableBehavior.EnabledParameter, value: false);

    /// <summary>
    /// One loop turns the token through 360 degrees, so its end meets its start without a jump.
    /// </summary>
    private static readonly AnimatorGraph Spinning = new AnimatorGraph().State(
        "spinning", 2.4f, static (token, time) => token.Transform.LocalRotation = Quaternion.Euler(0, 360 * time, 0), isLooping: true);

    // The animator sits on the well's glow.
    private static readonly AnimatorGraph Signalling = new AnimatorGraph()
        .State("idle", 0, static (glow, _) => glow.Transform.LocalScale = Vector3.One * 3)
        .State("ready", 0.5f, static (glow, time) => glow.Transform.LocalScale = Vector3.One * (5 + 2 * MathF.Sin(time * MathF.Tau)), true)
        .State("drop", 0.4f, static (glow, time) => glow.Transform.LocalScale = Vector3.One * (10 - 7 * time), next: "idle")
        .Change(null, "ready", CollectablePointBehaviour.ReadyTrigger)
        .Change(null, "drop", CollectablePointBehaviour.DropTrigger);

    public static void Register()
    {
        // The registry must exist before this call, because its entries are the keys of the
        // registrations below.
        var units = UnitsRegistry.Instance!;
        // Only builders are handed over here; no scene object is made until one of them is called.
        ObjectTemplates.Register(units.CollectableHealth, static () => BuildCollectable(PickupModels.Health));
        ObjectTemplates.Register(units.CollectableBooster, static () => BuildCollectable(PickupModels.Booster));
        ObjectTemplates.Register(units.CollectablePoint, static () => BuildCollectable(PickupModels.Points));
        ObjectTemplates.Register(units.Resource, static () => BuildCollectable(PickupModels.Resource));
        ObjectTemplates.Register(units.ResourcePoint, BuildResourcePoint);
        ObjectTemplates.Register(units.GameModifierItems[GameModifier.ItemRage], static () => BuildItem(PickupModels.Rage));
        // Charging and healing items reuse the models of the booster and health collectables, so a
        // change to those models shows in both kinds.
        ObjectTemplates.Register(units.GameModifierItems[GameModifier.ItemCharging], static () => BuildItem(PickupModels.Booster));
        ObjectTemplates.Register(units.GameModifierItems[GameModifier.ItemHealing], static () => BuildItem(PickupModels.Health));
        ObjectTemplates.Register(units.GameModifierItems[GameModifier.ItemAcceleration], static () => BuildItem(PickupModels.Acceleration));
    }

    /// <summary>
    /// The nodes are nested as root, item, hover and token. The idle animation gets the token and
    /// the collect animation its parent, the hover node, so the two work on different transforms.
    /// </summary>
    private static SceneObject BuildCollectable(PickupModel model)
    {
        var root = new SceneObject("collectable");
        var (container, token, collected) = AddToken(root.Transform, model);
        var progress = new Material("capture_ring");
        // The colour is fixed here once, while the fill ratio is written by ShowProgress as the
        // animation runs.
        progress.SetColor("_FillColor", model.Color);
        var ring = TemplateParts.Mark(container, progress, 6.4f); // wider than a vehicle's underlay
        root.Add(new CollectableBehavior
        {
            Container = container, CollectedContainer = collected, TransformAnimationIdle = token,
            TransformAnimationCollect = token.Parent!,
            Animator = ring.Object.Add(new Animator { Plan = Collecting, SpeedParameter = CollectableBehavior.SpeedParameter }),
            SphereCollider = root.Add(new SphereCollider { IsTrigger = true }),
        });
        return root;
    }

    /// <summary>
    /// Unlike a collectable, a modifier item gets no trigger collider and no progress ring: its
    /// behaviour learns of the pick-up from the simulation's item.
    /// </summary>
    private static SceneObject BuildItem(PickupModel model)
    {
        var root = new SceneObject("modifier item");
        var (container, token, collected) = AddToken(root.Transform, model);
        // The scale belongs on the token. PickupBehaviour overwrites the container's scale while
        // shrinking, starting from 1, so a scale set there would be lost with a visible jump.
        token.LocalScale = Vector3.One * ItemScale;
        // The spin also stays on the token, since the flight sets the container's rotation to its
        // heading.
        token.Object.Add(new Animator { Plan = Spinning });
        TemplateParts.Mark(container, new Material("zone") { Color = model.Color }, 4).SharedMaterial!.SetFloat("_scale", 4);
        root.Add(new GameModifierItemBehaviour { Container = container, CollectedContainer = collected });
        return root;
    }

    private static SceneObject BuildResourcePoint()
    {
        var root = new SceneObject("resource point");
        TemplateParts.Model(root.Transform, StructureModels.ResourceWell, Paint);
        var glow = AddGlow(root.Transform, PickupModels.Resource.Color, height: 0.25f);
        // The glow pulses between scales 3 and 7 when ready (5 plus or minus 2). A drop shrinks it
        // from 10 to 3, which is the idle scale, so the return to idle is smooth.
        root.Add(new CollectablePointBehaviour { Animator = glow.Object.Add(new Animator { Plan = Signalling }) });
        return root;
    }

    /// <summary>
    /// Returns the node that flies and shrinks, the model inside it, and the effect node. The
    /// effect is a sibling of the item, not a child, because the item is shrunk and deactivated
    /// while the effect plays on and follows the collector.
    /// </summary>
    private static (Transform Container, Transform Token, Transform Collected) AddToken(Transform root, PickupModel model)
    {
        var container = TemplateParts.Node(root, "item");
        container.Object.Add(new GroundShadow { Size = new Vector2(1.3f, 1.3f), Height = 0.7f });
        AddGlow(container, model.Color, height: 0.1f);
        // The extra node carries the height, which leaves the token's own transform free for
        // spinning and scaling.
        var hover = TemplateParts.Node(container, "hover");
        hover.LocalPosition = new Vector3(0, HoverHeight, 0);
        var collected = TemplateParts.Node(root, "collected");
        TemplateParts.Motes(collected, model.Color, width: 3, burst: 18);
        // PickupBehaviour activates this node when the collection starts; until then the motes
        // must not show.
        collected.Object.SetActive(false);
        return (container, TemplateParts.Model(hover, model.Mesh, Paint).Transform, collected);
    }

    /// <summary>
    /// The glow is returned so that a caller can animate it, as the resource point does.
    /// </summary>
    private static MeshRenderer AddGlow(Transform parent, Color color, float height)
    {
        var glow = TemplateParts.Mark(parent, new Material("glow") { Color = color.WithAlpha(0.55f) }, 3.6f);
        glow.Transform.LocalPosition = new Vector3(0, height, 0);
        return glow;
    }

    private static void ShowProgress(Animator animator, float progress)
    {
        var ring = animator.Get<Renderer>()!;
        // The idle state switches the ring off, so it has to be switched on again here before the
        // fill can be seen.
        ring.IsEnabled = true;
        ring.Material!.SetFloat(FillRatio, progress);
    }
}
