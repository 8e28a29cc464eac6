using Newtonsoft.Json;

namespace Vek.Engine.Sound;

/// <summary>
/// A synthesized sound as described in content/sounds: layers of tones and noise. Times are in seconds, pitches in hertz, volumes 0 to 1.
/// </summary>
internal sealed class SoundDescription
{
    public const float MaxSeconds = 120f;

    /// <summary>Length of the whole sound in seconds, which is also its loop point.</summary>
    [JsonRequired]
    public float Length { get; init; }

    /// <summary>Whether tails that pass the end wrap around to the start, for a seamless loop.</summary>
    public bool Loop { get; init; }

    public float Volume { get; init; } = 1f;

    /// <summary>Echo delay in seconds; 0 for no echo.</summary>
    public float Echo { get; init; }

    /// <summary>Echo feedback: each repeat's volume relative to the previous one.</summary>
    public float EchoVolume { get; init; } = 0.3f;

    [JsonRequired]
    public SoundLayer[] Layers { get; init; } = [];

    public static SoundDescription Parse(string json)
    {
        var settings = new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error, MaxDepth = 8 };
        var sound = JsonConvert.DeserializeObject<SoundDescription>(json, settings) ?? throw new FormatException("it is empty");
        if (sound.Length is not (> 0f and <= MaxSeconds))
            throw new FormatException($"length {sound.Length} is not between 0 and {MaxSeconds} seconds");

        foreach (var layer in sound.Layers)
        {
            if (layer.Start < 0f || layer.Glide <= 0f)
                throw new FormatException($"a layer has start {layer.Start} and glide {layer.Glide}: write 0 or more, and more than 0");

            _ = Notes.Read(sound, layer).Count(); // reports an invalid note at load time, not at playback
        }

        return sound;
    }
}

internal enum Wave
{
    Sine,
    Triangle,
    Saw,
    Square,
    Noise
}

/// <summary>One voice of a sound, triggered once, or once per note.</summary>
internal sealed class SoundLayer
{
    public Wave Wave { get; init; }

    /// <summary>Initial frequency in hertz. Noise has no pitch; the filters shape it.</summary>
    public float Pitch { get; init; } = 440f;

    /// <summary>The frequency in hertz that the pitch glides to; 0 keeps it constant.</summary>
    public float PitchEnd { get; init; }

    /// <summary>Seconds in which most of the glide is done.</summary>
    public float Glide { get; init; } = 0.08f;

    /// <summary>
    /// The melody, one string per bar: "C4 . E4+G4 -" is a note, a rest, and a chord held for two steps. In a looping sound the notes
    /// repeat to fill its length.
    /// </summary>
    public string[] Notes { get; init; } = [];

    /// <summary>Seconds from one note to the next.</summary>
    public float Step { get; init; } = 0.1f;

    /// <summary>Start time of the layer in seconds.</summary>
    public float Start { get; init; }

    public float Volume { get; init; } = 1f;

    /// <summary>Stereo position: -1 is left, 1 is right.</summary>
    public float Pan { get; init; }

    public float Attack { get; init; } = 0.002f;

    /// <summary>Seconds to fade by 60 dB; 0 sustains for the length of the note or sound.</summary>
    public float Decay { get; init; }

    /// <summary>Fade-out time of a sustained note, in seconds.</summary>
    public float Release { get; init; } = 0.03f;

    /// <summary>Vibrato depth, as a fraction of the pitch.</summary>
    public float Wobble { get; init; }

    public float WobbleRate { get; init; } = 6f;

    /// <summary>Tremolo depth, as a fraction of the volume.</summary>
    public float Tremolo { get; init; }

    public float TremoloRate { get; init; } = 6f;

    /// <summary>Adds a second oscillator that is higher by this fraction, for a wider sound.</summary>
    public float Detune { get; init; }

    /// <summary>Low-pass cutoff in hertz; 0 for no filter.</summary>
    public float LowPass { get; init; }

    /// <summary>The frequency in hertz that the low-pass cutoff glides to; 0 keeps it constant.</summary>
    public float LowPassEnd { get; init; }

    /// <summary>High-pass cutoff in hertz; 0 for no filter.</summary>
    public float HighPass { get; init; }

    /// <summary>Amount of distortion.</summary>
    public float Drive { get; init; }
}
