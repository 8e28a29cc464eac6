using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Pools;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Physics;

namespace Grimtread.Client.Battle.MapObjects.Destroyables;

/// <summary>A prop that breaks when a vehicle, a pushed obstacle or an artillery blast touches its trigger.</summary>
public sealed class DestroyableBehaviour : Component
{
    public const string ArtilleryExplosionTag = "ArtilleryExplosion";

    public Collider Collider = null!;

    /// <summary>An inactive object whose particle systems play when the prop breaks.</summary>
    public SceneObject? ParticleEffect;

    /// <summary>A disabled component that removes the broken prop after its time to live.</summary>
    public AutoDestroyable? AutoDestroyable;
    public MeshRenderer? MeshRenderer;
    public AudioType Audio;

    public enum AudioType
    {
        None = 0,
        Metal = 1,
        Wood = 2,
        Stone = 3,
    }

    internal static bool IsMoving(Collider collider) =>
        PhysicsLayers.NameOf(collider.Object.Layer) is "Character" or "OwnerColliderProxy" or "DynamicObstacleCollider";

    internal static void PlaySound(Vector3 position, AudioType type)
    {
        if (type != AudioType.None)
            new PropBrokenEvent(position, type).Launch();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!Collider.IsEnabled || !(IsMoving(other) || other.Object.Tag == ArtilleryExplosionTag))
            return;

        Collider.IsEnabled = false;
        if (ParticleEffect != null)
        {
            ParticleEffect.SetActive(true);
            ParticleEffect.AllInChildren<ParticleSystem>().ForEach(particles => particles.Play());
        }

        AutoDestroyable?.IsEnabled = true;
        if (MeshRenderer != null)
            (MeshRenderer.IsEnabled, MeshRenderer.Mesh) = (false, null);
        PlaySound(Transform.Position, Audio);
    }
}
