using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Logging;

namespace Vek.Engine.Sound;

/// <summary>A sound from content/sounds, synthesized from its description when first needed.</summary>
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

    /// <summary>Length in seconds.</summary>
    public float Length { get; }

    /// <summary>Interleaved stereo samples. The first access synthesizes them, which takes a moment for music.</summary>
    internal float[] Samples => _samples.Value;

    internal bool IsReady => _samples.IsValueCreated;

    /// <summary>
    /// Returns the clip with that file name, without the extension. A missing or damaged file is logged once and gives a silent clip.
    /// </summary>
    public static AudioClip Load(string name)
    {
        if (!Loaded.TryGetValue(name, out var clip))
            Loaded[name] = clip = Read(name);

        return clip;
    }

    /// <summary>Creates a clip from a JSON description.</summary>
    public static AudioClip FromJson(string name, string json) => new(name, SoundDescription.Parse(json));

    /// <summary>Synthesizes the samples on a worker thread, so that the first playback isn't delayed.</summary>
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
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[sound] \"{name}\" is missing: put {name}.json into content/{Folder}");
        }
        catch (Exception exception) when (exception is JsonException or FormatException)
        {
            Log.Error($"[sound] \"{name}\" can't be read: {exception.Message}");
        }

        return new AudioClip(name, new SoundDescription { Length = 0.1f });
    }
}
