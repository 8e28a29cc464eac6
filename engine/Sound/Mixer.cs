namespace Vek.Engine.Sound;

/// <summary>Mixes all voices into the output. Thread-safe: the main thread and the audio thread both use it.</summary>
internal sealed class Mixer
{
    private readonly Lock _gate = new();
    private readonly List<MixerVoice> _voices = [];
    private bool _isPaused;

    /// <summary>Pauses all voices except those that ignore it.</summary>
    public bool IsPaused
    {
        get
        {
            lock (_gate)
                return _isPaused;
        }

        set
        {
            lock (_gate)
                _isPaused = value;
        }
    }

    public int VoiceCount
    {
        get
        {
            lock (_gate)
                return _voices.Count(static voice => !voice.IsOver);
        }
    }

    public void Add(MixerVoice voice)
    {
        lock (_gate)
            _voices.Add(voice);
    }

    /// <summary>Stops a voice. The next buffer fades it out, to avoid a click.</summary>
    public void Remove(MixerVoice voice)
    {
        lock (_gate)
            (voice.IsOver, voice.Volume) = (true, 0f);
    }

    /// <summary>Starts synthesizing the clips of all voices, which is not done while there is no audio device.</summary>
    public void PrepareClips()
    {
        lock (_gate)
            _voices.ForEach(static voice => voice.Clip.Prepare());
    }

    /// <summary>Updates the parameters of a playing voice.</summary>
    public void Set(MixerVoice voice, float volume, float pan, float pitch, bool isLooping, bool ignoresPause)
    {
        lock (_gate)
        {
            (voice.Volume, voice.Pan, voice.Pitch) = (volume, pan, MathF.Max(0f, pitch));
            (voice.IsLooping, voice.IgnoresPause) = (isLooping, ignoresPause);
        }
    }

    /// <summary>Fills a buffer with the next interleaved stereo samples.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (_gate)
        {
            for (var i = _voices.Count - 1; i >= 0; i--)
            {
                var voice = _voices[i];
                if ((!_isPaused || voice.IgnoresPause) && voice.Clip.IsReady)
                    Mix(voice, output);

                if (voice.IsOver)
                    _voices.RemoveAt(i);
            }
        }

        foreach (ref var sample in output)
            sample = Limited(sample);
    }

    /// <summary>Advances playback without mixing, for machines and tests without an audio device.</summary>
    public void Skip(float seconds)
    {
        lock (_gate)
        {
            for (var i = _voices.Count - 1; i >= 0; i--)
            {
                var voice = _voices[i];
                if (!voice.IsOver && (!_isPaused || voice.IgnoresPause))
                    Move(voice, seconds * voice.Pitch);

                if (voice.IsOver)
                    _voices.RemoveAt(i);
            }
        }
    }

    private static void Mix(MixerVoice voice, Span<float> output)
    {
        var samples = voice.Clip.Samples;
        var frames = samples.Length / 2;
        var position = voice.Time * Synthesiser.Rate;
        if (voice.EffectiveVolume < 0f)
            voice.EffectiveVolume = voice.Volume; // a new voice starts at once, the attack is its own

        var volume = voice.EffectiveVolume;
        var glide = (voice.Volume - volume) / (output.Length / 2f);
        var (left, right) = (MathF.Min(1f, 1f - voice.Pan), MathF.Min(1f, 1f + voice.Pan));
        for (var i = 0; i < output.Length; i += 2)
        {
            if (position >= frames)
            {
                if (!voice.IsLooping)
                {
                    voice.IsOver = true;
                    return;
                }

                position %= frames;
            }

            var at = (int)position;
            var next = at + 1 < frames ? at + 1 : voice.IsLooping ? 0 : at;
            var share = (float)(position - at);
            volume += glide;
            output[i] += (samples[at * 2] + (samples[next * 2] - samples[at * 2]) * share) * volume * left;
            output[i + 1] += (samples[at * 2 + 1] + (samples[next * 2 + 1] - samples[at * 2 + 1]) * share) * volume * right;
            position += voice.Pitch;
        }

        voice.EffectiveVolume = voice.Volume;
        voice.Time = position / Synthesiser.Rate;
    }

    private static void Move(MixerVoice voice, float seconds)
    {
        voice.Time += seconds;
        if (voice.Time < voice.Clip.Length)
            return;

        if (voice.IsLooping)
            voice.Time %= voice.Clip.Length;
        else
            voice.IsOver = true;
    }

    /// <summary>A soft limiter: leaves quiet samples alone and compresses those that would clip.</summary>
    private static float Limited(float sample)
    {
        const float clean = 0.7f;
        var loudness = MathF.Abs(sample);
        return loudness <= clean ? sample : MathF.CopySign(clean + (1f - clean) * MathF.Tanh((loudness - clean) / (1f - clean)), sample);
    }
}
