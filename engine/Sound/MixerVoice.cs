namespace Vek.Engine.Sound;

/// <summary>One playing of a clip. The mixer's lock guards it.</summary>
internal sealed class MixerVoice(AudioClip clip)
{
    public AudioClip Clip { get; } = clip;

    /// <summary>Seconds into the clip.</summary>
    public double Time { get; set; }

    /// <summary>1 plays it as it is, 2 twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1f;

    public float Volume { get; set; } = 1f;

    /// <summary>The volume that was reached; it glides to the one that is set, since jumps click.</summary>
    public float EffectiveVolume { get; set; } = -1f;

    public bool IsLooping { get; set; }

    public bool IgnoresPause { get; set; }

    public bool IsOver { get; set; }
}
