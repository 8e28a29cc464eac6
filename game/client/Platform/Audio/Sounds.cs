namespace Grimtread.Client.Platform.Audio;

/// <summary>Shortcuts for one-shot sounds. All are silent while there is no <see cref="AudioAmbientPlayer"/>.</summary>
public static class Sounds
{
    public static AudioClipsSettings Clips => AudioClipsSettings.Instance
        ?? throw new InvalidOperationException($"The audio registry is missing: call {nameof(ShippedSounds)}.Register at start-up.");

    public static void Play(AudioClipInfo? clipInfo) => AudioAmbientPlayer.Instance?.SimplePlay(clipInfo);

    public static void Click() => AudioAmbientPlayer.Instance?.SimplePlay(Clips.ButtonClick);

    public static void CloseClick() => AudioAmbientPlayer.Instance?.SimplePlay(Clips.CloseButtonClick);
}
