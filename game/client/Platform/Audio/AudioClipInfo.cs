using Grimtread.Model.Play;
using Vek.Engine.Sound;

namespace Grimtread.Client.Platform.Audio;

/// <summary>A sound and its own volume factor, which is multiplied with the global factor of the play configuration.</summary>
public sealed record AudioClipInfo(AudioClip AudioClip, float Volume)
{
    // Buttons of the loading scene make sounds before any configuration is loaded.
    private static readonly PlayConfig Defaults = new();

    public float EffectVolume => Volume * (PlayConfigStorage.PlayConfig ?? Defaults).AudioGlobalVolumeEffects;

    public float AmbientVolume => Volume * (PlayConfigStorage.PlayConfig ?? Defaults).AudioGlobalVolumeAmbient;
}
