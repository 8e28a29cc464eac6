/*
 * Turns the layers of a sound into one buffer of interleaved stereo samples. Render hands each
 * layer, or each of its notes, to Play, which runs a Voice frame by frame, shapes it with Envelope
 * and adds it to the shared buffer. AddEcho then works on the sum of the layers, and Finish comes
 * last, since the peak is known only then. In a looping sound, tails and echoes wrap around to the
 * start, and endless tones are tuned to whole cycles so that the seam is inaudible.
 */
namespace Vek.Engine.Sound;

/// <summary>Renders a <see cref="SoundDescription"/> to samples, deterministically.</summary>
internal static class Synthesiser
{
    public const int Rate = 44100;

    // ln(1000): a tone has faded to a thousandth of its volume after its decay time.
    private const float ThousandthLog = 6.9f;

    /// <summary>Returns interleaved stereo samples from -1 to 1.</summary>
    public static float[] Render(SoundDescription sound)
    {
        var frames = (int)MathF.Round(sound.Length * Rate);
        var samples = new float[frames * 2];
        for (var i = 0; i < sound.Layers.Length; i++)
        {
            var layer = sound.Layers[i];
            if (layer.Notes.Length == 0)
                Play(sound, layer, layer.Start, sound.Length - layer.Start, layer.Pitch, samples, i);

            // Yields nothing for a layer without notes, which has been played above. The layer's
            // index is the seed, so two noise layers differ.
            foreach (var (start, length, pitch) in Notes.Read(sound, layer))
                Play(sound, layer, layer.Start + start, length, pitch, samples, i);
        }

        if (sound.Echo > 0f)
            AddEcho(sound, samples);

        Finish(sound, samples);
        return samples;
    }

    private static void Play(SoundDescription sound, SoundLayer layer, float start, float length, float pitch, float[] samples, int seed)
    {
        // An endless voice sounds through the whole loop, so it needs no envelope and fills each
        // frame once.
        var isEndless = sound.Loop && layer is { Decay: 0f, Notes.Length: 0 };
        var frames = samples.Length / 2;
        var first = (int)(start * Rate);
        // A decaying tone is cut at 1.2 times its decay, about 72 dB down: a decay of 0.5 s takes
        // 0.6 s.
        var count = isEndless ? frames : (int)((layer.Decay > 0f ? layer.Decay * 1.2f : length + layer.Release) * Rate);
        var voice = new Voice(layer, pitch, isEndless ? sound.Length : 0f, seed);
        if (isEndless)
        {
            // Let the filters settle before the first sample, or the loop would click at its seam.
            for (var i = 0; i < frames; i++)
                voice.Next(i);
        }

        // The centre plays both sides in full, and panning only lowers the far side: 0.5 gives
        // left 0.5 and right 1.
        var (left, right) = (MathF.Min(1f, 1f - layer.Pan) * layer.Volume, MathF.Min(1f, 1f + layer.Pan) * layer.Volume);
        for (var i = 0; i < count; i++)
        {
            var at = first + i;
            // A tail past the end is dropped here, or wrapped around by the modulo below if the
            // sound loops.
            if (at >= frames && !sound.Loop)
                break;

            var value = voice.Next(i) * (isEndless ? 1f : Envelope(layer, (float)i / Rate, length));
            at %= frames;
            samples[at * 2] += value * left;
            samples[at * 2 + 1] += value * right;
        }
    }

    private static float Envelope(SoundLayer layer, float time, float length)
    {
        // A decaying layer ignores the note's length, so holding a note doesn't prolong it. A
        // sustained one stays level until its length is over, then falls linearly to 0 during the
        // release.
        var rise = layer.Attack <= 0f ? 1f : MathF.Min(1f, time / layer.Attack);
        if (layer.Decay > 0f)
            return rise * MathF.Exp(-time * ThousandthLog / layer.Decay);

        return time < length ? rise : rise * MathF.Max(0f, 1f - (time - length) / MathF.Max(layer.Release, 0.001f));
    }

    private static void AddEcho(SoundDescription sound, float[] samples)
    {
        // Counted in samples, two per frame, so it is even and keeps the channel: 0.25 s is 11025
        // frames or 22050 samples. An echo shorter than one frame gives 0 and is skipped.
        var distance = (int)(sound.Echo * Rate) * 2;
        var passes = sound.Loop ? 2 : 1; // the second one carries the echoes of the end over to the start
        if (distance == 0)
            return;

        // Each pass starts again from the dry sound, or the second would add the echoes twice.
        // Reading from the buffer being written is what makes echoes repeat: at volume 0.3 they
        // come back at 0.3, then 0.09.
        var dry = samples.AsSpan().ToArray();
        for (var pass = 0; pass < passes; pass++)
        {
            for (var i = 0; i < samples.Length; i++)
            {
                var from = i - distance;
                if (from < 0 && !sound.Loop)
                    continue;

                // The repeats alternate channels, which widens the stereo image.
                var source = (from + samples.Length) % samples.Length ^ 1;
                samples[i] = dry[i] + samples[source] * sound.EchoVolume;
            }
        }
    }

    /// <summary>Normalizes the peak to the sound's volume, so that layers can't clip, and fades out a non-looping sound.</summary>
    private static void Finish(SoundDescription sound, float[] samples)
    {
        var loudest = 0f;
        foreach (var sample in samples)
            loudest = MathF.Max(loudest, MathF.Abs(sample));

        // Silence has no peak to scale by, and would divide by zero.
        if (loudest == 0f)
            return;

        var scale = sound.Volume / loudest;
        // The fade spans 441 samples, or 5 ms. For a loop it is 0, and the factor below stays 1 up
        // to the last sample.
        var fade = sound.Loop ? 0 : Math.Min(samples.Length, Rate / 100); // ends without a click wherever it is cut
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= scale * MathF.Min(1f, (samples.Length - i) / (float)Math.Max(fade, 1));
    }

    /// <summary>One oscillator with its filters.</summary>
    private struct Voice
    {
        private readonly SoundLayer _layer;
        private readonly float _pitch;
        private readonly float _pitchEnd;
        private readonly float _secondShare;
        private readonly float _wobbleRate;
        private readonly float _tremoloRate;
        private readonly int _noiseLength;
        private readonly uint _seed;
        /// <summary>
        /// Phases are fractions of a cycle, from 0 to 1. They and the filter states carry over from
        /// call to call, so frames must be requested in order and from the same copy of this
        /// struct.
        /// </summary>
        private double _phase;
        private double _secondPhase;
        private float _low;
        private float _lower;
        private float _high;

        /// <param name="loop">The loop length in seconds, which must hold whole cycles; 0 if the tone doesn't loop.</param>
        public Voice(SoundLayer layer, float pitch, float loop, int seed)
        {
            _layer = layer;
            _pitch = RoundToWholeCycles(pitch, loop);
            // Each note glides by the same ratio: a layer from 440 to 220 takes a note of 880 to
            // 440. A looping tone doesn't glide, since its end would not meet its start.
            _pitchEnd = layer.PitchEnd <= 0f || loop > 0f ? _pitch : layer.PitchEnd * pitch / layer.Pitch;
            // Stored as a ratio to the first oscillator, so that the second follows its glide and
            // vibrato.
            _secondShare = RoundToWholeCycles(_pitch * (1f + layer.Detune), loop) / _pitch;
            _wobbleRate = RoundToWholeCycles(layer.WobbleRate, loop);
            _tremoloRate = RoundToWholeCycles(layer.TremoloRate, loop);
            _noiseLength = loop > 0f ? (int)MathF.Round(loop * Rate) : int.MaxValue;
            _seed = (uint)seed * 7919u + 17u;
        }

        public float Next(int frame)
        {
            var time = (float)frame / Rate;
            // Approaches the end pitch exponentially, with 95% done after the glide time: 440 to
            // 220 is then at about 231.
            var glide = _pitchEnd == _pitch ? 0f : 1f - MathF.Exp(-time * 3f / _layer.Glide);
            var pitch = (_pitch + (_pitchEnd - _pitch) * glide) * (1f + _layer.Wobble * MathF.Sin(MathF.Tau * _wobbleRate * time));
            var value = _layer.Wave == Wave.Noise ? Noise(frame) : Tone(pitch);
            if (_layer.Drive > 0f)
                value = MathF.Tanh(value * (1f + _layer.Drive * 8f));

            if (_layer.LowPass > 0f)
                value = LowPass(value, time);

            // Subtracts a running average of the signal, which leaves only its fast changes.
            if (_layer.HighPass > 0f)
                value -= _high += (value - _high) * Share(_layer.HighPass);

            // Tremolo only lowers the volume: a depth of 0.4 moves it between 0.6 and 1.
            return value * (1f - _layer.Tremolo * (0.5f + 0.5f * MathF.Sin(MathF.Tau * _tremoloRate * time)));
        }

        /// <summary>
        /// In a loop of 2 s, 440.3 Hz makes 880.6 cycles, which becomes 881, or 440.5 Hz. At least
        /// one cycle remains, so a slow rate never becomes 0.
        /// </summary>
        private static float RoundToWholeCycles(float rate, float loop) =>
            loop > 0f ? MathF.Max(1f, MathF.Round(rate * loop)) / loop : rate;

        /// <summary>
        /// The part of the remaining difference that a filter covers per sample: about 0.13 at 1000
        /// Hz.
        /// </summary>
        private static float Share(float hertz) => 1f - MathF.Exp(-MathF.Tau * hertz / Rate);

        private float Tone(float pitch)
        {
            _phase = (_phase + pitch / Rate) % 1.0;
            var value = Shape((float)_phase, pitch / Rate);
            if (_layer.Detune == 0f)
                return value;

            var second = pitch * _secondShare;
            _secondPhase = (_secondPhase + second / Rate) % 1.0;
            // Two tones in step can reach 1.2 here; Finish scales the sum anyway.
            return (value + Shape((float)_secondPhase, second / Rate)) * 0.6f;
        }

        /// <summary>
        /// A triangle has no jumps to smooth. A saw jumps once per cycle, a square at 0 and at 0.5.
        /// Noise doesn't get here, as Next handles it.
        /// </summary>
        private readonly float Shape(float phase, float step) => _layer.Wave switch
        {
            Wave.Sine => MathF.Sin(phase * MathF.Tau),
            Wave.Triangle => 1f - 4f * MathF.Abs(phase - 0.5f),
            Wave.Saw => 2f * phase - 1f - Smooth(phase, step),
            _ => (phase < 0.5f ? 1f : -1f) + Smooth(phase, step) - Smooth((phase + 0.5f) % 1f, step)
        };

        /// <summary>PolyBLEP: smooths a waveform's jump over two samples, to reduce aliasing at high pitches.</summary>
        private static float Smooth(float phase, float step)
        {
            // Just after the jump the correction rises from -1 to 0, and just before it from 0 to
            // 1. A saw thus passes through 0 at its jump instead of leaping from 1 to -1.
            if (phase < step)
            {
                var t = phase / step;
                return t + t - t * t - 1f;
            }

            if (phase > 1f - step)
            {
                var t = (phase - 1f) / step;
                return t * t + t + t + 1f;
            }

            return 0f;
        }

        private readonly float Noise(int frame)
        {
            // The value depends only on the frame and the seed, so each rendering is the same, and
            // looping noise repeats exactly with the loop.
            var number = (uint)(frame % _noiseLength) * 2654435761u + _seed;
            number ^= number >> 15;
            number *= 2246822519u;
            number ^= number >> 13;
            number *= 3266489917u;
            number ^= number >> 16;
            return number / (float)uint.MaxValue * 2f - 1f;
        }

        private float LowPass(float value, float time)
        {
            var limit = _layer.LowPass;
            // The cutoff glides at the pace of the pitch. The noise length tells whether the voice
            // loops, in which case the cutoff must stay constant.
            if (_layer.LowPassEnd > 0f && _noiseLength == int.MaxValue)
                limit = _layer.LowPassEnd + (limit - _layer.LowPassEnd) * MathF.Exp(-time * 3f / _layer.Glide);

            var share = Share(limit);
            // Two equal filters in a row cut high frequencies more steeply than one.
            _low += (value - _low) * share;
            _lower += (_low - _lower) * share;
            return _lower;
        }
    }
}
