using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.Storage;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.Platform.Audio;

/// <summary>Plays the music and all non-positional sounds. The first instance survives scene changes; later ones are destroyed.</summary>
public sealed class AudioAmbientPlayer : SceneSingleton<AudioAmbientPlayer>
{
    private const string SoundMutedKey = "sound_muted";
    private const string MusicMutedKey = "music_muted";
    private const int OneShotSources = 12;

    private int _queueIndex;

    /// <summary>Whether sound is muted, as stored in the settings. Writing it does not pause the listener.</summary>
    public static bool IsSoundMuted
    {
        get => StoredSettings.GetInt(SoundMutedKey) == 1;
        set => StoredSettings.SetInt(SoundMutedKey, value ? 1 : 0);
    }

    /// <summary>Whether music is muted, as stored in the settings. <see cref="UpdatePlayState"/> applies it.</summary>
    public static bool IsMusicMuted
    {
        get => StoredSettings.GetInt(MusicMutedKey) == 1;
        set => StoredSettings.SetInt(MusicMutedKey, value ? 1 : 0);
    }

    /// <summary>The ring of one-shot sources; a new sound cuts off the oldest.</summary>
    public required IReadOnlyList<AudioSource> SourceQueue { get; init; }

    public required AudioSource SourceLoop { get; init; }

    public required AudioSource SourceLong { get; init; }

    public required AudioSource Ambient { get; init; }

    /// <summary>Adds the player to the scene, unless one exists already.</summary>
    public static void Create()
    {
        if (IsInstantiated)
            return;

        var root = new SceneObject("audio_ambient_player");
        root.Add(new AudioAmbientPlayer
        {
            SourceQueue = [.. Enumerable.Range(0, OneShotSources).Select(_ => Source("one-shot"))],
            SourceLoop = Source("loop"),
            SourceLong = Source("long"),
            Ambient = Source("ambient"),
        });

        AudioSource Source(string name) => new SceneObject(name, root.Transform).Add(new AudioSource());
    }

    /// <summary>Applies the music switch. Music that is on keeps playing while the sound switch pauses the listener.</summary>
    public static void UpdatePlayState() => Instance?.ApplyMusicSwitch();

    public void SimplePlay(AudioClipInfo? clipInfo) => PlayInQuoue(clipInfo, loop: false);

    public void PlayInQuoue(AudioClipInfo? clipInfo, bool loop)
    {
        if (clipInfo == null)
            return;

        _queueIndex = (_queueIndex + 1) % SourceQueue.Count;
        SourceQueue[_queueIndex].Play(clipInfo, loop);
    }

    public void LoopPlay(AudioClipInfo? clipInfo) => SourceLoop.Play(clipInfo, isLoop: true);

    /// <param name="force">Stops at once instead of at the end of the current pass.</param>
    public void LoopStop(bool force)
    {
        SourceLoop.IsLooping = false;
        if (force)
            SourceLoop.Stop();
    }

    public void LongPlay(AudioClipInfo? clipInfo) => SourceLong.Play(clipInfo);

    /// <summary>Switches the music. The clip that is already playing continues and only takes the new volume.</summary>
    public void AmbientPlay(AudioClipInfo? clipInfo)
    {
        if (clipInfo == null)
            return;

        Ambient.Volume = clipInfo.AmbientVolume;
        Ambient.IsLooping = true;
        if (Ambient.Clip == clipInfo.AudioClip)
            return;

        Ambient.Clip = clipInfo.AudioClip;
        Ambient.Play();
    }

    protected override void OnCreated()
    {
        if (!PersistentObjectsManager.AddSingle(Object))
            return;

        ApplyMusicSwitch();
        AudioListener.IsPaused = IsSoundMuted;

        // Synthesising music takes a moment, so it starts in the background before the lobby needs it.
        AudioClipsSettings.Instance?.LobbyAmbientSound?.AudioClip.Prepare();
    }

    private void ApplyMusicSwitch()
    {
        Ambient.IsMuted = IsMusicMuted;
        Ambient.IgnoresPause = !Ambient.IsMuted;
    }
}
