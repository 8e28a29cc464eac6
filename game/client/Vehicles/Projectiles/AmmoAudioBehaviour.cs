using Grimtread.Client.Platform.Audio;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>A pooled one-shot sound of a shot that hits or explodes.</summary>
public sealed class AmmoAudioBehaviour : Component
{
    public AudioSource Source = null!;

    /// <summary>The crackle of chain lightning, or null for silence.</summary>
    public AudioClipInfo? LightningClip;

    public void SetupAsExplosion(VehicleConfig.Identifier vehicle) => Play(AudioClipFactory.Instance.GetAmmoExplosionClip(vehicle));

    public void SetupAsHit(ShotConfig.Identifier ammoType) => Play(AudioClipFactory.Instance.GetAmmoHitClip(ammoType));

    public void SetupAsLightningShot() => Play(LightningClip);

    public void Play(AudioClipInfo? clip) => Source.PlayVaried(clip);
}
