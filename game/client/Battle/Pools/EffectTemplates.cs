/*
 * Builds in code the scene objects behind two sound effects, the strike warning and the blinded
 * vehicle's stars. Register ties each builder to a template name from the registries, and the
 * pools of EffectFactory and ObjectFactory ask for their objects by those same names. Register
 * therefore has to run before those pools are filled.
 */
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Props;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Battle.Pools;

internal static class EffectTemplates
{
    /// <summary>
    /// Lifetime of a sound effect, counted from each activation; a clip that lasts longer is cut
    /// off when the effect returns to its pool.
    /// </summary>
    private const float SoundSeconds = 2;

    // Between underlays and aim shapes: a vehicle's underlay would cover the warning of a shell that is aimed right at it.
    private const int WarningQueue = 3100;

    public static void Register()
    {
        ObjectTemplates.Register(GlobalRegistry.Instance!.AudioEffect, BuildAudioEffect);
        ObjectTemplates.Register(GlobalRegistry.Instance.AudioEffectAmmo, BuildAmmoAudioEffect);
        ObjectTemplates.Register(EffectsRegistry.Instance!.LandingIncomingStrike, BuildIncomingStrike);
        ObjectTemplates.Register(EffectsRegistry.Instance.VehicleBlind, BuildVehicleBlind);
    }

    private static SceneObject BuildAudioEffect()
    {
        var root = new SceneObject("sound");
        root.Add(new EffectAudioBehaviour { Source = TemplateParts.Sound(root, AudioSourceType.Environment, isPositional: true) });
        root.Add(new AutoDestroyable { TimeTillDestroy = SoundSeconds });
        return root;
    }

    private static SceneObject BuildAmmoAudioEffect()
    {
        var root = new SceneObject("ammo sound");
        root.Add(new AmmoAudioBehaviour
        {
            Source = TemplateParts.Sound(root, AudioSourceType.Ammo, isPositional: true),
            LightningClip = new AudioClipInfo(AudioClip.Load("lightning"), 1),
        });
        root.Add(new AutoDestroyable { TimeTillDestroy = SoundSeconds });
        return root;
    }

    private static SceneObject BuildIncomingStrike()
    {
        var root = new SceneObject("incoming strike");
        // The effect writes colour, scale and fill into this material while it runs, so it works
        // on a copy and leaves the shared look unchanged.
        var material = EffectLooks.DamageZone.Copy();
        material.Queue = WarningQueue + 1;
        var circle = TemplateParts.Mark(root.Transform, material, 1);
        // Below the circle, whose dark rim it would cover at first.
        var pulse = TemplateParts.Model(root.Transform, PulseRing, new Material("layer") { Queue = WarningQueue });
        // IncomingStrikeEffect reads this scale in OnCreated as the size at which the ring ends,
        // so it is set before the component is added.
        pulse.Transform.LocalScale = Vector3.One * 0.3f;
        root.Add(new IncomingStrikeEffect
        {
            MainScaleCircle = circle.Transform, SecondaryScaleCircle = pulse.Transform, Timer = circle, ColorizableItems = [circle, pulse],
        });
        return root;
    }

    // Stars that circle above the turret.
    private static SceneObject BuildVehicleBlind()
    {
        var root = new SceneObject("blinded");
        var stars = TemplateParts.Node(root.Transform, "stars");
        stars.LocalPosition = new Vector3(0, 2.4f, 0);
        // One material serves all three stars, so a change to its colour would show on each of
        // them.
        var paint = new Material("solid") { Color = Theme.OwnVehicle };
        for (var i = 0; i < 3; i++)
        {
            var star = TemplateParts.Model(stars, StructureModels.Star, paint).Transform;
            // Turns a forward offset of 1.1 by 0, 120 and 240 degrees, which spaces the stars
            // evenly around the container's centre.
            star.LocalPosition = Quaternion.Euler(0, i * 120, 0) * new Vector3(0, 0, 1.1f);
            star.LocalScale = Vector3.One * 0.6f;
        }

        // The animator sits on the container and not on the stars, so one rotation carries all
        // three around.
        stars.Object.Add(new Animator { Plan = Circling });
        root.Add(new VehicleBlindEffect { EffectContainer = stars.Object });
        return root;
    }

    /// <summary>
    /// Built on first use and then shared by all the strike warnings.
    /// </summary>
    private static Mesh PulseRing => field ??= GroundShapes.Ring(0.5f, 0.03f);

    /// <summary>
    /// One loop is a full turn: at time 0.25 the container stands at 90 degrees, and at 1 it is
    /// back where it began, so the repeat shows no jump.
    /// </summary>
    private static AnimatorGraph Circling => field ??= new AnimatorGraph().State(
        "circling", 1, static (animator, time) => animator.Transform.LocalRotation = Quaternion.Euler(0, 360 * time, 0), isLooping: true);
}
