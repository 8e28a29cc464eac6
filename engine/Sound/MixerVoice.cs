namespace Vek.Engine.Sound;

/// <summary>One playback of a clip, guarded by the mixer's lock.</summary>
internal sealed class MixerVoice(AudioClip clip)
{
    public AudioClip Clip { get; } = clip;

    /// <summary>Playback position in seconds.</summary>
    public double Time { get; set; }

    /// <summary>Playback rate: 1 is normal, 2 is twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1f;

    public float Volume { get; set; } = 1f;

    /// <summary>The volume applied so far. It ramps towards <see cref="Volume"/>, since jumps would click.</summary>
    public float EffectiveVolume { get; set; } = -1f;

    /// <summary>Stereo position: -1 is left, 1 is right.</summary>
    public float Pan { get; set; }

    public bool IsLooping { get; set; }

    public bool IgnoresPause { get; set; }

    public bool IsOver { get; set; }
}
