/*
 * Holds the sound registry as init-only properties, so the entries are chosen once, when the
 * object is built by ShippedSounds. Sounds.Clips exposes the shared instance, and AudioClipFactory
 * maps vehicles, emoji and occasions to its entries. Lists start empty and single entries start
 * null, so a sound that is left out leads to silence rather than to an error in those lookups.
 */
using Grimtread.Model.Vehicles;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Platform.Audio;

/// <summary>Every sound of the game by purpose. A null entry is silent.</summary>
[Settings("audio_registry", "Resources/Registries")]
public sealed class AudioClipsSettings : SystemSettings<AudioClipsSettings>
{
    /// <summary>
    /// These clips carry no vehicle key, unlike the lists below. The list may be empty, so check
    /// the count before picking by index.
    /// </summary>
    public IReadOnlyList<AudioClipInfo> BattleTankHits { get; init; } = [];

    /// <summary>Engines of the player's own vehicle; others use <see cref="VehicleEngineEnemyCommon"/>.</summary>
    public IReadOnlyList<VehiclesSounds> EngineSounds { get; init; } = [];

    /// <summary>
    /// Searched by vehicle without a fallback; a vehicle missing here has a silent ability.
    /// </summary>
    public IReadOnlyList<VehiclesSounds> AbilitySounds { get; init; } = [];

    public IReadOnlyList<VehiclesSounds> VehicleShoots { get; init; } = [];

    public IReadOnlyList<VehiclesSounds> VehicleTypeExplosion { get; init; } = [];

    /// <summary>
    /// Searched by key from the front, so a second entry with the same key would never be reached
    /// by GetEmojiClip.
    /// </summary>
    public IReadOnlyList<EmojiSound> Emoji { get; init; } = [];

    public AudioClipInfo? EffectNoAmmo { get; init; }

    public AudioClipInfo? EffectHealing { get; init; }

    /// <summary>
    /// Chosen whenever GetVehicleEngineClip is called with isHero false, whatever the vehicle; an
    /// entry in EngineSounds doesn't change that.
    /// </summary>
    public AudioClipInfo? VehicleEngineEnemyCommon { get; init; }

    /// <summary>
    /// Used for the hero only when EngineSounds has no entry for the vehicle.
    /// </summary>
    public AudioClipInfo? VehicleEngineHeroCommon { get; init; }

    public AudioClipInfo? VehicleDeathSound { get; init; }

    /// <summary>
    /// GetAmmoHitClip returns this for each ammunition type, so a change here affects all of them.
    /// </summary>
    public AudioClipInfo? AmmoHitCommon { get; init; }

    public AudioClipInfo? ControlPointCaptured { get; init; }

    public AudioClipInfo? ControlPointLost { get; init; }

    public AudioClipInfo? ForestVehicleEnter { get; init; }

    public AudioClipInfo? ResourceCollected { get; init; }

    public AudioClipInfo? ResourceDrop { get; init; }

    public AudioClipInfo? ResourceSpawn { get; init; }

    public AudioClipInfo? BattleAmbient { get; init; }

    public AudioClipInfo? BattleStarted { get; init; }

    public AudioClipInfo? TimerTick { get; init; }

    public AudioClipInfo? LoseFanfare { get; init; }

    public AudioClipInfo? WinFanfare { get; init; }

    public AudioClipInfo? CheckPoint { get; init; }

    public AudioClipInfo? DestroyMetal { get; init; }

    public AudioClipInfo? DestroyWood { get; init; }

    public AudioClipInfo? DestroyStone { get; init; }

    public AudioClipInfo? EmojiButton { get; init; }

    public AudioClipInfo? UIWaveStart { get; init; }

    public AudioClipInfo? UIWaveEnd { get; init; }

    /// <summary>
    /// AudioAmbientPlayer prepares this clip when it is created, ahead of its use; null merely
    /// skips that step.
    /// </summary>
    public AudioClipInfo? LobbyAmbientSound { get; init; }

    public AudioClipInfo? ButtonClick { get; init; }

    public AudioClipInfo? CloseButtonClick { get; init; }

    public AudioClipInfo? PopupWindowShow { get; init; }

    /// <summary>
    /// Reached through GetDecrementResourceClip, whose name differs from this entry's.
    /// </summary>
    public AudioClipInfo? DecrementCoins { get; init; }

    public AudioClipInfo? OpenNewTank { get; init; }

    public AudioClipInfo? TrophyAppear { get; init; }

    public AudioClipInfo? TrophyAdd { get; init; }

    public AudioClipInfo? TrophyTicketFly { get; init; }

    public AudioClipInfo? TrophyTicketPump { get; init; }

    public AudioClipInfo? TrophyStarFly { get; init; }

    public AudioClipInfo? TrophyBoxDrop { get; init; }

    public AudioClipInfo? TrophyBoxOpen { get; init; }

    public AudioClipInfo? UITrophyRoadFill { get; init; }

    public AudioClipInfo? UITrophyRoadNewLevel { get; init; }

    public AudioClipInfo? UITrophyRoadGold { get; init; }

    public AudioClipInfo? UITrophyRoadClick { get; init; }

    public AudioClipInfo? UIUpgradeToConfirm { get; init; }

    public AudioClipInfo? UIUpgradeApply { get; init; }

    public AudioClipInfo? UIUpgradePresentation { get; init; }

    public AudioClipInfo? UIUnlockSkin { get; init; }

    public AudioClipInfo? UIUnlockVehicle { get; init; }

    /// <summary>
    /// One clip shared by several vehicles. Record equality compares the Vehicles array by
    /// reference, so two entries with the same contents are not equal.
    /// </summary>
    public sealed record VehiclesSounds(AudioClipInfo Clip, params VehicleConfig.Identifier[] Vehicles);

    public sealed record EmojiSound(string Key, AudioClipInfo Clip);
}
