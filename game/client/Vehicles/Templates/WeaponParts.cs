using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Physics;
using Vek.Engine.Sound;
using Vek.Engine.Templates;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>The pieces that the templates of vehicles and weapons share.</summary>
internal static class WeaponParts
{
    private const float FullVolumeDistance = 10f;
    private const float HearingDistance = 48f;

    public static AudioClipInfo Sound(string name, float volume = 1f)
    {
        var clip = AudioClip.Load(name);
        clip.Prepare();
        return new AudioClipInfo(clip, volume);
    }

    public static AudioSource AddSource(this SceneObject target, AudioSourceType type)
    {
        var source = target.Add(new AudioSource { IsPositional = true, NearDistance = FullVolumeDistance, FarDistance = HearingDistance });
        target.Add(new AudioSourceBehaviour { Type = type, AudioSource = source });
        return source;
    }

    /// <summary>Registers a pooled effect that returns to its pool after the given time.</summary>
    public static void RegisterEffect(string name, float seconds, Action<SceneObject> build) => ObjectTemplates.Register(name, () =>
    {
        var root = new SceneObject(name);
        root.Add(new AutoDestroyable { TimeTillDestroy = seconds });
        build(root);
        return root;
    });

    /// <summary>Registers a pooled ammunition view.</summary>
    /// <param name="build">Adds the art and returns the view, which it has not added yet.</param>
    public static void RegisterAmmo(string name, Func<SceneObject, AmmoBehaviour> build) => ObjectTemplates.Register(name, () =>
    {
        var root = new SceneObject(name);
        root.Add(new AmmoPoolable { AmmoBehaviour = root.Add(build(root)) });
        return root;
    });

    public static AmmoTeamColorizer AddColorizer(this SceneObject root, params Renderer[] renderers) => root.Add(new AmmoTeamColorizer
    {
        Colors = EffectLooks.Shots,
        Renderers = [.. renderers.Where(renderer => renderer is not ParticleSystem)],
        Particles = [.. renderers.OfType<ParticleSystem>()],
    });

    /// <summary>Adds the trigger with which a shot detects what it flies through.</summary>
    public static void AddShotTrigger(this SceneObject root, float radius)
    {
        root.Add(new RigidBody { IsFast = true });
        root.Add(new SphereCollider { Radius = radius, IsTrigger = true });
    }

    public static TrailRenderer AddTrail(this SceneObject target, float width, float seconds) => target.Add(new TrailRenderer
    {
        StartWidth = width, EndWidth = width * 0.2f, Lifetime = seconds, PieceLength = 0.8f, Colors = EffectLooks.FadeOut,
        SharedMaterial = EffectLooks.Trail,
    });

    /// <summary>Adds a ring on the ground that marks a damage area.</summary>
    public static ColorizableZoneEffect AddZone(this Transform parent)
    {
        var ring = parent.AddMesh("zone", GroundShapes.Square, EffectLooks.DamageZone);
        return ring.Object.Add(new ColorizableZoneEffect { ColorizableItems = [ring], ScaleItems = [ring.Transform] });
    }

    public static MeshRenderer AddUnderlay(this Transform parent, float diameter) =>
        parent.AddMesh("underlay", EffectMeshes.Underlay, EffectLooks.Layer, scale: Vector3.One * diameter);
}
