using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Logging;

namespace Vek.Engine.Sound;

/// <summary>A sound from content/sounds, made from its description when it is first needed.</summary>
public sealed class AudioClip
{
    private const string Folder = "sounds";

    private static readonly Dictionary<string, AudioClip> Loaded = [];

    private readonly Lazy<float[]> _samples;

    private AudioClip(string name, SoundDescription description)
    {
        Name = name;
        Length = description.Length;
        _samples = new Lazy<float[]>(() => Synthesiser.Render(description));
    }

    public string Name { get; }

    /// <summary>Seconds of one pass.</summary>
    public float Length { get; }

    /// <summary>Left and right in turn. The first call works them out, which takes a moment for music.</summary>
    internal float[] Samples => _samples.Value;

    internal bool IsReady => _samples.IsValueCreated;

    /// <summary>The sound with that file name, without its ending. A missing or damaged one is reported once and stays silent.</summary>
    public static AudioClip Load(string name)
    {
        if (!Loaded.TryGetValue(name, out var clip))
            Loaded[name] = clip = Read(name);

        return clip;
    }

    /// <summary>A sound from the text of its description.</summary>
    public static AudioClip FromJson(string name, string json) => new(name, SoundDescription.Parse(json));

    /// <summary>Works the samples out beside the game, so that the first time it is played does not wait.</summary>
    public void Prepare()
    {
        if (!IsReady)
            Task.Run(() => Samples);
    }

    public override string ToString() => Name;

    private static AudioClip Read(string name)
    {
        try
        {
            return FromJson(name, File.ReadAllText(ContentFiles.PathOf(Folder, name + ".json")));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[sound] \"{name}\" is missing: put {name}.json into content/{Folder}");
        }
        catch (Exception failure) when (failure is JsonException or FormatException)
        {
            Log.Error($"[sound] \"{name}\" can't be read: {failure.Message}");
        }

        return new AudioClip(name, new SoundDescription { Length = 0.1f });
    }
}
