using Grimtread.Client.Platform.Audio;
using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>Plays a sound each time a pooled effect is shown.</summary>
public sealed class ExplosionSound : Component
{
    public AudioSource Source = null!;
    public AudioClipInfo Clip = null!;

    protected override void OnEnabled() => Source.PlayVaried(Clip);
}
