using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Platform.Audio;

public static class AudioExtensions
{
    private const float PitchSpread = 0.04f;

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

    /// <summary>Plays an effect at a slightly random pitch. Identical shots in a row would sound like a rattle.</summary>
    public static void PlayVaried(this AudioSource? source, AudioClipInfo? clipInfo) =>
        source.Play(clipInfo, pitch: 1f + Random.Instance.Range(-PitchSpread, PitchSpread));
}
