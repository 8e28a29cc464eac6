/*
 * Carries news of a source from AudioSourceBehaviour, which launches it on creation and
 * destruction, to AudioSourceController, which adds or removes the source accordingly.
 */
using Vek.Core.Events;

namespace Grimtread.Client.Platform.Audio;

/// <summary>Raised when an <see cref="Audio.AudioSourceBehaviour"/> is created or destroyed.</summary>
public sealed class AudioSourceEvent(AudioSourceEvent.Status currentStatus, AudioSourceBehaviour audioSourceBehaviour) : Event
{
    public enum Status
    {
        Created = 0,
        Destroyed = 1,
    }

    public Status CurrentStatus { get; } = currentStatus;

    public AudioSourceBehaviour AudioSourceBehaviour { get; } = audioSourceBehaviour;
}
