using Newtonsoft.Json;

namespace Vek.Engine.Sound;

/// <summary>
/// A sound as content/sounds tells it: layers of simple tones and noise. Times are seconds, pitches hertz, volumes 0 to 1.
/// </summary>
internal sealed class SoundDescription
{
    public const float LongestSeconds = 120f;

    /// <summary>Of the whole sound; one that loops begins again here without a gap.</summary>
    [JsonRequired]
    public float Length { get; init; }

    /// <summary>What rings on past the end goes on at the start.</summary>
    public bool Loop { get; init; }

    public float Volume { get; init; } = 1f;

    /// <summary>Seconds between the repeats of an echo; 0 is none.</summary>
    public float Echo { get; init; }

    /// <summary>How much of each repeat is left in the next one.</summary>
    public float EchoVolume { get; init; } = 0.3f;

    [JsonRequired]
    public SoundLayer[] Layers { get; init; } = [];

    public static SoundDescription Parse(string json)
    {
        var settings = new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error, MaxDepth = 8 };
        var sound = JsonConvert.DeserializeObject<SoundDescription>(json, settings) ?? throw new FormatException("it is empty");
        if (sound.Length is not (> 0f and <= LongestSeconds))
            throw new FormatException($"length {sound.Length} does not lie between 0 and {LongestSeconds} seconds");

        foreach (var layer in sound.Layers)
        {
            if (layer.Start < 0f || layer.Glide <= 0f)
                throw new FormatException($"a layer has start {layer.Start} and glide {layer.Glide}: write 0 or more, and more than 0");

            _ = Notes.Read(sound, layer).Count(); // a wrong note is told now, not when it is played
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

/// <summary>One voice of a sound: struck once, or once for each of its notes.</summary>
internal sealed class SoundLayer
{
    public Wave Wave { get; init; }

    /// <summary>Hertz at the start. Noise has no pitch; its colour comes from the filters.</summary>
    public float Pitch { get; init; } = 440f;

    /// <summary>Hertz toward which the pitch glides; 0 keeps it.</summary>
    public float PitchEnd { get; init; }

    /// <summary>Seconds in which most of the glide is done.</summary>
    public float Glide { get; init; } = 0.08f;

    /// <summary>
    /// Played one after the other, bar by bar: "C4 . E4+G4 -" are a note, a rest, and two notes together that last two steps.
    /// In a sound that loops they begin again until it is full.
    /// </summary>
    public string[] Notes { get; init; } = [];

    /// <summary>Seconds from one note to the next.</summary>
    public float Step { get; init; } = 0.1f;

    /// <summary>When the layer begins.</summary>
    public float Start { get; init; }

    public float Volume { get; init; } = 1f;

    /// <summary>-1 is left, 1 is right.</summary>
    public float Pan { get; init; }

    public float Attack { get; init; } = 0.002f;

    /// <summary>Seconds until it has faded to a thousandth; 0 sounds on evenly for as long as the note or the sound lasts.</summary>
    public float Decay { get; init; }

    /// <summary>Seconds that an even note needs to fall silent.</summary>
    public float Release { get; init; } = 0.03f;

    /// <summary>Share by which the pitch swings up and down.</summary>
    public float Wobble { get; init; }

    public float WobbleRate { get; init; } = 6f;

    /// <summary>Share by which the volume swings.</summary>
    public float Tremolo { get; init; }

    public float TremoloRate { get; init; } = 6f;

    /// <summary>A second tone beside the first, higher by this share, makes it wide.</summary>
    public float Detune { get; init; }

    /// <summary>Hertz above which it gets quiet; 0 lets all through.</summary>
    public float LowPass { get; init; }

    /// <summary>Hertz to which that limit glides; 0 keeps it.</summary>
    public float LowPassEnd { get; init; }

    /// <summary>Hertz below which it gets quiet.</summary>
    public float HighPass { get; init; }

    /// <summary>How much the tone is squeezed and made rough.</summary>
    public float Drive { get; init; }
}
