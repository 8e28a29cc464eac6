using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Platform.Audio;

/// <summary>Registers an audio source with the battle's <see cref="AudioSourceController"/> under a category.</summary>
public sealed class AudioSourceBehaviour : Component
{
    public AudioSourceType Type { get; init; }

    /// <summary>The source to register; defaults to the one on the same object.</summary>
    public AudioSource? AudioSource { get; set; }

    protected override void OnCreated()
    {
        AudioSource ??= Get<AudioSource>();
        new AudioSourceEvent(AudioSourceEvent.Status.Created, this).Launch();
    }

    protected override void OnDestroyed() => new AudioSourceEvent(AudioSourceEvent.Status.Destroyed, this).Launch();
}
