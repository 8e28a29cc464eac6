/*
 * Turns a layer's melody text into timed pitches. Read walks the words one step at a time and asks
 * PitchOf for each name of a chord. It runs lazily, so a wrong name throws only when the
 * enumeration reaches it.
 */
using System.Globalization;

namespace Vek.Engine.Sound;

/// <summary>Parses the notes of a <see cref="SoundLayer"/>.</summary>
internal static class Notes
{
    private const float A4 = 440f;
    private const int A4Number = 57;
    private const float MinStep = 0.005f;

    /// <summary>Returns each note's start and length in seconds, and its pitch in hertz.</summary>
    public static IEnumerable<(float Start, float Length, float Pitch)> Read(SoundDescription sound, SoundLayer layer)
    {
        var words = string.Join(' ', layer.Notes).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var available = (int)MathF.Round((sound.Length - layer.Start) / MathF.Max(layer.Step, MinStep));
        // Without words the step count must come out as 0, or the modulo below would divide by
        // zero.
        var steps = sound.Loop && words.Length > 0 ? available : Math.Min(words.Length, available);
        for (var i = 0; i < steps; i++)
        {
            var word = words[i % words.Length];
            if (word is "." or "-")
                continue;

            // With a step of 0.1, "C4 . E4+G4 -" gives C4 at 0 for 0.1 s, then E4 and G4 at 0.2
            // for 0.2 s.
            var held = 1;
            while (i + held < steps && words[(i + held) % words.Length] == "-")
                held++;

            foreach (var name in word.Split('+'))
                yield return (i * layer.Step, held * layer.Step, PitchOf(name));
        }
    }

    /// <summary>Returns the frequency in hertz of a note such as C4, F#3 or Bb2.</summary>
    public static float PitchOf(string name)
    {
        // The index is the number of semitones above C, with dots for the sharps: A is 9, so A4 is
        // 4 * 12 + 9 = 57.
        var place = name.Length < 2 ? -1 : "C.D.EF.G.A.B".IndexOf(name[0], StringComparison.Ordinal);
        var sign = name.Length > 2 ? name[1] : ' ';
        var octaveText = name.AsSpan(sign is '#' or 'b' ? 2 : 1);
        if (place < 0 || name[0] == '.' || !int.TryParse(octaveText, NumberStyles.None, CultureInfo.InvariantCulture, out var octave))
            throw new FormatException($"\"{name}\" is not a note: write one like C4, F#3 or Bb2");

        var number = octave * 12 + place + (sign == '#' ? 1 : sign == 'b' ? -1 : 0);
        return A4 * MathF.Pow(2f, (number - A4Number) / 12f);
    }
}
