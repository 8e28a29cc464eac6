using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Testing;

namespace Vek.Engine.Tests.Sound;

public sealed class SoundTests : IDisposable
{
    private const string Ping = """{"length": 0.5, "layers": [{"wave": "sine", "pitch": 440, "decay": 0.4}]}""";
    private const string Hum = """{"length": 0.5, "loop": true, "layers": [{"wave": "saw", "pitch": 63, "lowPass": 900}]}""";

    private readonly HeadlessHost _host = new() { FrameDelta = 0.1f };
    private readonly AudioSource _source = new SceneObject("source").Add<AudioSource>();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Disabling_looping_during_playback_finishes_the_current_pass()
    {
        _source.Clip = AudioClip.FromJson("hum", Hum);
        _source.IsLooping = true;
        _source.Play();
        _host.Step(7);
        Assert.True(_source.IsPlaying);
        Assert.Equal(0.2f, _source.Time, 2);

        _source.IsLooping = false;
        _host.Step(2);
        Assert.True(_source.IsPlaying);
        _host.Step(2);

        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_global_pause_holds_everything_but_the_music()
    {
        var music = new SceneObject("music").Add(new AudioSource { IgnoresPause = true, Clip = AudioClip.FromJson("hum", Hum) });
        _source.Clip = AudioClip.FromJson("ping", Ping);
        _source.Play();
        music.Play();
        _host.Step();

        AudioListener.IsPaused = true;
        _host.Step(2);
        Assert.Equal((0.1f, 0.3f), (MathF.Round(_source.Time, 2), MathF.Round(music.Time, 2)));

        _source.PlayOnce(_source.Clip); // a click of a muted game does not come later
        AudioListener.IsPaused = false;
        Assert.Equal(2, SoundFrame.Mixer.VoiceCount);
        _host.Step(2);
        Assert.Equal(0.3f, _source.Time, 2);
    }

    [Fact]
    public void A_higher_pitch_shortens_the_sound_and_may_change_while_it_plays()
    {
        _source.Clip = AudioClip.FromJson("ping", Ping);
        _source.Play();
        _host.Step();
        _source.Pitch = 2f;
        _host.Step(); // heard from the next frame on

        _host.Step();

        Assert.Equal(0.4f, _source.Time, 2);
    }

    [Fact]
    public void A_sound_may_start_within_the_clip()
    {
        _source.Clip = AudioClip.FromJson("ping", Ping);
        _source.Play(from: 0.5f);
        _host.Step();
        Assert.Equal(0.35f, _source.Time, 2);

        _host.Step(2);

        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Listener_distance_mute_and_volume_determine_the_output()
    {
        var ears = new SceneObject("ears").Add<AudioListener>();
        (_source.IsPositional, _source.NearDistance, _source.FarDistance) = (true, 10f, 50f);
        _source.Volume = 0.8f;
        Assert.Equal(0.8f, _source.EffectiveVolume);

        ears.Transform.Position = new Vector3(30f, 0f, 0f);
        Assert.Equal(0.2f, _source.EffectiveVolume, 3);
        ears.Transform.Position = new Vector3(0f, 0f, 60f);
        Assert.Equal(0f, _source.EffectiveVolume);

        _source.IsPositional = false;
        _source.IsMuted = true;
        Assert.Equal(0f, _source.EffectiveVolume);
    }

    [Theory]
    [InlineData(0f, true)]
    [InlineData(180f, false)]
    public void A_positional_sound_comes_from_its_side_of_the_listener(float listenerYaw, bool isOnTheRight)
    {
        new SceneObject("ears").Add<AudioListener>().Transform.Rotation = Quaternion.Euler(0f, listenerYaw, 0f);
        (_source.IsPositional, _source.Transform.Position) = (true, new Vector3(15f, 0f, 0f));
        var clip = AudioClip.FromJson("ping", Ping);
        _ = clip.Samples;
        _source.PlayOnce(clip);

        var output = new float[4410];
        SoundFrame.Mixer.Mix(output);

        var (left, right) = (output.Where((_, i) => i % 2 == 0).Max(), output.Where((_, i) => i % 2 == 1).Max());
        Assert.InRange(isOnTheRight ? left / right : right / left, 0.1f, 0.6f);
    }

    [Fact]
    public void A_source_stops_with_its_object_and_leaks_no_voice()
    {
        _source.Clip = AudioClip.FromJson("hum", Hum);
        _source.IsLooping = true;
        _source.Play();
        _source.PlayOnce(AudioClip.FromJson("ping", Ping));
        Assert.Equal(2, SoundFrame.Mixer.VoiceCount);

        _source.Object.SetActive(false);

        Assert.False(_source.IsPlaying);
        Assert.Equal(0, SoundFrame.Mixer.VoiceCount);
    }

    [Fact]
    public void A_loop_repeats_without_a_gap_and_stops_without_a_click()
    {
        var clip = AudioClip.FromJson("hum", Hum);
        var steepest = 0f;
        for (var i = 2; i < clip.Samples.Length; i += 2)
            steepest = MathF.Max(steepest, MathF.Abs(clip.Samples[i] - clip.Samples[i - 2]));

        var mixer = new Mixer();
        var voice = new MixerVoice(clip) { IsLooping = true, Volume = 0.5f };
        mixer.Add(voice);
        var received = new float[Synthesiser.Rate * 2 + 2048]; // twice round, and what the device asks for next
        mixer.Mix(received.AsSpan(0, received.Length - 2048));
        mixer.Remove(voice);
        mixer.Mix(received.AsSpan(received.Length - 2048));
        var silence = new float[64];
        mixer.Mix(silence);

        Assert.All(silence, sample => Assert.Equal(0f, sample));
        for (var i = 2; i < received.Length; i += 2)
            Assert.InRange(MathF.Abs(received[i] - received[i - 2]), 0f, steepest * 0.5f + 0.0001f);
        Assert.Equal(received[1000], received[1000 + clip.Samples.Length], 4);
    }

    [Fact]
    public void Many_loud_voices_are_soft_limited_instead_of_clipped()
    {
        var mixer = new Mixer();
        var clip = AudioClip.FromJson("ping", Ping);
        _ = clip.Samples;
        for (var i = 0; i < 12; i++)
            mixer.Add(new MixerVoice(clip));

        var received = new float[4410];
        mixer.Mix(received);

        Assert.InRange(received.Max(), 0.8f, 1f);
    }

    [Fact]
    public void A_missing_sound_is_reported_once_and_plays_as_silence()
    {
        using var log = new LogCapture();
        _source.Clip = AudioClip.Load("no-such-sound");
        _source.Play();
        AudioClip.Load("no-such-sound");
        _host.Step(3);

        Assert.Contains("no-such-sound", Assert.Single(log.Errors));
    }

    [Theory]
    [InlineData("""{"length": 1, "layers": [{"wave": "trumpet"}]}""", "trumpet")]
    [InlineData("""{"length": 1, "layers": [{"notes": ["H4"]}]}""", "\"H4\" is not a note")]
    [InlineData("""{"length": 9999, "layers": []}""", "9999")]
    [InlineData("""{"length": 1, "layers": [{"ptich": 3}]}""", "ptich")]
    public void An_invalid_description_is_rejected_naming_the_bad_token(string json, string word) =>
        Assert.Contains(word, Assert.ThrowsAny<Exception>(() => AudioClip.FromJson("wrong", json)).Message);

    [Fact]
    public void Every_shipped_sound_can_be_played()
    {
        var files = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), "*.json");
        Assert.NotEmpty(files);
        foreach (var file in files)
        {
            var clip = AudioClip.FromJson(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
            Assert.InRange(clip.Length, 0.05f, 60f);
        }
    }
}
