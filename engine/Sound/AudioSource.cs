using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Engine.Sound;

/// <summary>
/// Plays sounds where its object is. Everything can be changed while it plays; it falls silent when its object is switched off.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly List<(MixerVoice Voice, float Volume)> _voices = [];
    private MixerVoice? _main;

    /// <summary>What <see cref="Play"/> plays. A new one is heard from the next call on.</summary>
    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1f;

    /// <summary>1 plays a sound as it is, 2 twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1f;

    /// <summary>Begins again without a gap. Switched off while it plays, the pass is played to its end.</summary>
    public bool IsLooping { get; set; }

    /// <summary>Silent, while the sound goes on.</summary>
    public bool IsMuted { get; set; }

    /// <summary>Goes on while <see cref="AudioListener.IsPaused"/>.</summary>
    public bool IgnoresPause { get; set; }

    /// <summary>Gets quieter with the distance from the listener.</summary>
    public bool IsPositional { get; set; }

    /// <summary>Up to this distance a positional sound has its full volume.</summary>
    public float NearDistance { get; set; } = 8f;

    /// <summary>From this distance on it is not heard.</summary>
    public float FarDistance { get; set; } = 45f;

    /// <summary>The clip that was started with <see cref="Play"/> has not ended.</summary>
    public bool IsPlaying => _main is { IsOver: false };

    /// <summary>Seconds into the clip.</summary>
    public float Time => IsPlaying ? (float)_main!.Time : 0f;

    /// <summary>What the volume comes to at this moment, with mute and distance.</summary>
    public float EffectiveVolume => IsMuted ? 0f : Volume * Nearness();

    /// <summary>Plays the clip from its start, in place of what <see cref="Play"/> started before.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null && IsOn)
            _main = Start(Clip, 1f, IsLooping);
    }

    /// <summary>Plays a sound once, over everything else that this source plays.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1f)
    {
        if (IsOn)
            Start(clip, volume, isLooping: false);
    }

    /// <summary>Ends what <see cref="Play"/> started.</summary>
    public void Stop()
    {
        if (_main == null)
            return;

        SoundFrame.Mixer.Remove(_main);
        _main = null;
    }

    protected override void OnEnabled() => SoundFrame.Sources.Add(this);

    protected override void OnDisabled()
    {
        SoundFrame.Sources.Remove(this);
        foreach (var (voice, _) in _voices)
            SoundFrame.Mixer.Remove(voice);

        _voices.Clear();
        _main = null;
    }

    /// <summary>Hands the values of this frame to the voices.</summary>
    internal void Refresh()
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            var (voice, volume) = _voices[i];
            if (voice.IsOver)
                _voices.RemoveAt(i);
            else
                SoundFrame.Mixer.Set(voice, EffectiveVolume * volume, Pitch, voice == _main && IsLooping, IgnoresPause);
        }
    }

    private MixerVoice? Start(AudioClip clip, float volume, bool isLooping)
    {
        var wouldComeLate = AudioListener.IsPaused && !IgnoresPause && !isLooping;
        if (wouldComeLate)
            return null; // or all clicks of a muted hour would sound together when the sound is switched on

        SoundFrame.Prepare(clip);
        var voice = new MixerVoice(clip)
        {
            Volume = EffectiveVolume * volume, Pitch = MathF.Max(0f, Pitch), IsLooping = isLooping, IgnoresPause = IgnoresPause
        };
        SoundFrame.Mixer.Add(voice);
        _voices.Add((voice, volume));
        return voice;
    }

    private float Nearness()
    {
        if (!IsPositional || AudioListener.Current is not { } listener)
            return 1f;

        var distance = Vector3.Distance(Transform.Position, listener.Transform.Position);
        var share = 1f - MathOperations.Clamp01((distance - NearDistance) / MathF.Max(FarDistance - NearDistance, 0.001f));
        return share * share;
    }
}
