using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Platform.Audio;

public static class AudioExtensions
{
    /// <summary>Plays an effect on the source. Does nothing when the clip is null or the source is gone.</summary>
    public static void Play(this AudioSource? source, AudioClipInfo? clipInfo, bool isLoop = false, float pitch = 1f)
    {
        if (clipInfo == null || !source.Exists())
            return;

        source.Clip = clipInfo.AudioClip;
        source.Volume = clipInfo.EffectVolume;
        source.IsLooping = isLoop;
        source.Pitch = pitch;
        source.Play();
    }
}
