using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Engine.Sound;

/// <summary>
/// Plays sounds at its object's position. All properties can be changed during playback, which stops when the source is disabled.
/// </summary>
public sealed class AudioSource : Component
{
    // Below 1, because a sound in one ear alone is unpleasant on headphones.
    private const float MaxPan = 0.7f;

    private readonly List<(MixerVoice Voice, float Volume)> _voices = [];
    private MixerVoice? _main;

    /// <summary>The clip for <see cref="Play"/>. A change takes effect at the next call.</summary>
    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1f;

    /// <summary>Playback rate: 1 is normal, 2 is twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1f;

    /// <summary>Whether the clip loops gaplessly. Cleared during playback, the current pass plays to its end.</summary>
    public bool IsLooping { get; set; }

    /// <summary>Silences the source while playback continues.</summary>
    public bool IsMuted { get; set; }

    /// <summary>Whether the source keeps playing while <see cref="AudioListener.IsPaused"/> is set.</summary>
    public bool IgnoresPause { get; set; }

    /// <summary>Whether the volume falls with the distance from the listener, and the sound is panned to its side.</summary>
    public bool IsPositional { get; set; }

    /// <summary>Up to this distance a positional sound has its full volume.</summary>
    public float NearDistance { get; set; } = 8f;

    /// <summary>The distance from which a positional sound is silent.</summary>
    public float FarDistance { get; set; } = 45f;

    /// <summary>Whether the clip started by <see cref="Play"/> is still playing.</summary>
    public bool IsPlaying => _main is { IsOver: false };

    /// <summary>Playback position in seconds.</summary>
    public float Time => IsPlaying ? (float)_main!.Time : 0f;

    /// <summary>The volume after muting and distance attenuation.</summary>
    public float EffectiveVolume => IsMuted ? 0f : Volume * Attenuation();

    /// <summary>Plays <see cref="Clip"/>, replacing the previous playback.</summary>
    /// <param name="from">Where to start, as a share of the clip's length.</param>
    public void Play(float from = 0f)
    {
        Stop();
        if (Clip != null && IsOn)
            _main = Start(Clip, 1f, IsLooping, from);
    }

    /// <summary>Plays a one-shot clip, on top of whatever else this source is playing.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1f)
    {
        if (IsOn)
            Start(clip, volume, isLooping: false);
    }

    /// <summary>Stops the playback that <see cref="Play"/> started; one-shots continue.</summary>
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

    /// <summary>Passes the current volume, pitch and flags to the mixer's voices.</summary>
    internal void Refresh()
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            var (voice, volume) = _voices[i];
            if (voice.IsOver)
                _voices.RemoveAt(i);
            else
                SoundFrame.Mixer.Set(voice, EffectiveVolume * volume, Pan(), Pitch, voice == _main && IsLooping, IgnoresPause);
        }
    }

    private MixerVoice? Start(AudioClip clip, float volume, bool isLooping, float from = 0f)
    {
        var wouldComeLate = AudioListener.IsPaused && !IgnoresPause && !isLooping;
        if (wouldComeLate)
            return null; // or all clicks of a muted hour would sound together when the sound is switched on

        SoundFrame.Prepare(clip);
        var voice = new MixerVoice(clip)
        {
            Volume = EffectiveVolume * volume, Pan = Pan(), Pitch = MathF.Max(0f, Pitch),
            IsLooping = isLooping, IgnoresPause = IgnoresPause, Time = from * clip.Length,
        };
        SoundFrame.Mixer.Add(voice);
        _voices.Add((voice, volume));
        return voice;
    }

    private float Pan() => IsPositional && AudioListener.Current is { } listener
        ? MaxPan * Math.Clamp(listener.Transform.InverseTransformPoint(Transform.Position).x / (FarDistance * 0.4f), -1f, 1f)
        : 0f;

    private float Attenuation()
    {
        if (!IsPositional || AudioListener.Current is not { } listener)
            return 1f;

        var distance = Vector3.Distance(Transform.Position, listener.Transform.Position);
        var share = 1f - MathOperations.Clamp01((distance - NearDistance) / MathF.Max(FarDistance - NearDistance, 0.001f));
        return share * share;
    }
}
